// Plays the days of an ordinary player, who goes into the village after every game, and tells when the table
// "TribesData" lets him complete each tribe: with the gifts of every day, for none of which he watches a video, and
// without any. He plays half of his games with care, for five minutes at most, and half without thinking. Then compares
// what a month of games gives with a month of gifts.
//   tumbro-valley [--games A_DAY] [--players N] [--skill Careless|Good]
#include <algorithm>
#include <cstdio>
#include <iostream>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "engine/rules/Constants.h"
#include "engine/rules/Score.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "progression/Prepare.h"
#include "progression/gifts/DailyCalendar.h"
#include "progression/gifts/OfflineRewardManager.h"
#include "progression/rank/RankRules.h"
#include "village/content/TribesData.h"

using namespace tumbro;

namespace {

// Plays a fixed pool of bot games once and then draws all simulated days from it. Player::Play
// runs one life: gifts before a day's first game, a drawn game, the rise in rank, and a visit that
// spends shamo on buildings, which leaves one Visit per game. PlayAll repeats this for a number of
// seeded players, and Count sorts their visits by tribe into Figures, which print medians.
// CompareMonth uses Player again, without gifts, and adds up the gifts apart from it in Income.
constexpr int mostMoves = 100;  // five minutes
constexpr int mostDays = 2000;
constexpr int playedGames = 200;  // of each skill: the days are drawn from them

struct Game {
  int bricks, gems, experience;
};

std::vector<Game> PlayGames(const std::vector<BotSkill>& skills) {
  Levels levels = GetLevels();
  std::vector<Game> games;
  for (BotSkill skill : skills) {
    // Each skill plays the same seeds, 0 to 199, so with both skills the pool holds 200 games of
    // each and a draw mixes them half and half.
    for (uint64_t seed = 0; seed < playedGames; ++seed) {
      QuickGame game(levels, seed);
      Bot(skill, seed).Play(game, mostMoves);
      int gems = 0;
      for (int brick = 0; brick < game.bonusBricksCleared; ++brick) gems += rules::DrawBonusGems(game.random);
      games.push_back(
          {game.bricksCleared, gems,
           RankRules::ExperienceOf(GameModeEnum::Normal, game.board.currentLevel, game.board.currentScore)});
    }
  }
  return games;
}

int MiddleOfBricks(const std::vector<Game>& games) {
  int sum = 0;
  for (const Game& game : games) sum += game.bricks;
  return sum / int(games.size());
}

// What the player is given, from where it comes.
struct Income {
  double gems = 0, shamo = 0, boosters = 0;

  void Add(const Reward& reward) {
    double Income::*what = reward.kind == RewardKind::Gem     ? &Income::gems
                           : reward.kind == RewardKind::Shamo ? &Income::shamo
                                                              : &Income::boosters;
    this->*what += reward.amount;
  }
  void Print(const char* from, double players) const {
    std::printf("%-36s %8.0f %8.0f %8.1f\n", from, gems / players, shamo / players, boosters / players);
  }
};

// Days count from 0 but the gifts from 1, and they start over after a week: day 0 gives 1, and so
// does day DailyCalendar::week.
void AddDailyGift(Income& income, int day) {
  auto package = The<RewardProvider>().GetRewardByChance(day % DailyCalendar::week + 1);
  for (const Reward& reward : RewardProvider::GetRewardInfo(package)) income.Add(reward);
}

// He has been away all night.
void AddTimeGift(Income& income, int tribe) {
  int minutes = OfflineRewardManager::MaxOfflineMinutes(tribe);
  for (const Reward& reward : OfflineRewardManager::RewardFor(minutes, tribe)) income.Add(reward);
}

// One per game. The game counts from 1 over all days; the tribe is the one before the visit, so
// the game that completes a tribe still belongs to it.
struct Visit {
  int game, tribe, upgrades;
};

class Player {
 public:
  Player(const std::vector<Game>& games, uint64_t seed) : games_(games), random_(seed) {}

  Income income;  // from games, ranks and buildings

  std::vector<Visit> Play(int days, int gamesADay, bool takesGifts) {
    std::vector<Visit> visits;
    while (tribe_ < The<TribesData>().tribes.size() && game_ < days * gamesADay) {
      // Here game_ is still the number of games behind him, so with three a day the gifts come
      // before games 1, 4 and 7.
      if (takesGifts && game_ % gamesADay == 0) TakeGifts(game_ / gamesADay);
      const Game& game = games_[size_t(random_.Below(int(games_.size())))];
      // The bonus is a percentage and the extra is rounded down: 250 bricks with a bonus of 7 give
      // 250 + 17.
      int earned = game.bricks + game.bricks * bonus_ / 100;
      shamo_ += earned;
      income.shamo += earned;
      income.gems += game.gems;
      RiseInRank(game.experience);
      size_t before = tribe_;
      int upgrades = Visits();
      visits.push_back({++game_, int(before), upgrades});
    }
    return visits;
  }

 private:
  // Only the shamo is kept, for building; income leaves gifts out. Day 0 has no night before it,
  // so it brings nothing for time away.
  void TakeGifts(int day) {
    Income gifts;
    AddDailyGift(gifts, day);
    if (day > 0) AddTimeGift(gifts, int(tribe_));
    shamo_ += int(gifts.shamo);
  }

  // The cheapest first, as long as there is something to pay.
  int Visits() {
    int upgrades = 0;
    while (tribe_ < The<TribesData>().tribes.size()) {
      const TribeData& tribe = The<TribesData>().tribes[tribe_];
      const BuildingData* next = nullptr;
      for (const BuildingData& each : tribe.buildings) {
        if (CanRise(each) && (!next || Price(each) < Price(*next))) next = &each;
      }
      // If the cheapest is too dear, so are the others that can rise, and the shamo is saved for a
      // later visit. Of equal prices the first in the table wins.
      if (!next || Price(*next) > shamo_) break;
      shamo_ -= Price(*next);
      int& level = levels_[next->kind];
      bonus_ += next->bonus.At(level + 1) - next->bonus.At(level);
      ++level;
      ++upgrades;
      // Must run before tribe_ moves on, since the conditions are matched against the tribe just
      // built in.
      TakeRewards(next->kind, level);
      // The totem pillar at its last level completes the tribe. All levels then fall back to 0,
      // while the bonus and the shamo left over are kept, so building may go on in the next tribe
      // during the same visit.
      if (next->kind != elementsType::totemPillar || level < lastLevel) continue;
      ++tribe_;
      levels_.clear();
    }
    return upgrades;
  }

  // Every other new rank brings gems, 20 in the middle; the others bring masks.
  void RiseInRank(int experience) {
    experience_ += experience;
    int need = Constants::XpRankMapping(rank_);
    if (experience_ < need) return;
    // The surplus stays for the next rank, and one game raises him by one rank at most. Ten is the
    // average of 20 and nothing, paid from rank 6 on.
    experience_ -= need;
    if (++rank_ > 5) income.gems += 10;
  }
  // Takes the first condition that fits and has not run out, then stops, so the order of the table
  // decides. A tribe of -1, a level of 0 and the kind all match anything. Rewards enter as
  // expected values, not as draws: 10 at 25 percent add 2.5.
  void TakeRewards(elementsType kind, int level) {
    for (const RewardCondition& each : The<TribesData>().rewardConditions) {
      bool fits = (each.tribeId == -1 || each.tribeId == int(tribe_)) && (each.level == 0 || each.level == level) &&
                  (each.elementType == elementsType::all || each.elementType == kind);
      if (!fits || given_[each.id] >= each.limitationNumber) continue;
      for (const PossibleReward& reward : each.rewards) {
        double count = reward.count * reward.probability / 100.;
        (reward.rewardType == RewardKind::Gem ? income.gems : income.boosters) += count;
      }
      ++given_[each.id];
      return;
    }
  }

  // Reading levels_ with [] adds a missing kind at level 0. Ask CanRise first, as it keeps the
  // next level within lastLevel.
  int Price(const BuildingData& building) { return building.cost.At(levels_[building.kind] + 1); }
  bool CanRise(const BuildingData& building) {
    int next = levels_[building.kind] + 1;
    // What the building needs must already stand at the level it rises to: for level 4, at 4. An
    // empty list of needs holds nothing back.
    const auto& needs = building.needs.kinds;
    return next <= lastLevel &&
           std::all_of(needs.begin(), needs.end(), [&](elementsType kind) { return levels_[kind] >= next; });
  }

  const std::vector<Game>& games_;
  Random random_;
  std::map<elementsType, int> levels_{{elementsType::statue, 1}};  // from the tutorial
  std::map<int, int> given_;                                       // rewards of buildings, by their condition
  int experience_ = 0, rank_ = 1;
  size_t tribe_ = 0;
  int shamo_ = 0, bonus_ = 0, game_ = 0;
};

// Of an even number of values it gives the upper middle one: of 200, index 100. Needs at least one
// value, and takes a copy because it reorders them.
int Middle(std::vector<int> values) {
  std::nth_element(values.begin(), values.begin() + long(values.size() / 2), values.end());
  return values[values.size() / 2];
}

struct Figures {
  std::vector<int> firstGame, lastGame;  // of each player
  int quietDays = 0;                     // of all of them: nothing to build

  // The two medians are taken separately and may come from different players. Both end games
  // count: from game 10 to game 24, at three a day, makes 15 / 3 = 5 days.
  double Days(int gamesADay) const { return double(Middle(lastGame) - Middle(firstGame) + 1) / gamesADay; }
  void Print(int gamesADay) const {
    double days = Days(gamesADay), players = double(lastGame.size());
    // Rounds up to the day of that game: at three a day, game 24 falls on day 8 and game 25 on day
    // 9.
    std::printf(" %8d %5.1f %5.1f", (Middle(lastGame) + gamesADay - 1) / gamesADay, days,
                100 * quietDays / (days * players));
  }
};

void Count(const std::vector<Visit>& visits, int gamesADay, std::vector<Figures>& tribes) {
  int upgradesToday = 0;
  for (size_t i = 0; i < visits.size(); ++i) {
    const Visit& visit = visits[i];
    Figures& figures = tribes[size_t(visit.tribe)];
    if (i == 0 || visits[i - 1].tribe != visit.tribe) figures.firstGame.push_back(visit.game);
    if (i + 1 == visits.size() || visits[i + 1].tribe != visit.tribe) figures.lastGame.push_back(visit.game);
    upgradesToday += visit.upgrades;
    // Judged at the day's last game and booked to the tribe of that game; the exchange clears the
    // sum for the next day. Visits with 0, 0 and 2 upgrades do not make a quiet day.
    if (visit.game % gamesADay == 0) figures.quietDays += std::exchange(upgradesToday, 0) == 0;
  }
}

// A player of the second tribe who misses no day, and one who comes on five days of seven; away all night each time.
void CompareMonth(const std::vector<Game>& games, int gamesADay, int players) {
  constexpr int days = 30, tribe = 1;
  Income playing, daily, withGaps, away;
  for (int each = 0; each < players; ++each) {
    Player player(games, uint64_t(each));
    player.Play(days, gamesADay, false);
    playing.gems += player.income.gems;
    playing.shamo += player.income.shamo;
    playing.boosters += player.income.boosters;
    for (int day = 0; day < days; ++day) {
      AddDailyGift(daily, day);
      // Keeps remainders 0 to 4, so this player gets gifts 1 to 5 of each week and misses those
      // after them.
      if (day % DailyCalendar::week < 5) AddDailyGift(withGaps, day);
      AddTimeGift(away, tribe);
    }
  }
  std::printf("\n%-36s %8s %8s %8s\n", "in a month", "gems", "shamo", "boosters");
  playing.Print("from playing, ranks and buildings", players);
  daily.Print("daily gifts, every day", players);
  withGaps.Print("daily gifts, five days a week", players);
  away.Print("for time away, once a day, no video", players);
}

std::vector<Figures> PlayAll(const std::vector<Game>& games, int gamesADay, int players, bool takeGifts) {
  std::vector<Figures> tribes(The<TribesData>().tribes.size());
  // Both calls from main use the same seeds, and random_ does nothing but pick games, so a player
  // meets the same games in the same order with gifts and without.
  for (int player = 0; player < players; ++player) {
    Count(Player(games, uint64_t(player)).Play(mostDays, gamesADay, takeGifts), gamesADay, tribes);
  }
  return tribes;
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
  ScratchFolder folder;
  Services services;
  The<Folders>().data = folder.path;
  PrepareProgression();  // it knows the rewards in the daily gifts
  std::vector<Game> games = PlayGames(skills);
  auto withGifts = PlayAll(games, gamesADay, players, true), without = PlayAll(games, gamesADay, players, false);
  std::printf("%d bricks in a game, %d games a day\n", MiddleOfBricks(games), gamesADay);
  std::printf("Complete on which day, after how many, and how many of a hundred brought nothing to build\n");
  std::printf("tribe    with every day's gifts         without any gift\n");
  // Stops at the first tribe in which no player without gifts has a visit, since Middle needs at
  // least one value.
  for (size_t id = 0; id < withGifts.size() && !without[id].lastGame.empty(); ++id) {
    std::printf("%5zu", id);
    withGifts[id].Print(gamesADay);
    std::printf("      ");
    without[id].Print(gamesADay);
    std::printf("\n");
  }
  CompareMonth(games, gamesADay, players);
}
