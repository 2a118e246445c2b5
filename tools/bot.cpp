// Plays the level table with players of several skills and tells how long their games last and where they end.
//   tumbro-bot [--games N] [--moves MOST]
#include <algorithm>
#include <cstdio>
#include <future>
#include <iostream>
#include <string>
#include <thread>
#include <vector>

#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "platform/base/Log.h"

using namespace tumbro;

namespace {

constexpr double secondsAMove = 3;  // of a human player

// The totals of one game. firstMoveOfLevel has one entry a level, so its size is also the level
// that was reached.
struct Result {
  int moves, rows, score;
  std::vector<int> firstMoveOfLevel;  // from level 1 on
};

// Plays one game until it is over, has had mostMoves moves, or the bot makes no move. The same
// seed goes to the game and to the bot.
Result PlayGame(const Levels& levels, BotSkill skill, uint64_t seed, int mostMoves) {
  QuickGame game(levels, seed);
  Bot bot(skill, seed);
  // Level 1 begins at move 0. A move that jumps from level 2 to level 4 as move 50 appends 50
  // twice, so entry n - 1 still belongs to level n.
  std::vector<int> firstMoveOfLevel = {0};
  while (!game.IsOver() && game.moves < mostMoves) {
    int before = game.moves;
    bot.Play(game, before + 1);
    // Without a move the loop's condition would stay as it was, and the loop would go on forever.
    if (game.moves == before) break;
    while (int(firstMoveOfLevel.size()) < game.board.currentLevel) firstMoveOfLevel.push_back(game.moves);
  }
  return {game.moves, game.rowsCleared, game.board.currentScore, firstMoveOfLevel};
}

// Deals the seeds out in turn: of 8 workers, worker 3 plays the seeds 3, 11, 19 and so on. The
// results come worker by worker and not by seed, which is fine for tables that sort or add up.
std::vector<Result> PlayGames(const Levels& levels, BotSkill skill, int games, int mostMoves) {
  // hardware_concurrency may return 0 when it can't tell.
  int workers = std::max(1u, std::thread::hardware_concurrency());
  std::vector<std::future<std::vector<Result>>> parts;
  for (int worker = 0; worker < workers; worker++) {
    // The threads share levels by reference. That holds because the futures are waited for before
    // this function returns.
    parts.push_back(std::async(std::launch::async, [=, &levels] {
      std::vector<Result> results;
      for (int seed = worker; seed < games; seed += workers) {
        results.push_back(PlayGame(levels, skill, seed, mostMoves));
      }
      return results;
    }));
  }
  std::vector<Result> all;
  for (auto& part : parts) {
    for (Result& result : part.get()) all.push_back(std::move(result));
  }
  return all;
}

// Takes the value at the rank below, without blending neighbours: for 200 results and a share of
// .9 that is 179.1, so index 179. There must be at least one result.
template <class Value>
double Quantile(const std::vector<Result>& results, double share, Value value) {
  std::vector<double> all;
  for (const Result& result : results) all.push_back(value(result));
  std::sort(all.begin(), all.end());
  return all[size_t(share * double(all.size() - 1))];
}

void PrintSpread(const char* what, const std::vector<Result>& results, auto value) {
  std::printf("  %-20s", what);
  for (double share : {.1, .5, .9}) std::printf("%12.1f", Quantile(results, share, value));
  std::printf("\n");
}

// Games that ended in a level, against all that reached it, show whether it presses harder than its neighbours.
void PrintLevels(const std::vector<Result>& results, int mostMoves) {
  std::printf("  level    reached   ended in it   moves in it\n");
  // Levels have no gaps in firstMoveOfLevel, so the first one that nobody reached ends the table.
  for (size_t level = 1;; level++) {
    int reached = 0, ended = 0, moves = 0;
    for (const Result& result : results) {
      const std::vector<int>& first = result.firstMoveOfLevel;
      if (first.size() < level) continue;
      reached++;
      bool last = first.size() == level;
      // A game that was cut off at mostMoves reached the level but didn't end in it.
      ended += last && result.moves < mostMoves;
      // With first moves 0, 40, 90 and 120 moves in all, level 2 gets 50 and level 3 gets 30.
      moves += (last ? result.moves : first[level]) - first[level - 1];
    }
    if (reached == 0) return;
    if (level > 12 && level % 10 != 0) continue;
    std::printf("  %5zu %9.1f%% %12.1f%% %13.1f\n", level, 100. * reached / double(results.size()),
                100. * ended / reached, double(moves) / reached);
  }
}

}  // namespace

int main(int count, char** arguments) {
  int games = 200;
  int mostMoves = 3000;
  for (int i = 1; i < count; i += 2) {
    std::string option = arguments[i];
    // A missing value and one that isn't a number both become 0, and so lead to the usage text.
    int value = i + 1 < count ? std::atoi(arguments[i + 1]) : 0;
    if (value <= 0 || (option != "--games" && option != "--moves")) {
      std::cerr << "usage: tumbro-bot [--games N] [--moves MOST]\n";
      return 2;
    }
    (option == "--games" ? games : mostMoves) = value;
  }
  SetLogLevel(LogLevel::Error);
  Levels levels = GetLevels();
  const std::pair<const char*, BotSkill> players[] = {
      {"hasty", BotSkill::Hasty}, {"careless", BotSkill::Careless}, {"good", BotSkill::Good}};
  for (auto [name, skill] : players) {
    std::vector<Result> results = PlayGames(levels, skill, games, mostMoves);
    std::printf("%s player, %d games of at most %d moves: 10%%, half and 90%% are below\n", name, games, mostMoves);
    PrintSpread("moves", results, [](const Result& result) { return result.moves; });
    PrintSpread("minutes", results, [](const Result& result) { return result.moves * secondsAMove / 60; });
    PrintSpread("rows cleared", results, [](const Result& result) { return result.rows; });
    PrintSpread("score", results, [](const Result& result) { return result.score; });
    PrintSpread("level", results, [](const Result& result) { return double(result.firstMoveOfLevel.size()); });
    PrintLevels(results, mostMoves);
  }
}
