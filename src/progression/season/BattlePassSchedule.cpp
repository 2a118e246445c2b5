/*
 * Turns the table "Seasons" into seasons that can be asked by time, id or mask. Init reads the
 * table first, then gives each season its times, a pointer to its road and its table of quests;
 * the lookups rely on that. They go through the seasons in the table's order and stop at the first
 * that fits. A road names its masks only by number, and PrizeOf turns such a number into a mask of
 * the season or into gems.
 */
#include "progression/season/BattlePassSchedule.h"

#include <algorithm>
#include <map>

#include "persistence/FinancialHelper.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/ContentTable.h"
#include "toolkit/services/RewardPicture.h"
#include "village/records/DateText.h"

namespace tumbro {
namespace {

// Both texts must be readable, or neither time is set. The two then keep the same default, so Runs
// is true at no moment, and the rest of the table stays in use.
void ReadTimes(BattlePassScheduleItem& item, size_t position) {
  auto start = FromDateText(item.startTime), end = FromDateText(item.endTime);
  if (start && end) {
    item.startTimeDT = *start;
    item.endTimeDT = *end;
    item.startTimeDT.kind = item.endTimeDT.kind = DateTime::Kind::Unspecified;  // a day begins with each player's own
  } else {
    LogError((Folders().content / "data/Seasons.xml").string() + ':' + std::to_string(item.sourceLine) +
             ": in the item " + std::to_string(position) + " with the id: " + std::to_string(item.id) +
             " startTime and dateTime is not convertable to dateTime. The month comes first: 12/31/2026 0:00:00");
  }
}

}  // namespace

// A number beyond the road's end counts the whole road. With stages of 1, 2 and 3 stars, 2 gives
// 3, 9 gives 6, and 0 gives 0.
int32_t BattlePassInfo_::StarThreshold(int32_t stages) const {
  int32_t stars = 0;
  for (int32_t stage = 0; stage < stages && stage < int32_t(info.size()); stage++) stars += info[stage].starInNeed;
  return stars;
}

// The amount of a mask reward is its number on the road, counted from 1, so the highest one is the
// count. The same number in two places adds nothing.
int32_t BattlePassInfo_::MaskCount() const {
  int32_t count = 0;
  for (const Info& stage : info) {
    if (stage.rewardType == RewardKind::Mask) count = std::max(count, stage.numberOfReward);
    if (stage.specialRewardType == RewardKind::Mask) count = std::max(count, stage.numberOfSpecialReward);
  }
  return count;
}

Type BattlePassInfo_::Info::Describe() {
  return Described<Info>(
      "Stage",
      {Field("Stars", &Info::starInNeed).Attribute(), Field("Min", &Info::difficultyMin).Attribute(),
       Field("Max", &Info::difficultyMax).Attribute(), Field("FirstMin", &Info::firstQuestDifficultyMin).Attribute(),
       Field("FirstMax", &Info::firstQuestDifficultyMax).Attribute(), Field("Reward", &Info::rewardType).Attribute(),
       Field("Amount", &Info::numberOfReward).Attribute(), Field("Golden", &Info::specialRewardType).Attribute(),
       Field("GoldenAmount", &Info::numberOfSpecialReward).Attribute()});
}

Type BattlePassInfo_::Describe() {
  return Described<BattlePassInfo_>(
      "Road", {Field("Name", &BattlePassInfo_::name).Attribute(), Field("Stage", &BattlePassInfo_::info).Repeated()});
}

Type SeasonMaskInfo::Describe() {
  return Described<SeasonMaskInfo>(
      "Mask", {Field("Index", &SeasonMaskInfo::index).Attribute(), Field("Cost", &SeasonMaskInfo::cost).Attribute()});
}

// Names only what stands in the table. Init fills the two DateTimes, the road's pointer and the
// quests afterwards.
Type BattlePassScheduleItem::Describe() {
  using Item = BattlePassScheduleItem;
  return Described<Item>("Season",
                         {Field("Id", &Item::id).Attribute(), Field("Theme", &Item::theme).Attribute(),
                          Field("Start", &Item::startTime).Attribute(), Field("End", &Item::endTime).Attribute(),
                          Field("Road", &Item::road).Attribute(), Field("Quests", &Item::quests).Attribute(),
                          Field("Mask", &Item::seasonMasks).Repeated()});
}

// Excludes the moment of the start, when Runs takes over, so a season is never both advertised and
// running. A start exactly seven days ahead is included.
bool BattlePassScheduleItem::IsAdvertised(const DateTime& now) const {
  constexpr int week = 7 * 24 * 3600;
  return now < startTimeDT && startTimeDT <= now.AddSeconds(week);
}

// The order matters: LastPrize takes the golden one from the back. A stage outside the road
// throws.
std::vector<Reward> BattlePassScheduleItem::RewardsOf(size_t stage) const {
  const BattlePassInfo_::Info& at = info->info.at(stage);
  return {PrizeOf(at.rewardType, at.numberOfReward), PrizeOf(at.specialRewardType, at.numberOfSpecialReward)};
}

// A season with fewer masks than its road has places for keeps them for the last ones. The others hold gems.
Reward BattlePassScheduleItem::PrizeOf(RewardKind kind, int32_t amount) const {
  constexpr int32_t gemsForNoMask = 50;
  constexpr auto source = GemEarnedSources::SeasonReward;
  if (kind != RewardKind::Mask) return {kind, amount, source};
  // On a road with 3 masks, a season with 2 misses 1: mask 1 becomes 50 gems, mask 2 is the
  // season's first and mask 3 its second. With more masks than places nothing is missing, and the
  // surplus isn't given on the road.
  int32_t missing = std::max(0, info->MaskCount() - int32_t(seasonMasks.size()));
  if (amount <= missing) return {RewardKind::Gem, gemsForNoMask, source};
  // From here on the amount is the mask's index among the shaman's, no longer its number on the
  // road.
  return {RewardKind::Mask, seasonMasks.at(size_t(amount - missing - 1)).index, source};
}

Type BattlePassSchedule_::Describe() {
  using Schedule = BattlePassSchedule_;
  return Described<Schedule>(
      "Seasons", {Field("Season", &Schedule::items).Repeated(), Field("Road", &Schedule::roads).Repeated()});
}

void BattlePassSchedule_::Init() {
  constexpr int32_t many = 15;
  *this = ReadContentTable<BattlePassSchedule_>("Seasons");
  for (const BattlePassInfo_& each : roads) {
    for (const BattlePassInfo_::Info& stage : each.info) {
      // Only a warning: the stage keeps its number.
      if (stage.starInNeed > many)
        LogWarning("********** It seems wrong data, big number for battlepass starThreshold " +
                   std::to_string(stage.starInNeed));
    }
  }
  for (size_t i = 0; i < items.size(); i++) {
    ReadTimes(items[i], i);
    // Points into the vector of roads, which therefore must not grow or be replaced after this. A
    // name that no road has leaves null.
    items[i].info = FindRoad(items[i].road);
  }
  ReadQuests();
}

void BattlePassSchedule_::ReadQuests() {
  std::map<std::string, std::shared_ptr<const QuestDefiner_>> tables;
  for (BattlePassScheduleItem& item : items) {
    // Seasons that name the same table share one copy, read when the first of them comes. The map
    // goes at the end; the seasons keep the tables alive.
    auto& table = tables[item.quests];
    if (!table) table = std::make_shared<QuestDefiner_>(ReadContentTable<QuestDefiner_>(item.quests));
    item.questDefiner = table;
  }
}

const BattlePassInfo_* BattlePassSchedule_::FindRoad(std::string_view name) const {
  return FirstOf(roads, [&](const BattlePassInfo_& road) { return road.name == name; });
}

// Gives the first fault, led by its line in the table, or an empty text. It looks up the roads by
// name again and doesn't rely on the pointers set in Init.
std::string BattlePassSchedule_::FindFault() const {
  for (const BattlePassScheduleItem& item : items) {
    std::string season = std::to_string(item.sourceLine) + ": season " + std::to_string(item.id);
    const BattlePassInfo_* road = FindRoad(item.road);
    // An empty road counts as a fault too, since LastPrize takes the size less one.
    if (!road || road->info.empty()) return season + " has no road \"" + item.road + '"';
    if (!exists(Folders().content / "data" / (item.quests + ".xml"))) return season + " has no quests " + item.quests;
  }
  for (const BattlePassInfo_& road : roads) {
    for (const BattlePassInfo_::Info& stage : road.info) {
      for (RewardKind kind : {stage.rewardType, stage.specialRewardType}) {
        std::string fault = kind == RewardKind::Mask ? "" : FindFaultIn(kind);  // each mask has a picture of its own
        if (!fault.empty()) return std::to_string(stage.sourceLine) + ": " + fault;
      }
    }
  }
  return {};
}

// With no seasons at all this is true.
bool BattlePassSchedule_::IsBeforeAll(const DateTime& now) const {
  return std::all_of(items.begin(), items.end(), [&](const auto& item) { return now < item.startTimeDT; });
}

const BattlePassScheduleItem* BattlePassSchedule_::At(const DateTime& now) const {
  return FirstOf(items, [&](const BattlePassScheduleItem& item) { return item.Runs(now); });
}

const BattlePassScheduleItem* BattlePassSchedule_::GetSeasonAd(const DateTime& now) const {
  return FirstOf(items, [&](const BattlePassScheduleItem& item) { return item.IsAdvertised(now); });
}

const BattlePassScheduleItem* BattlePassSchedule_::Find(int32_t id) const {
  return FirstOf(items, [&](const BattlePassScheduleItem& item) { return item.id == id; });
}

// The end is exclusive, so a season that begins at the very moment this one ends does follow it.
// One that begins earlier, while this one still runs, doesn't count.
bool BattlePassSchedule_::IsLast(const BattlePassScheduleItem& season) const {
  return std::none_of(items.begin(), items.end(),
                      [&](const auto& item) { return item.startTimeDT >= season.endTimeDT; });
}

// A mask that stands in two seasons gets the id and the cost of the first. The cost is written
// only when the mask is found.
int32_t BattlePassSchedule_::GetPriceOfMaskAndItsSeasonId(int32_t maskId, int32_t& cost) const {
  for (const BattlePassScheduleItem& item : items) {
    auto* mask = FirstOf(item.seasonMasks, [&](const SeasonMaskInfo& each) { return each.index == maskId; });
    if (!mask) continue;
    cost = mask->cost;
    return item.id;
  }
  return -1;
}

}  // namespace tumbro
