// Levels of other games than the endless one, from "ChallengeLevelData" and "LevelData_Activity". The pictures' levels
// don't come from here but from their bundles.
#pragma once
#include "engine/levels/LevelTable.h"

namespace tumbro {

struct TargetBundle {
  std::string targetType;
  int32_t targetCount = 0;

  static Type Describe();
};

struct ChTargetItem {
  std::vector<TargetBundle> targetBundle;

  int32_t Of(const std::string& targetType) const;  // 0: there is none of that type
  static Type Describe();
};

struct ChCharacteristic {
  std::string targetType;
  int32_t probability = 0;

  static Type Describe();
};

struct ChLevelItem {
  std::vector<BrickTemplate> brickList;
  ChTargetItem chTargetItem;
  int32_t levelNo = 0;
  int32_t targetMoveCount = 0;
  std::vector<ColorItem> colorList;
  std::vector<BrickLine> brickSetup;
  std::vector<ChCharacteristic> chCharacteristicList;
  int32_t sourceLine = 0;

  static Type Describe();
};

struct ChLevels {
  std::vector<ChLevelItem> levelListItem;

  const ChLevelItem& LevelToLoad(int levelNo) const;  // the last one where it is missing
  std::string FindFault() const;
  static Type Describe();
};

struct ActivityLevelItem {
  std::vector<BrickTemplate> brickList;
  std::vector<ColorItem> colorList;
  int32_t levelNo = 0;
  int32_t sourceLine = 0;

  static Type Describe();
};

struct ActivityLevels {
  std::vector<ActivityLevelItem> levelListItem;

  std::string FindFault() const;
  static Type Describe();
};

}  // namespace tumbro
