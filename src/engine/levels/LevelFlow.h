// Takes a game through the levels of the table as its score grows.
#pragma once
#include <map>
#include <vector>

#include "engine/levels/LevelTable.h"
#include "engine/levels/NewRows.h"
#include "engine/rules/Clearing.h"

namespace tumbro {

struct LevelUp {
  int32_t levelNo;
  bool newLevel;  // false past the end of the table, where the last level goes on
};

class LevelFlow : public LevelRules {
 public:
  // The table must hold a level and outlive this object.
  LevelFlow(const Levels& levelItems, Random& random) : levelItems_(levelItems), random_(random) {}

  enum class StartingRows { Lay, LeaveOut };  // a restored board keeps its own rows

  // The level that a game begins or goes on with.
  const LevelItem& GetLevelItemToLoad(int levelNo, bool tutorial) const;
  void LoadLevelData(Board&, const LevelItem&, StartingRows);
  void CheckLevelUp(Board&) override;  // one level at a time
  // Those of a level that the game has come up to. For a board at rest: what they cover must have cleared before.
  // False: there are none.
  bool LayStartingRows(Board&);
  // For games with a goal of their own.
  void LoadLevelTargetData(const LevelItem&);

  const LevelItem& CurrentLevelItem() const { return *currentLevelItem_; }
  const ColorProbabilityTable& CurrentLevelColorProbabilityTable() const { return colours_; }
  const std::vector<Brick>& CurrentLevelBrickSet() const { return brickSet_; }  // each as often as its weight
  int32_t PreviousLevelUpScore() const { return previousLevelUpScore_; }
  // How much of the level is done, from 0 to 1. Full past the last level.
  float Progress(int32_t score) const;

  // For the scene, which empties them when it has shown them.
  std::vector<LevelUp> levelUps;
  RowPush startingRows;

  std::map<int32_t, TargetItem> currentLevelTargetItemList;  // by colour
  int32_t targetMoves = 0;

 private:
  int32_t ScoreBefore(int32_t levelNo) const;
  void GatherBrickSet(const LevelItem&);

  const Levels& levelItems_;
  Random& random_;
  const LevelItem* currentLevelItem_ = nullptr;
  int32_t previousLevelUpScore_ = 0;
  ColorProbabilityTable colours_;
  std::vector<Brick> brickSet_;
  bool startingRowsDue_ = false;
};

}  // namespace tumbro
