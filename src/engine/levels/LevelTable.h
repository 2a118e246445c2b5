// The levels of the endless game: from which score on they run, and their colours. Read from "LevelData".
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/levels/NewRows.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct ColorItem {
  int32_t colorId = 0;
  int32_t probability = 0;  // weight

  static Type Describe();
};

// A brick of the level's own set, with its weight there.
struct BrickTemplate : Brick {
  int32_t probability = 0;
  std::string prefabVariableName;
  int32_t prefabListIndex = 0;
  int32_t featureId = 0;

  static Type Describe();
};

// So many points with bricks of a colour.
struct TargetItem {
  int32_t colorId = 0;
  int32_t targetScore = 0;
  int32_t currentScore = 0;

  static Type Describe();
};

struct BrickLine {
  std::string indexValues;  // one board row, a value a cell

  static Type Describe();
};

struct LevelItem {
  int32_t levelNo = 0;
  int32_t tutorialLevel = 0;       // 1: the first game's tutorial
  int32_t targetLevelUpScore = 0;  // the next level begins here
  std::vector<ColorItem> colorList;
  std::vector<BrickLine> brickSetup;  // starting rows, top line first
  std::vector<BrickTemplate> brickList;
  int32_t targetMoveCount = 0;
  std::vector<TargetItem> targetList;
  int32_t previousLevelUpScore = 0;  // where it began when the table was written: a game finds that out by itself
  int32_t sourceLine = 0;

  bool IsTutorial() const { return tutorialLevel == 1; }
  static Type Describe();
};

struct Levels {
  std::vector<LevelItem> levelListItem;

  void Init();  // reads the table; one with a mistake in it throws

  const LevelItem* FindLevel(int levelNo) const;  // not the tutorial
  // Says what would break a game played with this table, after its line; empty when all is well.
  std::string FindFault() const;
  static Type Describe();
};

// What any level may get wrong; empty when all is well.
std::string FindFaultyBricks(const std::vector<ColorItem>&, const std::vector<BrickTemplate>&);
std::string FindFaultyRows(const std::vector<BrickLine>&);

}  // namespace tumbro
