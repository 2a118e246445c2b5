/*
 * Works out which treasure event runs at a given moment, which comes next and how its chain of
 * gifts continues. Events read from the data files are looked at first; when none fits, one is
 * computed from a fixed base date, a weekly period and the standard gifts, so the same id yields
 * the same dates. Init has to fill the lists before the lookups can find listed events, gifts or
 * skins. Gifts turn their item words into rewards, and the FindFault methods report the first word
 * or kind that doesn't work.
 */
#include "monetisation/events/ShamanTreasureEvent.h"

#include <algorithm>

#include "monetisation/events/EventData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/records/RewardWords.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {
namespace {

constexpr int32_t firstGenerated = 171;
constexpr Ticks period = std::chrono::days(7);
// One second short of four days: an event that starts on Friday at 00:00:00 ends on Monday at
// 23:59:59.
constexpr Ticks open = std::chrono::days(4) - std::chrono::seconds(1);

DateTime BaseDate() {
  return DateTime::Of(2026, 3, 13);
}

// Whole weeks since the base date, so 25 March 2026, twelve days on, is week 1. The division cuts
// towards zero and would put the days just before the base date in week 0 too, which is why
// callers compare with the base date first.
int32_t WeekOf(const DateTime& date) {
  return int32_t((date - BaseDate()) / period);
}

}  // namespace

Type ShamanTreasureGiftItem::Describe() {
  using Item = ShamanTreasureGiftItem;
  return Described<Item>("ShamanTreasureGiftItem",
                         {Field("giftItemType", &Item::giftItemType), Field("count", &Item::count)});
}

Type ShamanTreasureGift::Describe() {
  using Gift = ShamanTreasureGift;
  return Described<Gift>("ShamanTreasureGift", {Field("giftItems", &Gift::giftItems),
                                                Field("costType", &Gift::costType), Field("cost", &Gift::cost)});
}

std::vector<Reward> ShamanTreasureGift::Rewards() const {
  std::vector<Reward> rewards;
  for (const ShamanTreasureGiftItem& item : giftItems) {
    auto kind = RewardWords::Find(&RewardWords::treasure, item.giftItemType);
    // An item whose word isn't known is left out, so the result can be shorter than giftItems.
    // FindFault names such words.
    if (kind) rewards.push_back({*kind, item.count, GemEarnedSources::ShamanTreasure});
  }
  return rewards;
}

// Stops at the first item with a fault and returns its text; an empty string means that none was
// found.
std::string ShamanTreasureGift::FindFault() const {
  for (const ShamanTreasureGiftItem& item : giftItems) {
    auto kind = RewardWords::Find(&RewardWords::treasure, item.giftItemType);
    std::string fault = kind ? FindFaultIn(*kind) : "nobody knows the gift " + item.giftItemType;
    if (!fault.empty()) return fault;
  }
  return {};
}

Type ShamanTreasureEvent::Describe() {
  using E = ShamanTreasureEvent;
  return Described<E>("ShamanTreasureEvent",
                      {Field("gifts", &E::gifts), Field("startDate", &E::startDate), Field("endDate", &E::endDate),
                       Field("id", &E::id), Field("name", &E::name)});
}

Type ShamanTreasureSkin::Describe() {
  using S = ShamanTreasureSkin;
  return Described<S>("ShamanTreasureSkin",
                      {Field("eventIds", &S::eventIds), Field("isDefaultSkin", &S::isDefaultSkin),
                       Field("lantern", &S::lantern), Field("eventBanner", &S::eventBanner),
                       Field("secondBoxFooter", &S::secondBoxFooter), Field("thirdBoxFooter", &S::thirdBoxFooter)});
}

std::string ShamanTreasureEvent::FindFault() const {
  for (const ShamanTreasureGift& gift : gifts) {
    if (std::string fault = gift.FindFault(); !fault.empty()) return fault;
  }
  return {};
}

int32_t ShamanTreasureEvent::Wrapped(int32_t index) const {
  constexpr int32_t comeAgain = 21;
  auto count = int32_t(gifts.size());
  // With 30 gifts, index 30 leads back to 30 - 21 = 9, so gifts 9 to 29 repeat. A chain of 21 or
  // fewer starts again at 0. An empty chain gives 0 as well, which is no valid index, so callers
  // check for gifts first.
  return index >= 0 && index < count ? index : std::max(count - comeAgain, 0);
}

int32_t ShamanTreasureEvent::GetNextGiftIndex(int32_t index, int32_t after) const {
  // Wraps at each step, not once at the end: from 29 of 30, two steps lead to 9 and then to 10.
  for (; after > 0; after--) index = Wrapped(index + 1);
  return index;
}

void ShamanTreasureSchedule::Init() {
  events = ReadEventData<ShamanTreasureEvent>("STData/Events");
  LogInfo(events.empty() ? "Shaman's Treasure: No historical events file found, using dynamic generation only."
                         : "Shaman's Treasure DB loaded. Total event count:" + std::to_string(events.size()));
  standardGifts = ReadEventData<ShamanTreasureGift>("STData/GiftsTemplate");
  if (standardGifts.empty()) LogError("Shaman Treasure: Standard gifts template not found!");
  skins = ReadEventData<ShamanTreasureSkin>("STData/Skins");
}

ShamanTreasureSkin ShamanTreasureSchedule::GetEventSkin(int32_t eventId) const {
  // The choice falls from a skin that lists this id to the first default one, then to the first of
  // the list.
  auto* skin = FirstOf(skins, [&](auto& each) { return std::ranges::count(each.eventIds, eventId) > 0; });
  if (!skin) skin = FirstOf(skins, [](auto& each) { return each.isDefaultSkin; });
  if (!skin && !skins.empty()) skin = &skins.front();
  return skin ? *skin : ShamanTreasureSkin{};
}

std::optional<ShamanTreasureEvent> ShamanTreasureSchedule::GetActiveEventForDate(const DateTime& date) const {
  // A listed event is over at its endDate itself, while a generated one still includes that
  // moment.
  auto runs = [&](const ShamanTreasureEvent& event) { return event.startDate <= date && date < event.endDate; };
  auto listed = std::find_if(events.begin(), events.end(), runs);
  return listed == events.end() ? GenerateEventForDate(date) : std::optional(*listed);
}

// Its last moment still belongs to it.
std::optional<ShamanTreasureEvent> ShamanTreasureSchedule::GenerateEventForDate(const DateTime& date) const {
  if (date < BaseDate()) return {};
  // For 25 March 2026 this builds event 172, which ended on 23 March, so the check below gives
  // nothing: the days between Monday night and Friday have no generated event.
  auto event = GenerateEventById(firstGenerated + WeekOf(date));
  return event && date <= event->endDate ? event : std::nullopt;
}

std::optional<ShamanTreasureEvent> ShamanTreasureSchedule::GenerateEventById(int32_t id) const {
  if (id < firstGenerated) return {};
  DateTime start = BaseDate() + (id - firstGenerated) * period;
  return ShamanTreasureEvent{standardGifts, start, start + open, id, "Shaman Treasure"};
}

// Takes the first listed event, in the order of the list, that starts after now. Without one, it
// generates the event of the following week, even while this week's still runs: on 25 March 2026
// that is 171 + 1 + 1 = 173, starting on 27 March.
ShamanTreasureEvent ShamanTreasureSchedule::GetUpcomingEvent(const DateTime& now) const {
  auto comes = [&](const ShamanTreasureEvent& event) { return event.startDate > now; };
  auto listed = std::find_if(events.begin(), events.end(), comes);
  if (listed != events.end()) return *listed;
  // Neither id is below firstGenerated, so the optional always holds an event here.
  return *GenerateEventById(now < BaseDate() ? firstGenerated : firstGenerated + 1 + WeekOf(now));
}

}  // namespace tumbro
