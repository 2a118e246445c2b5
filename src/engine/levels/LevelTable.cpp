#include "engine/levels/LevelTable.h"

#include <algorithm>
#include <limits>

#include "engine/levels/NewRows.h"

namespace tumbro {
namespace {

constexpr int32_t unreachableScore = std::numeric_limits<int32_t>::max();

std::string FindFault(const LevelItem& level) {
  int32_t weights = 0;
  for (const ColorItem& colour : level.colorList) {
    if (colour.colorId < 0 || colour.colorId >= int(Constants::colorList.size())) return "names a colour there isn't";
    if (colour.probability < 0) return "has a negative weight";
    weights += colour.probability;
  }
  if (!level.colorList.empty() && weights == 0) return "has colours without weight";
  std::vector<Brick> bricks;
  for (const BrickLine& line : level.brickSetup) {
    if (!rules::ReadSetupLine(line.indexValues, bricks)) return "has a bad starting row: " + line.indexValues;
  }
  return {};
}

}  // namespace

Type ColorItem::Describe() {
  return Described<ColorItem>("ColorItem", {Field("ColorId", &ColorItem::colorId).Attribute(),
                                            Field("Probability", &ColorItem::probability).Attribute()});
}

Type BrickLine::Describe() {
  return Described<BrickLine>("BrickLine", {Field("IndexValues", &BrickLine::indexValues).Attribute()});
}

Type LevelItem::Describe() {
  return Described<LevelItem>("LevelItem", {Field("LevelNo", &LevelItem::levelNo).Attribute(),
                                            Field("TutorialLevel", &LevelItem::tutorialLevel).Attribute(),
                                            Field("TargetLevelUpScore", &LevelItem::targetLevelUpScore).Attribute(),
                                            Field("ColorList", &LevelItem::colorList),
                                            Field("BrickSetup", &LevelItem::brickSetup)});
}

Type Levels::Describe() {
  return Described<Levels>("levels", {Field("LevelListItem", &Levels::levelListItem).Repeated()});
}

const LevelItem* Levels::FindLevel(int levelNo) const {
  auto found = std::find_if(levelListItem.begin(), levelListItem.end(), [&](const LevelItem& level) {
    return level.levelNo == levelNo && !level.IsTutorial();
  });
  return found == levelListItem.end() ? nullptr : &*found;
}

std::string Levels::FindFault() const {
  int32_t levelNo = 0;
  int32_t target = 0;
  for (const LevelItem& level : levelListItem) {
    std::string name = "level " + std::to_string(level.levelNo);
    if (std::string fault = tumbro::FindFault(level); !fault.empty()) return name + ' ' + fault;
    if (level.IsTutorial()) {
      if (level.levelNo != 1) return "the tutorial must be level 1";
      continue;
    }
    if (!level.brickSetup.empty()) return name + " has starting rows, which only the tutorial may";
    if (level.levelNo != ++levelNo) return name + " stands where " + std::to_string(levelNo) + " is due";
    if (level.targetLevelUpScore <= target) return name + " ends before it begins";
    target = level.targetLevelUpScore;
  }
  if (levelNo == 0) return "there are no levels";
  if (levelListItem.back().IsTutorial()) return "the tutorial can't stand last";
  if (target != unreachableScore) return "the last level must end at " + std::to_string(unreachableScore);
  return {};
}

}  // namespace tumbro
