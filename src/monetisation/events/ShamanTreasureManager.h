#pragma once
#include "monetisation/events/ShamanTreasureEvent.h"
#include "platform/scene/Event.h"

namespace tumbro {

// The shaman's treasure as it stands for this player: which gift is next, and what taking it gives.
class ShamanTreasureManager {
 public:
  void Init();

  Event<const ShamanTreasureEvent&, bool> panelOpened;  // by itself?
  Event<const ShamanTreasureEvent&> giftGiven;          // while the player's progress still shows that gift

  static DateTime GetNow();  // the trusted time; nothing runs before it is known
  static std::optional<ShamanTreasureEvent> GetActiveEvent();

  static int32_t GetCurrentGiftIndex(const ShamanTreasureEvent&);
  // Gives the current gift and moves on, in one. Empty, and nothing happens, when the chain rests there.
  std::vector<ShamanTreasureGiftItem> ClaimGift(const ShamanTreasureEvent&);

  void ShowShamanTreasurePanel(bool isAutoOpened);

 private:
  static void GivePlayerRewardsInGift(const ShamanTreasureGift&);
};

}  // namespace tumbro
