#pragma once
#include "monetisation/events/ShamanTreasureEvent.h"
#include "platform/base/Event.h"

namespace tumbro {

// The shaman's treasure as it stands for this player: which gift is next, and what taking it gives.
class ShamanTreasureManager {
 public:
  void Init();

  Event<const ShamanTreasureEvent&, bool> panelOpened;  // by itself?
  Event<const ShamanTreasureEvent&> giftGiven;          // while the player's progress still shows that gift

  // "2026/11/06 12:00:00": the treasure's clock stands there, for tests. Empty: it goes by the trusted one.
  std::string testDate;
  static Type Describe();

  static DateTime GetNow();                         // nothing runs before the trusted time is known
  static DateTime OnTrustedClock(const DateTime&);  // for countdowns to a moment of the treasure's own
  static std::optional<ShamanTreasureEvent> GetActiveEvent();

  static int32_t GetCurrentGiftIndex(const ShamanTreasureEvent&);
  // Gives the current gift and moves on, in one. Empty, and nothing happens, when the chain rests there.
  std::vector<Reward> ClaimGift(const ShamanTreasureEvent&);

  void ShowShamanTreasurePanel(bool isAutoOpened);

 private:
  void ReadTestDate();
  std::string readDate_;
  DateTime setTo_;

  static void GivePlayerRewards(const std::vector<Reward>&);
};

}  // namespace tumbro
