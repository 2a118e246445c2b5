// When the shaman's treasure can be opened, and the chain of gifts in it.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct ShamanTreasureGiftItem {
  std::string giftItemType = "0";
  int32_t count = 0;

  static Type Describe();
};

struct ShamanTreasureGift {
  // Only free ones can be taken. The chain rests at any other.
  enum class GiftCostType : int32_t {
    FREE,
    MiniOffer,
    SmallOffer,
    MediumOffer,
    BigOffer,
    LargeOffer,
    HugeOffer,
    MegaOffer,
    GiantOffer,
    EnormousOffer,
    JumboOffer,
    ImmenseOffer,
    TremendousOffer
  };

  std::vector<ShamanTreasureGiftItem> giftItems;
  GiftCostType costType = GiftCostType::FREE;
  float cost = 0;

  bool IsFree() const { return costType == GiftCostType::FREE; }
  std::vector<Reward> Rewards() const;
  std::string FindFault() const;
  static Type Describe();
};
inline auto Names(ShamanTreasureGift::GiftCostType*) {
  return std::array{"FREE",       "MiniOffer",    "SmallOffer",     "MediumOffer", "BigOffer",
                    "LargeOffer", "HugeOffer",    "MegaOffer",      "GiantOffer",  "EnormousOffer",
                    "JumboOffer", "ImmenseOffer", "TremendousOffer"};
}

struct ShamanTreasureEvent {
  std::vector<ShamanTreasureGift> gifts;
  DateTime startDate, endDate;
  int32_t id = 0;  // the player's progress belongs to it
  std::string name;

  // Where the chain goes on. After its end, its last 21 gifts come again.
  int32_t GetNextGiftIndex(int32_t index, int32_t after) const;
  int32_t Wrapped(int32_t index) const;

  std::string FindFault() const;
  static Type Describe();
};

// What an event is decorated with. A picture that it lacks stays as it was, or away.
struct ShamanTreasureSkin {
  std::vector<int32_t> eventIds;
  bool isDefaultSkin = false;  // for events without one
  std::string lantern, eventBanner, secondBoxFooter, thirdBoxFooter;

  static Type Describe();
};

// From Friday to Monday every week. Events of the list come first.
class ShamanTreasureSchedule {
 public:
  void Init();  // reads STData/GiftsTemplate, STData/Skins and, if there is one, STData/Events

  std::vector<ShamanTreasureEvent> events;
  std::vector<ShamanTreasureGift> standardGifts;
  std::vector<ShamanTreasureSkin> skins;

  std::optional<ShamanTreasureEvent> GetActiveEventForDate(const DateTime&) const;
  std::optional<ShamanTreasureEvent> GenerateEventForDate(const DateTime&) const;
  std::optional<ShamanTreasureEvent> GenerateEventById(int32_t) const;
  ShamanTreasureEvent GetUpcomingEvent(const DateTime& now) const;
  ShamanTreasureSkin GetEventSkin(int32_t eventId) const;  // a bare one when there are none
};

}  // namespace tumbro
