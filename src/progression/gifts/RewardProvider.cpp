/*
 * Draws a gift for a day from the table of chances and turns a drawn package into rewards. A
 * package holds only the row in `gifts` and the drawn amount of shamo, so it can be stored and
 * unpacked later with the same result. Init reads the table, and FindFault must find nothing in it
 * before GetRewardByChance may rely on its names.
 */
#include "progression/gifts/RewardProvider.h"

#include <algorithm>
#include <string>

#include "persistence/FinancialHelper.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/RandomHelper.h"
#include "platform/base/Services.h"
#include "platform/files/ContentTable.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {
namespace {

struct Part {
  RewardKind kind;
  int32_t amount;
};
// Stored packages point at these by row, so a row must keep its place: one put in between would
// turn gifts already drawn into others.
struct Contents {
  std::string_view name;
  Part first, second{};
};

using Kind = RewardKind;
// Only marks the amount as open; GetRewardInfo puts the package's shamo in its place.
constexpr int32_t drawn = 0;  // for each gift anew
// The player's record keeps them by number.
constexpr Contents gifts[] = {
    {"gem5", {Kind::Gem, 5}},
    {"gem7", {Kind::Gem, 7}},
    {"gem8", {Kind::Gem, 8}},
    {"gem10", {Kind::Gem, 10}},
    {"gem12", {Kind::Gem, 12}},
    {"gem14", {Kind::Gem, 14}},
    {"gem20", {Kind::Gem, 20}},
    {"charger", {Kind::Charger, 1}},
    {"collector", {Kind::Collector, 1}},
    {"smasher", {Kind::Smasher, 1}},
    {"shamo", {Kind::Shamo, drawn}},
    {"bundle1", {Kind::Gem, 10}, {Kind::Collector, 1}},
    {"bundle2", {Kind::Gem, 5}, {Kind::Smasher, 1}},
    {"bundle3", {Kind::Gem, 15}, {Kind::Charger, 1}},
    {"bundle4", {Kind::Gem, 10}, {Kind::Shamo, drawn}},
    {"bundle5", {Kind::Gem, 20}, {Kind::Collector, 1}},
    {"bundle6", {Kind::Gem, 30}, {Kind::Smasher, 1}},
};

// An unknown name gives the end of `gifts`, not null, so callers compare with std::end.
const Contents* Find(std::string_view name) {
  return std::ranges::find(gifts, name, &Contents::name);
}

std::string FindFaultIn(const Contents& gift) {
  for (Part part : {gift.first, gift.second}) {
    if (std::string fault = tumbro::FindFaultIn(part.kind); !fault.empty()) return fault;
  }
  return {};
}

int32_t CalculateAmountOfShamo() {
  return RandomHelper::RandomRoundNumbers(30, 60, 10, The<Random>());
}

}  // namespace

Type RewardProvider::Chance::Describe() {
  return Described<Chance>("Chance",
                           {Field("Gift", &Chance::gift).Attribute(), Field("Percent", &Chance::percent).Attribute()});
}

Type RewardProvider::Day::Describe() {
  return Described<Day>("Day", {Field("Chance", &Day::chances).Repeated()});
}

Type RewardProvider::Describe() {
  return Described<RewardProvider>("DailyGifts", {Field("Day", &RewardProvider::days).Repeated()});
}

void RewardProvider::Init() {
  *this = ReadContentTable<RewardProvider>("DailyGifts");
}

// Stops at the first fault and puts the line of the table before it, as in "12: nobody knows the
// gift gem6".
std::string RewardProvider::FindFault() const {
  for (const Day& day : days) {
    for (const Chance& chance : day.chances) {
      const Contents* gift = Find(chance.gift);
      std::string fault = gift == std::end(gifts) ? "nobody knows the gift " + chance.gift : FindFaultIn(*gift);
      if (!fault.empty()) return std::to_string(chance.sourceLine) + ": " + fault;
    }
  }
  return {};
}

RewardProvider::Package RewardProvider::GetRewardByChance(int day) const {
  if (day >= 1 && day <= int(days.size())) {
    float drawn = The<Random>().Unit() * 100, sum = 0;
    for (const Chance& chance : days[size_t(day - 1)].chances) {
      // The chances are laid end to end. With 50, 30 and 20 percent, a draw of 65 passes the first
      // (50) and falls into the second (80). If they add up to less than 100, a draw beyond the
      // sum reaches the error below.
      sum += chance.percent;
      if (drawn > sum) continue;
      const Contents* gift = Find(chance.gift);
      bool hasShamo = gift->first.kind == Kind::Shamo || gift->second.kind == Kind::Shamo;
      return {int32_t(gift - gifts), hasShamo ? CalculateAmountOfShamo() : 0};
    }
  }
  LogError("the table of daily gifts has nothing for day " + std::to_string(day));
  // One past the last row, which is 17 here. Unlike -1 it does not mean "not drawn yet", and
  // GetRewardInfo answers it with the substitute gift.
  return {int32_t(std::size(gifts))};
}

std::vector<Reward> RewardProvider::GetRewardInfo(Package package) {
  constexpr auto source = GemEarnedSources::DailyReward;
  // A number that no row has, perhaps from a stored record, still gives the player something: 3
  // gems.
  if (package.id < 0 || package.id >= int32_t(std::size(gifts))) {
    LogError("there is no daily gift number " + std::to_string(package.id));
    return {{Kind::Gem, 3, source}};
  }
  std::vector<Reward> rewards;
  const Contents& contents = gifts[size_t(package.id)];
  for (Part part : {contents.first, contents.second}) {
    // "bundle4" with 40 shamo in its package gives 10 gems and 40 shamo. A part whose amount comes
    // to 0 is left out.
    int32_t amount = part.kind == Kind::Shamo ? package.shamo : part.amount;
    if (amount > 0) rewards.push_back({part.kind, amount, source});
  }
  return rewards;
}

}  // namespace tumbro
