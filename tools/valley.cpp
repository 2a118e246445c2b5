// Plays the days of an ordinary player, who goes into the village after every game, and tells when the table
// "TribesData" lets him complete each tribe. He plays half of his games with care, for five minutes at most, and half
// without thinking.
//   tumbro-valley [--games A_DAY] [--players N] [--skill Careless|Good]
#include <algorithm>
#include <cstdio>
#include <iostream>
#include <map>
#include <numeric>
#include <string>
#include <utility>
#include <vector>

#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/scene/Services.h"
#include "village/content/TribesData.h"

using namespace tumbro;

namespace {

constexpr int mostMoves = 100;  // five minutes
constexpr int mostDays = 2000;
constexpr int playedGames = 200;  // of each skill: the days are drawn from them

std::vector<int> BricksOfGames(const std::vector<BotSkill>& skills) {
  Levels levels = GetLevels();
  std::vector<int> bricks;
  for (BotSkill skill : skills) {
    for (uint64_t seed = 0; seed < playedGames; ++seed) {
      QuickGame game(levels, seed);
      Bot(skill, seed).Play(game, mostMoves);
      bricks.push_back(game.bricksCleared);
    }
  }
  return bricks;
}

struct Visit {
  int game, tribe, upgrades;
};

class Player {
 public:
  Player(const std::vector<int>& bricks, uint64_t seed) : bricks_(bricks), random_(seed) {}

  std::vector<Visit> Play(int games) {
    std::vector<Visit> visits;
    while (tribe_ < The<TribesData>().tribes.size() && games-- > 0) {
      int earned = bricks_[size_t(random_.Below(int(bricks_.size())))];
      shamo_ += earned + earned * bonus_ / 100;
      size_t before = tribe_;
      int upgrades = Visits();
      visits.push_back({++game_, int(before), upgrades});
    }
    return visits;
  }

 private:
  // The cheapest first, as long as there is something to pay.
  int Visits() {
    int upgrades = 0;
    while (tribe_ < The<TribesData>().tribes.size()) {
      const TribeData& tribe = The<TribesData>().tribes[tribe_];
      const BuildingData* next = nullptr;
      for (const BuildingData& each : tribe.buildings) {
        if (CanRise(each) && (!next || Price(each) < Price(*next))) next = &each;
      }
      if (!next || Price(*next) > shamo_) break;
      shamo_ -= Price(*next);
      int& level = levels_[next->kind];
      bonus_ += next->bonus.At(level + 1) - next->bonus.At(level);
      ++level;
      ++upgrades;
      if (next->kind != elementsType::totemPillar || level < lastLevel) continue;
      ++tribe_;
      levels_.clear();
    }
    return upgrades;
  }

  int Price(const BuildingData& building) { return building.cost.At(levels_[building.kind] + 1); }
  bool CanRise(const BuildingData& building) {
    int next = levels_[building.kind] + 1;
    const auto& needs = building.needs.kinds;
    return next <= lastLevel &&
           std::all_of(needs.begin(), needs.end(), [&](elementsType kind) { return levels_[kind] >= next; });
  }

  const std::vector<int>& bricks_;
  Random random_;
  std::map<elementsType, int> levels_;
  size_t tribe_ = 0;
  int shamo_ = 0, bonus_ = 0, game_ = 0;
};

int Middle(std::vector<int> values) {
  std::nth_element(values.begin(), values.begin() + long(values.size() / 2), values.end());
  return values[values.size() / 2];
}

struct Figures {
  std::vector<int> firstGame, lastGame;  // of each player
  int quietDays = 0;                     // of all of them: nothing to build
};

void Count(const std::vector<Visit>& visits, int gamesADay, std::vector<Figures>& tribes) {
  int upgradesToday = 0;
  for (size_t i = 0; i < visits.size(); ++i) {
    const Visit& visit = visits[i];
    Figures& figures = tribes[size_t(visit.tribe)];
    if (i == 0 || visits[i - 1].tribe != visit.tribe) figures.firstGame.push_back(visit.game);
    if (i + 1 == visits.size() || visits[i + 1].tribe != visit.tribe) figures.lastGame.push_back(visit.game);
    upgradesToday += visit.upgrades;
    if (visit.game % gamesADay == 0) figures.quietDays += std::exchange(upgradesToday, 0) == 0;
  }
}

}  // namespace

int main(int count, char** arguments) {
  int gamesADay = 3, players = 200;
  const std::map<std::string, BotSkill> known{{"Careless", BotSkill::Careless}, {"Good", BotSkill::Good}};
  std::vector<BotSkill> skills{BotSkill::Careless, BotSkill::Good};
  for (int i = 1; i < count; i += 2) {
    std::string option = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
    int number = std::atoi(value.c_str());
    if (option == "--games" && number > 0) {
      gamesADay = number;
    } else if (option == "--players" && number > 0) {
      players = number;
    } else if (option == "--skill" && known.count(value)) {
      skills = {known.at(value)};
    } else {
      std::cerr << "usage: tumbro-valley [--games A_DAY] [--players N] [--skill Careless|Good]\n";
      return 2;
    }
  }
  SetLogLevel(LogLevel::Error);
  Services services;
  std::vector<int> bricks = BricksOfGames(skills);
  std::vector<Figures> tribes(The<TribesData>().tribes.size());
  std::vector<int> firstUpgrade;
  for (int player = 0; player < players; ++player) {
    auto visits = Player(bricks, uint64_t(player)).Play(mostDays * gamesADay);
    Count(visits, gamesADay, tribes);
    auto first = std::find_if(visits.begin(), visits.end(), [](const Visit& visit) { return visit.upgrades > 0; });
    if (first != visits.end()) firstUpgrade.push_back(first->game);
  }
  std::printf("%d bricks in a game, %d games a day; the first upgrade after game %d\n",
              std::accumulate(bricks.begin(), bricks.end(), 0) / int(bricks.size()), gamesADay, Middle(firstUpgrade));
  std::printf("tribe  complete on day  days  quiet days of a hundred\n");
  for (size_t id = 0; id < tribes.size() && !tribes[id].lastGame.empty(); ++id) {
    const Figures& figures = tribes[id];
    int last = Middle(figures.lastGame), first = Middle(figures.firstGame);
    double days = double(last - first + 1) / gamesADay;
    std::printf("%5zu %16d %5.1f %23.1f\n", id, (last + gamesADay - 1) / gamesADay, days,
                100. * figures.quietDays / (days * players));
  }
}
