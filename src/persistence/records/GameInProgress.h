// A running classic game as it stood after its last new brick, so that it can go on another day.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "persistence/records/BrickKinds.h"
#include "persistence/records/PresentObject.h"
#include "platform/files/Bytes.h"

namespace tumbro {

struct BrickFeatureSerializable {
  BrickTypeEnum brickType = BrickTypeEnum::Empty;
  int32_t brickColorId = 0;
  BrickThemeTypeEnum brickThemeTypeEnum = BrickThemeTypeEnum::Normal;

  bool operator==(const BrickFeatureSerializable&) const = default;
  static Type Describe();
};

struct GameInProgress {
  int32_t currentLevelNo = 0;
  int32_t currentScore = 0;
  int32_t brickIdCounter = 0;
  std::vector<std::vector<int32_t>> boardMatrix;                                 // 10 rows of 8 brick ids, row 0 first
  std::map<std::string, BrickFeatureSerializable> currentLevelBrickFeatureList;  // by brick id
  std::vector<std::vector<int32_t>> nextVirtualRowQueue;                         // rows to come, the next one first
  int32_t revivalsUsedInThisGame = 0;
  std::optional<PresentObject> presentObject;
  std::optional<std::string> activeTheme;
  int32_t shamanSkillCurrentProgress = 0;
  int32_t numberOfCurrentSuggestion = 0;
  int32_t usedBoosters = 0;  // always 0
  bool monsterSleeping = false;
  int32_t shamoCollectedDuringGame = 0;
  int32_t shamoSpentduringGame = 0;
  std::string shamoCacheAmount;  // the village's amounts, kept aside while the game runs
  std::optional<Bytes> questDataSource;

  // Says what would break a game that went on from here; empty when all is well.
  std::string FindFault() const;

  static Type Describe();
};

}  // namespace tumbro
