// The levels of the endless game: from which score on they run, and their colours. Read from "LevelData".
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/scene/Describe.h"

namespace tumbro {

struct ColorItem {
  int32_t colorId = 0;
  int32_t probability = 0;  // weight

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

  bool IsTutorial() const { return tutorialLevel == 1; }
  static Type Describe();
};

struct Levels {
  std::vector<LevelItem> levelListItem;

  const LevelItem* FindLevel(int levelNo) const;  // not the tutorial
  // Says what would break a game played with this table; empty when all is well.
  std::string FindFault() const;
  static Type Describe();
};

}  // namespace tumbro
