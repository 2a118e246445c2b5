// Plays quests and a whole season with an ordinary and a keen player: how long the packs of each difficulty take, and
// how far the season's road leads.
//   tumbro-season [--season ID] [--packs N] [--seasons N]
#include <algorithm>
#include <cstdio>
#include <future>
#include <iostream>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "progression/Prepare.h"
#include "progression/quests/QuestDefiner.h"
#include "progression/season/BattlePassSchedule.h"

using namespace tumbro;

namespace {

// Measures play by letting bots make the moves. Player keeps one running game and the pack in
// hand; each call to Move makes one move, counts it for the pack, and opens or seeks the next pack
// when there is none. PlayPacks drives it at a fixed difficulty until one pack is finished, and
// PlaySeason drives it along the road, whose present stage sets the range the difficulty is drawn
// from. Both turn moves into minutes, 20 moves to the minute.
constexpr double minutesAMove = .05;
constexpr int daysOfSeason = 90;

struct Habits {
  const char* name;
  float care;  // share of the moves that are thought about
  int minutesADay;
};
constexpr Habits ordinary{"ordinary", .6f, 10}, keen{"keen", .95f, 25};

// Plays one game after the other, with the star bricks and quests that the game scene brings.
class Player {
 public:
  Player(const Levels& levels, const QuestDefiner_& quests, const Habits& habits, uint64_t seed)
      : quests_(quests),
        care_(habits.care),
        random_(seed),
        game_(levels, seed),
        careful_(BotSkill::Good, seed),
        hasty_(BotSkill::Careless, seed) {}

  int moves = 0;
  int games = 0;     // ended
  int finished = 0;  // packs
  int packsInGame = 0;
  std::optional<QuestPack> pack;

  // `next` gives the difficulty of a pack that a star brick brings.
  template <class Difficulty>
  void Move(const Difficulty& next) {
    // Read before the move, since Count needs the levels it gains and LookForHolder has to tell
    // the bricks it brings from older ones.
    int counterBefore = game_.board.brickIdCounter, levelBefore = game_.board.currentLevel;
    auto move = (random_.Unit() < care_ ? careful_ : hasty_).Choose(game_);
    // A call that ends here only starts the next game and leaves moves alone, so no time passes.
    if (!move || game_.IsOver() || !game_.Move(move->id, move->stepsCount)) return EndGame();
    moves++;
    // Counting comes before Begin, so the move that clears the star brick does not count for the
    // pack it brings. A pack finished here leaves neither pack nor holder, so the next star brick
    // can turn up in the same move.
    if (pack) Count(game_.board.currentLevel - levelBefore);
    if (!pack && holder_ && WasCleared(*holder_)) Begin(next());
    if (!pack && !holder_) LookForHolder(counterBefore);
  }

 private:
  void EndGame() {
    games++;
    game_.Start();
    holder_.reset();
    pack.reset();
    packsInGame = 0;
  }
  void Begin(int difficulty) {
    holder_.reset();
    bool again = last_ && packsInGame == 0;  // a game begins with the last one's quests
    // The given difficulty matters only for a new pack; the first pack of a later game repeats the
    // last quests, finished or not. last_ is set here, before any turn counts, so that a repeat
    // starts afresh.
    pack = again ? *last_ : quests_.GetQuestPack(difficulty, true, random_);
    last_ = pack;
    packsInGame++;
  }
  bool WasCleared(int32_t brickId) const {
    return std::any_of(game_.cleared.begin(), game_.cleared.end(), [&](auto& each) { return each.brickId == brickId; });
  }
  // With a counter of 10 before the move, ids from 41 on are fresh, as (41 - 1) / 4 is 10. The
  // search goes on after a hit, so of several lucky bricks the last becomes the star brick.
  void LookForHolder(int counterBefore) {
    for (const BrickFeature& brick : game_.board.brickFeatures) {
      bool fresh = (brick.brickId - 1) / 4 >= counterBefore, small = BrickLengthOf(brick.brickId) <= 2;
      if (fresh && small && random_.Unit() < .25f) holder_ = brick.brickId;
    }
  }
  void Count(int levels) {
    // moves runs on across games and is raised before Count, so the power falls on moves 40, 80
    // and so on, and is lost when no pack is open then.
    constexpr int powerEvery = 40;  // moves, with the season's scepter
    QuestTurn turn{.combo = game_.board.GetComboCount(),
                   .levelUps = levels,
                   .shamo = int32_t(game_.cleared.size()),
                   .shamanPowers = moves % powerEvery == 0};
    for (const BrickFeature& brick : game_.cleared) {
      turn.bricks.push_back({BrickLengthOf(brick.brickId), brick.brickColorId});
    }
    CountTurn(*pack, turn);
    if (!pack->isSatisfied) return;
    pack.reset();
    finished++;
  }

  const QuestDefiner_& quests_;
  float care_;
  Random random_;
  QuickGame game_;
  Bot careful_, hasty_;
  std::optional<int32_t> holder_;  // the star brick
  std::optional<QuestPack> last_;  // as it began
};

// Takes a copy, as it sorts, and needs at least one value. The place is rounded down: of 60
// values, .5 gives index 29 and .9 gives index 53.
double Quantile(std::vector<double> all, double share) {
  std::sort(all.begin(), all.end());
  return all[size_t(share * double(all.size() - 1))];
}

// Minutes from the first sight of each pack to its star, and in how many games.
struct Figures {
  std::vector<double> minutes;
  int inOneGame = 0;
  int givenUp = 0;
};

Figures PlayPacks(const Levels& levels, const QuestDefiner_& quests, const Habits& habits, int difficulty, int packs) {
  constexpr int givesUp = 4000;  // moves
  Figures figures;
  for (int seed = 0; seed < packs; seed++) {
    Player player(levels, quests, habits, uint64_t(seed * 100 + difficulty));
    std::optional<int> began, gamesBefore;
    // Before a pack begins the limit is 4000 moves; one that begins at move 130 has until move
    // 4130. A lost game does not restart the clock.
    while (player.finished == 0 && player.moves < givesUp + began.value_or(0)) {
      player.Move([&] { return difficulty; });
      if (began || !player.pack) continue;
      began = player.moves;
      gamesBefore = player.games;
    }
    figures.minutes.push_back((player.moves - began.value_or(0)) * minutesAMove);
    figures.givenUp += player.finished == 0;
    figures.inOneGame += player.finished > 0 && player.games == gamesBefore;
  }
  return figures;
}

void PlaySeason(const Levels& levels, const BattlePassScheduleItem& season, const Habits& habits, uint64_t seed) {
  const BattlePassInfo_& road = *season.info;
  Player player(levels, *season.questDefiner, habits, seed);
  Random random(seed);
  int stage = 0, stages = int(road.info.size());
  double minutes = 0;
  // The ordinary player gets 900 minutes in the season, or 18000 moves, the keen one 2250 minutes.
  // The test of stage also keeps the index into road.info in range.
  while (stage < stages && minutes < habits.minutesADay * daysOfSeason) {
    player.Move([&] {
      const BattlePassInfo_::Info& now = road.info[size_t(stage)];
      // Runs before Begin raises packsInGame. When a game opens with repeated quests a difficulty
      // is still drawn, but Begin drops it.
      bool first = player.packsInGame == 0 || player.finished == road.StarThreshold(stage);
      if (first) return random.Range(now.firstQuestDifficultyMin, now.firstQuestDifficultyMax + 1);
      return random.Range(now.difficultyMin, now.difficultyMax + 1);
    });
    minutes = player.moves * minutesAMove;
    if (player.finished >= road.StarThreshold(stage + 1)) stage++;
  }
  std::printf("  %-9s %5d minutes a day %7d stars %6d of %d stages, after %.0f days and %d games\n", habits.name,
              habits.minutesADay, player.finished, stage, stages, minutes / habits.minutesADay, player.games);
}

}  // namespace

int main(int count, char** arguments) {
  std::map<std::string, int> options{{"--season", 1}, {"--packs", 60}, {"--seasons", 2}};
  for (int i = 1; i < count; i += 2) {
    auto option = options.find(arguments[i]);
    // A missing value, or one that atoi can't read, becomes 0 and leads to the usage text.
    int value = i + 1 < count ? std::atoi(arguments[i + 1]) : 0;
    if (value <= 0 || option == options.end()) {
      std::cerr << "usage: tumbro-season [--season ID] [--packs N] [--seasons N]\n";
      return 2;
    }
    option->second = value;
  }
  SetLogLevel(LogLevel::Error);
  // Declared before the services, so it is destroyed after them and the folder outlasts whatever
  // they hold.
  ScratchFolder folder;
  Services services;
  The<Folders>().data = folder.path;
  PrepareProgression();  // it knows the rewards on the road
  const BattlePassScheduleItem* season = The<BattlePassSchedule_>().Find(options["--season"]);
  if (!season) {
    std::cerr << "there is no such season\n";
    return 2;
  }
  int packs = options["--packs"];
  Levels levels = GetLevels();
  std::printf("minutes from a pack's beginning to its star: half, and nine of ten, need less; done within one game\n");
  std::printf("difficulty %28s %28s\n", ordinary.name, keen.name);
  for (int difficulty = 1; difficulty <= QuestDefiner_::hardest; difficulty++) {
    std::printf("%10d", difficulty);
    for (const Habits& habits : {ordinary, keen}) {
      Figures figures = PlayPacks(levels, *season->questDefiner, habits, difficulty, packs);
      std::printf(" %9.1f %8.1f %8.0f%%", Quantile(figures.minutes, .5), Quantile(figures.minutes, .9),
                  100. * figures.inOneGame / packs);
      if (figures.givenUp > 0) std::printf(" (%d never)", figures.givenUp);
    }
    std::printf("\n");
  }
  std::printf("a season\n");
  for (const Habits& habits : {ordinary, keen}) {
    for (int seed = 0; seed < options["--seasons"]; seed++) PlaySeason(levels, *season, habits, uint64_t(seed));
  }
}
