// Decides what the rows look like that rise next: the higher the score, the harder.
#pragma once
#include <cstdint>
#include <deque>
#include <span>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "engine/levels/RowDescription.h"
#include "engine/levels/TargetMatcher.h"
#include "engine/rules/Board.h"

namespace tumbro {

// The weights that a batch of ten rows may add up to.
struct TargetRange {
  float lowest, highest;
};

class LevelDiff {
 public:
  int32_t shamanRank = 1;
  int32_t shiftCoefficient = 0;                // the game server makes rows easier below 0, harder above
  std::vector<int32_t> usedBoostersCooldown;   // one entry a use, counted down with every batch
  std::deque<RowDescription> blockGroupQueue;  // the row in front is the one that the player sees coming

  // The row in front, which stays there. An empty queue is filled first.
  const RowDescription& GetNextRow(const Board&, Random&);
  const RowDescription& GetNextActivityRow(const Board&, const LevelConfig&, SpecialBrickConfig&, Random&);
  void DequeueRow();

  // The queue of a saved game. Rows that can't be are replaced.
  void GetLoadedNextRow(std::span<const std::vector<int32_t>> queue, Random&);
  std::vector<std::vector<int32_t>> QueueToSave() const;
  void ResetProgressInMemory();  // for a new game

  // A used booster makes the next six batches easier.
  void NoteBoosterUse() { usedBoostersCooldown.push_back(5); }
  float UsedBoostersFactor() const;

  TargetRange GetTargetRange(const Board&) const;
  int32_t GetTargetDifficulty(const Board&, Random&);  // ages the boosters' entries

 private:
  std::span<const RowDescription> GetNextRows(const Board&, int howManyRows, Random&);
  void AdjustBoosterCooldown();
  void EnqueueActivityRow(RowDescription, SpecialBrickConfig&, Random&);
  void ConvertBricksToActivitySpecialBrick(const LevelConfig&, int fixedRows, SpecialBrickConfig&, Random&);

  NewAlgorithmTargetMatcher matcher_;
  std::vector<RowDescription> batch_;
};

// Chooses about `wanted` of `candidates` places, spread evenly. Exposed for its tests.
std::vector<int> SpreadEvenly(int candidates, int wanted, Random&);

}  // namespace tumbro
