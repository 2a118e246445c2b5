// Plays the activity levels with a careless and a good player: how many of them win, and how many steps they would
// need.
//   tumbro-levels [--games N] [--stage N]
#include <algorithm>
#include <cstdio>
#include <future>
#include <iostream>
#include <string>
#include <vector>

#include "activity/levels/ActivityRules.h"
#include "activity/levels/LevelConfigList.h"
#include "activity/levels/LevelPlayer.h"
#include "engine/levels/ContentTables.h"
#include "platform/base/Log.h"
#include "platform/files/Folders.h"

using namespace tumbro;

namespace {

// Games may go on past a level's own stepNumber up to this many steps, so the table can also tell
// what a bigger stepNumber would change.
constexpr int mostSteps = 150;

// What the games of a stage share. It holds levels and rules by reference, so both must outlive
// it; main keeps them to the end.
struct Table {
  const Levels& levels;
  const ActivityRules& rules;
  int games;
};

// The steps of those who reached the goals, fewest first.
std::vector<int> StepsOf(const Table& table, const LevelConfig& level, LevelPlayer::Skill skill) {
  // Worker 1 plays the seeds 1, 5, 9 and so on. Each level and skill gets the same seeds, from 0
  // to games - 1.
  constexpr int workers = 4;
  std::vector<std::future<std::vector<int>>> parts;
  for (int worker = 0; worker < workers; ++worker) {
    // worker is copied because the loop goes on changing it. The rest is shared by reference,
    // which holds as the futures are waited for below.
    parts.push_back(std::async(std::launch::async, [&, worker] {
      LevelPlayer player(table.levels, table.rules.specialBrickConfig, skill);
      std::vector<int> steps;
      for (int seed = worker; seed < table.games; seed += workers) {
        // A game without a result adds nothing, so the list can be shorter than the number of
        // games. That is why the functions below are given games as well.
        if (auto needed = player.Play(level, uint64_t(seed), mostSteps)) steps.push_back(*needed);
      }
      return steps;
    }));
  }
  std::vector<int> all;
  for (auto& part : parts) {
    for (int steps : part.get()) all.push_back(steps);
  }
  std::sort(all.begin(), all.end());
  return all;
}

// Needs the steps in ascending order. With steps 10, 12, 12, 20 of 8 games and most 12, three have
// won: 37.5 percent.
double ShareWithin(const std::vector<int>& steps, int most, int games) {
  auto won = std::upper_bound(steps.begin(), steps.end(), most) - steps.begin();
  return 100. * double(won) / games;
}

// How many steps let that share of all players win; 0 when it can't be.
int StepsFor(const std::vector<int>& steps, double share, int games) {
  // Half of 200 games is place 100. If just 90 were won, the list has no such place, and the
  // answer is 0.
  size_t place = size_t(share * games);
  return place < steps.size() ? steps[place] : 0;
}

// With featureId 0 the goal is a colour: target 20 and colorId 1 give "20 pink". With featureId 3
// it is "20 stone", whatever the colour.
std::string GoalsOf(const LevelConfig& level) {
  constexpr std::array features{"", "lighting", "", "stone", "vine", "ice", "bird"};
  constexpr std::array colours{"blue", "pink", "red", "yellow", "teal"};
  std::string text;
  for (const QuestTarget& goal : level.questTargetList) {
    text += (text.empty() ? "" : ", ") + std::to_string(goal.target) + " " +
            (goal.featureId ? features[goal.featureId] : colours[goal.colorId]);
  }
  return text;
}

void PrintStage(const Table& table, const LevelConfigList& list) {
  std::printf(
      "                             steps that let so many good players win\n"
      "level  steps  careless  good    50%%  60%%  70%%  80%%  90%%   goals\n");
  for (const LevelConfig& level : list.allLevelConfig) {
    std::vector<int> careless = StepsOf(table, level, LevelPlayer::Skill::Careless);
    std::vector<int> good = StepsOf(table, level, LevelPlayer::Skill::Good);
    std::printf("%5d %6d %8.0f%% %4.0f%%  ", level.levelID, level.stepNumber,
                ShareWithin(careless, level.stepNumber, table.games), ShareWithin(good, level.stepNumber, table.games));
    for (double share : {.5, .6, .7, .8, .9}) std::printf("%5d", StepsFor(good, share, table.games));
    std::printf("   %s\n", GoalsOf(level).c_str());
  }
}

}  // namespace

int main(int count, char** arguments) {
  int games = 200, only = -1;
  for (int i = 1; i + 1 < count; i += 2) {
    std::string option = arguments[i];
    // A count of 0 ends the loop and, being even, fails the check below. A proper call has an odd
    // count: the program's name and pairs.
    if (option != "--games" && option != "--stage") count = 0;
    (option == "--games" ? games : only) = std::atoi(arguments[i + 1]);
  }
  if (count % 2 == 0 || games <= 0) {
    std::cerr << "usage: tumbro-levels [--games N] [--stage N]\n";
    return 2;
  }
  SetLogLevel(LogLevel::Error);
  Levels levels = GetLevels();
  ActivityRules rules = GetActivityRules();
  // Stages are numbered from 0 without gaps, so the first list that can't be read ends the run.
  for (int stage = 0;; ++stage) {
    std::string name = std::to_string(stage), text;
    auto path = Folders().content / "bundles" / ("puzzlestage_" + name) / "Assets/ActivityGameEditor/PuzzleStages" /
                ("PuzzleStage_" + name) / "LevelConfigList.asset";
    if (ReadFile(path, text)) break;
    // Comes after the reading, so the loop still finds its end when just one stage is wanted. The
    // default of -1 lets all stages through.
    if (only >= 0 && stage != only) continue;
    std::printf("%sPicture %d\n", stage ? "\n" : "", stage);
    PrintStage({levels, rules, games}, ReadLevelConfigList(text, path.string()));
  }
}
