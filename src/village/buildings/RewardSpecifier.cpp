/*
 * Chooses the reward for a new level. `DefineRewards` takes the first condition of the table that
 * fits the tribe, building, level, limit and time, then draws once among its rewards. How often
 * each condition has given something lives in the saved record, not in this class: it is read
 * before each choice and written back after a gift.
 */
#include "village/buildings/RewardSpecifier.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "persistence/FinancialHelper.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "toolkit/services/CommonTools.h"
#include "village/records/DateText.h"
#include "village/records/TribedataSaver.h"

namespace tumbro {
namespace {

// How often each condition has given something: "1|3~2|0".
std::map<int32_t, int32_t> GivenSoFar() {
  std::map<int32_t, int32_t> given;
  std::string_view text = The<TribedataSaver>().GetString(StringDataTypes::RewardConditions);
  while (!text.empty()) {
    std::string_view piece = CommonTools::TakePart(text, '~');
    auto pair = CommonTools::ConvertStringToIntArray(piece, '|');
    // A piece that isn't a pair of numbers is skipped, and its condition counts as never used.
    if (pair && pair->size() == 2) given[(*pair)[0]] = (*pair)[1];
  }
  return given;
}

void Write(std::map<int32_t, int32_t> given) {
  std::string text;
  // Follows the table and not the map: conditions without a count are written with 0, and counts
  // of ids that have left the table are dropped.
  for (const RewardCondition& condition : The<TribesData>().rewardConditions) {
    text += (text.empty() ? "" : "~") + std::to_string(condition.id) + '|' + std::to_string(given[condition.id]);
  }
  The<TribedataSaver>().SetString(StringDataTypes::RewardConditions, text);
}

}  // namespace

void RewardSpecifier::SaveData() {
  Write(GivenSoFar());
}

DateTime RewardSpecifier::DefaultStartTime() {
  TribedataSaver& record = The<TribedataSaver>();
  const std::string& stored = record.GetString(StringDataTypes::DefaultRewardStartTime);
  if (auto date = FromDateText(stored)) return *date;
  if (!stored.empty()) {
    LogError(" there is problem in converting this string to datetime in Tribe reward system : " + stored);
  }
  DateTime now = DateTime::UtcNow();
  // Stored at the first need, so that later calls measure from the same moment. An unreadable date
  // is replaced in the same way, which starts the period afresh.
  record.SetString(StringDataTypes::DefaultRewardStartTime, ToDateText(now));
  return now;
}

bool RewardSpecifier::IsOpen(const RewardCondition& condition, const DateTime& now) {
  // Without a start time, the end time is a number of days after the default start: "7" is open
  // for a week from then. Text that is no number leaves 0 days.
  if (condition.startTime.empty()) {
    int days = 0;
    std::from_chars(condition.endTime.data(), condition.endTime.data() + condition.endTime.size(), days);
    return now < DefaultStartTime() + std::chrono::days(days);
  }
  auto start = FromDateText(condition.startTime), end = FromDateText(condition.endTime);
  if (!start || !end) LogError("The string of the time is not in the correct format");
  // Both ends are excluded, and a date that can't be read keeps the condition closed.
  return start && end && *start < now && now < *end;
}

std::vector<Reward> RewardSpecifier::DefineRewards(int tribeId, elementsType type, int newLevel) {
  auto given = GivenSoFar();
  DateTime now = DateTime::UtcNow();
  auto fits = [&](const RewardCondition& each) {
    // -1, `all` and 0 stand for any tribe, building and level. `IsOpen` comes last, as it may
    // write the default start time into the record.
    return (each.tribeId == -1 || each.tribeId == tribeId) &&
           (each.elementType == elementsType::all || each.elementType == type) &&
           (each.level == 0 || each.level == newLevel) && given[each.id] < each.limitationNumber && IsOpen(each, now);
  };
  const auto& conditions = The<TribesData>().rewardConditions;
  // The order of the table decides. If the draw for this condition gives nothing, later ones
  // aren't tried.
  auto condition = std::find_if(conditions.begin(), conditions.end(), fits);
  if (condition == conditions.end()) return {};

  int draw = The<Random>().Below(100);
  for (const PossibleReward& reward : condition->rewards) {
    // The probabilities are shares of 100, taken off in turn until the draw falls below zero. With
    // 30 and 20, a draw of 45 becomes 15, then -5: the second reward. A draw of 60 ends at 10:
    // nothing.
    draw -= reward.probability;
    if (draw >= 0) continue;
    // An entry with no amount is a blank. It doesn't count towards the limit.
    if (reward.count <= 0) return {};
    ++given[condition->id];
    Write(given);
    return {{reward.rewardType, reward.count, GemEarnedSources::TribeReward}};
  }
  return {};
}

}  // namespace tumbro
