// What an activity level tells the board about its rows. The activity mode fills it in.
#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/Random.h"

namespace tumbro {

struct LevelConfig {
  std::vector<std::vector<int32_t>> stageRowConfig;  // fixed rows of brick codes, the first ones of every group
  int32_t eachGroupRowNum = 0;                       // rows of a group, fixed ones included
  int32_t minSpecialBrickNumEveryGroup = 0;
  int32_t maxSpecialBrickNumEveryGroup = 0;

  bool isSettingUpStartRow = false;  // until the first rows have all risen
  int32_t rowNumAtStart = 0;         // rows to keep until then
  int32_t rowNumMin = 0;             // and afterwards
  bool enableOverflow = false;       // the board grows instead of overflowing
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
