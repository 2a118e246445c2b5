/*
 * Names the fields of challenge and activity levels for reading them as data, and checks the
 * levels that were read. Each Describe ties names in the data to members, with nested types as
 * elements. Both FindFault methods share one template and return an empty text when they find
 * nothing. LevelToLoad needs a list with at least one level, which FindFault checks.
 */
#include "engine/levels/SpecialLevels.h"

#include <algorithm>

namespace tumbro {
namespace {

template <class Item>
std::string FindFaultIn(const std::vector<Item>& levels) {
  if (levels.empty()) return "1: there are no levels";
  for (const Item& level : levels) {
    std::string fault = FindFaultyBricks(level.colorList, level.brickList);
    // Decided at compile time: challenge levels have set-up rows to check, activity levels don't.
    // Rows are checked only when the bricks passed, so the first fault is the one reported.
    if constexpr (requires { level.brickSetup; }) {
      if (fault.empty()) fault = FindFaultyRows(level.brickSetup);
    }
    if (!fault.empty())
      return std::to_string(level.sourceLine) + ": level " + std::to_string(level.levelNo) + ' ' + fault;
  }
  return {};
}

}  // namespace

Type TargetBundle::Describe() {
  return Described<TargetBundle>("TargetBundle", {Field("targetType", &TargetBundle::targetType).Attribute(),
                                                  Field("targetCount", &TargetBundle::targetCount).Attribute()});
}

Type ChTargetItem::Describe() {
  return Described<ChTargetItem>("ChTargetItem", {Field("TargetBundle", &ChTargetItem::targetBundle).Repeated()});
}

int32_t ChTargetItem::Of(const std::string& targetType) const {
  for (const TargetBundle& target : targetBundle) {
    // The first entry of a type counts; later ones of the same type are not reached.
    if (target.targetType == targetType) return target.targetCount;
  }
  return 0;
}

Type ChCharacteristic::Describe() {
  using C = ChCharacteristic;
  return Described<C>("ChCharacteristic", {Field("targetType", &C::targetType).Attribute(),
                                           Field("Probability", &C::probability).Attribute()});
}

Type ChLevelItem::Describe() {
  using L = ChLevelItem;
  return Described<L>("ChLevelItem",
                      {Field("BrickList", &L::brickList), Field("ChTargetItem", &L::chTargetItem),
                       Field("LevelNo", &L::levelNo).Attribute(),
                       Field("TargetMoveCount", &L::targetMoveCount).Attribute(), Field("ColorList", &L::colorList),
                       Field("BrickSetup", &L::brickSetup), Field("ChCharacteristicList", &L::chCharacteristicList)});
}

Type ChLevels::Describe() {
  return Described<ChLevels>("ChLevels", {Field("LevelListItem", &ChLevels::levelListItem).Repeated()});
}

const ChLevelItem& ChLevels::LevelToLoad(int levelNo) const {
  auto found = std::find_if(levelListItem.begin(), levelListItem.end(),
                            [levelNo](const ChLevelItem& level) { return level.levelNo == levelNo; });
  // The fallback is the last in list order, whatever its number: with levels 1, 2 and 3 listed,
  // asking for 7 gives level 3.
  return found == levelListItem.end() ? levelListItem.back() : *found;
}

std::string ChLevels::FindFault() const {
  return FindFaultIn(levelListItem);
}

Type ActivityLevelItem::Describe() {
  using L = ActivityLevelItem;
  return Described<L>("ActivityLevelItem", {Field("BrickList", &L::brickList), Field("ColorList", &L::colorList),
                                            Field("LevelNo", &L::levelNo).Attribute()});
}

Type ActivityLevels::Describe() {
  return Described<ActivityLevels>("ActivityLevels",
                                   {Field("LevelListItem", &ActivityLevels::levelListItem).Repeated()});
}

std::string ActivityLevels::FindFault() const {
  return FindFaultIn(levelListItem);
}

}  // namespace tumbro
