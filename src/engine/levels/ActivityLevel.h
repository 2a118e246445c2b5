// A level of the activity mode: what its board is filled with, and what its player is to reach.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Random.h"

namespace tumbro {

struct QuestTarget {
  enum class QuestType : int32_t { DestroyBrick, Score };

  QuestType type = QuestType::DestroyBrick;
  int32_t featureId = 0;  // as in a brick's code: 1 lighting, 3 stone, 4 vine, 5 ice, 6 bird; 0 or less: a plain brick
  int32_t skinId = 2;
  int32_t colorId = 0;
  int32_t target = 0;  // how many

  static Type Describe();
};
inline auto Names(QuestTarget::QuestType*) {
  return std::array{"DestroyBrick", "Score"};
}

// Any of them, written as their names: "STONE VINE".
struct EnabledSpecialBrick {
  enum Flag : int32_t { NONE = 0, Lighting = 1, STONE = 2, VINE = 4, ICE = 8, BIRD = 16, ALL = -1 };
  int32_t flags = NONE;

  bool Has(Flag flag) const { return flags & flag; }
  bool operator==(const EnabledSpecialBrick&) const = default;
  static Type Describe();
};

// Fixed rows as one list of brick codes; -1 ends a row.
struct StageRows {
  std::vector<int32_t> cells;

  std::vector<std::vector<int32_t>> Split() const;  // a row that nothing ends is dropped
  static Type Describe();
};

struct LevelConfig {
  std::vector<std::vector<int32_t>> stageRowConfig;  // fixed rows of brick codes, the first ones of every group
  int32_t eachGroupRowNum = 20;                      // rows of a group, fixed ones included
  int32_t minSpecialBrickNumEveryGroup = 0;
  int32_t maxSpecialBrickNumEveryGroup = 0;

  bool isSettingUpStartRow = false;  // until the first rows have all risen
  int32_t rowNumAtStart = 2;         // rows to keep until then
  int32_t rowNumMin = 2;             // and afterwards
  bool enableOverflow = false;       // the board grows instead of overflowing

  int32_t levelID = 0;
  std::vector<QuestTarget> questTargetList;
  int32_t stepNumber = 0;
  StageRows serializedStageRowConfig;
  EnabledSpecialBrick enabledSpecialBrick;  // what generated bricks may become
  int32_t specialBrickDifficultyScore = 0;  // of all special bricks of a group together

  // Everything that may be seen in it, its fixed rows included.
  EnabledSpecialBrick GetContainedSpecialBrick() const;
  void Init();  // for a new game
  // What would break a game; empty when nothing does.
  std::string FindFault() const;

  static Type Describe();
};

class SpecialBrickConfig {
 public:
  virtual ~SpecialBrickConfig() = default;

  // Blowing bricks and birds stay as they are; a plain length becomes a brick of skin 2 in any colour.
  virtual int32_t ConvertABrickSkinAndColor(int32_t code, Random& random) {
    int feature = code / 1000;
    return feature == 1 || feature == 6 ? code : code + 200 + 10 * random.Range(1, 6);
  }

  // Gives the chosen bricks a feature each.
  virtual void ConvertBrickListFeature(std::span<int32_t* const> codes, Random&) { (void)codes; }
};

}  // namespace tumbro
