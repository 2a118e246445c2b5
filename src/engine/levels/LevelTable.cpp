/*
 * Maps the level types to their names in the data and looks for mistakes in a loaded table.
 * FindFault goes through the levels in order, hands bricks and rows to the two FindFaulty
 * functions, then checks numbers and scores, and returns the first fault as text. The checks
 * secure what LevelFlow counts on: weights that work as numbers of copies, setup lines that can be
 * read, and a last level to fall back on.
 */
#include "engine/levels/LevelTable.h"

#include <algorithm>
#include <limits>

#include "engine/levels/NewRows.h"

namespace tumbro {
namespace {

constexpr int32_t unreachableScore = std::numeric_limits<int32_t>::max();
constexpr int32_t mostWeight = 10'000;  // a colour is written down as often as it weighs

template <class Item>
std::string FindFaultyWeight(const std::vector<Item>& items) {
  // Wider than the weights, so that adding large ones can't overflow before the limit is checked.
  int64_t sum = 0;
  for (const Item& item : items) {
    // LevelFlow passes the weight to insert as a count, where a negative one would turn into a
    // huge number.
    if (item.probability < 0) return "has a negative weight";
    sum += item.probability;
  }
  if (sum > mostWeight) return "has weights of more than " + std::to_string(mostWeight);
  // An empty list passes, because LevelFlow then keeps what it had. A list of zeros would clear
  // that and put nothing in its place.
  return items.empty() || sum > 0 ? "" : "has a list without weight";
}

}  // namespace

std::string FindFaultyBricks(const std::vector<ColorItem>& colours, const std::vector<BrickTemplate>& bricks) {
  for (const ColorItem& colour : colours) {
    // The id must be an index into colorList, so its size is already one too high.
    if (colour.colorId < 0 || colour.colorId >= int(Constants::colorList.size())) return "names a colour there isn't";
  }
  for (const BrickTemplate& brick : bricks) {
    if (brick.brickLength < 1 || brick.brickLength > 4) return "has a brick that isn't 1 to 4 cells long";
  }
  std::string fault = FindFaultyWeight(colours);
  // A fault in the colours hides one in the bricks, which shows up once the first is mended.
  return fault.empty() ? FindFaultyWeight(bricks) : fault;
}

std::string FindFaultyRows(const std::vector<BrickLine>& lines) {
  if (lines.size() >= Constants::boardHeight) return "has starting rows up to the top, which end the game";
  // Takes what ReadSetupLine reads; here just its yes or no counts.
  std::vector<Brick> bricks;
  for (const BrickLine& line : lines) {
    if (!rules::ReadSetupLine(line.indexValues, bricks)) return "has a bad starting row: " + line.indexValues;
  }
  return {};
}

Type ColorItem::Describe() {
  return Described<ColorItem>("ColorItem", {Field("ColorId", &ColorItem::colorId).Attribute(),
                                            Field("Probability", &ColorItem::probability).Attribute()});
}

Type BrickTemplate::Describe() {
  using B = BrickTemplate;
  // Lists the fields of the Brick base along with the template's own. The strings are the names in
  // the data, so they must stay when a member is renamed.
  return Described<B>(
      "Brick",
      {Field("Probability", &B::probability).Attribute(),
       Field("PrefabVariableName", &B::prefabVariableName).Attribute(),
       Field("PrefabListIndex", &B::prefabListIndex).Attribute(), Field("BrickType", &B::brickType).Attribute(),
       Field("FeatureType", &B::featureType), Field("BrickLength", &B::brickLength).Attribute(),
       Field("ColorId", &B::colorId), Field("XPosition", &B::xPosition), Field("YPosition", &B::yPosition),
       Field("BrickName", &B::brickName), Field("SkinId", &B::skinId), Field("FeatureId", &B::featureId)});
}

Type TargetItem::Describe() {
  return Described<TargetItem>("TargetItem", {Field("ColorId", &TargetItem::colorId).Attribute(),
                                              Field("TargetScore", &TargetItem::targetScore).Attribute(),
                                              Field("CurrentScore", &TargetItem::currentScore)});
}

Type BrickLine::Describe() {
  return Described<BrickLine>("BrickLine", {Field("IndexValues", &BrickLine::indexValues).Attribute()});
}

Type LevelItem::Describe() {
  using L = LevelItem;
  // sourceLine is not listed, so it isn't a described field of a level; FindFault puts it at the
  // head of its messages.
  return Described<L>(
      "LevelItem",
      {Field("BrickList", &L::brickList), Field("LevelNo", &L::levelNo).Attribute(),
       Field("TutorialLevel", &L::tutorialLevel).Attribute(), Field("TargetMoveCount", &L::targetMoveCount).Attribute(),
       Field("TargetLevelUpScore", &L::targetLevelUpScore).Attribute(),
       Field("PreviousLevelUpScore", &L::previousLevelUpScore), Field("TargetList", &L::targetList),
       Field("ColorList", &L::colorList), Field("BrickSetup", &L::brickSetup)});
}

Type Levels::Describe() {
  return Described<Levels>("levels", {Field("LevelListItem", &Levels::levelListItem).Repeated()});
}

const LevelItem* Levels::FindLevel(int levelNo) const {
  // The tutorial bears number 1 too, so without the second test a search for level 1 could find
  // it. The pointer given back holds until levelListItem changes.
  auto found = std::find_if(levelListItem.begin(), levelListItem.end(),
                            [&](const LevelItem& level) { return level.levelNo == levelNo && !level.IsTutorial(); });
  return found == levelListItem.end() ? nullptr : &*found;
}

std::string Levels::FindFault() const {
  // The number and the end score of the last ordinary level seen. Tutorials leave both untouched.
  int32_t levelNo = 0;
  int32_t target = 0;
  for (const LevelItem& level : levelListItem) {
    std::string name = std::to_string(level.sourceLine) + ": level " + std::to_string(level.levelNo);
    std::string fault = FindFaultyBricks(level.colorList, level.brickList);
    if (fault.empty()) fault = FindFaultyRows(level.brickSetup);
    if (!fault.empty()) return name + ' ' + fault;
    if (level.IsTutorial()) {
      if (level.levelNo != 1) return name + " is the tutorial, which must be level 1";
      continue;
    }
    // Counts up inside the test, so levelNo is the number expected here: after 1 and 2, a level 4
    // is reported as standing where 3 is due.
    if (level.levelNo != ++levelNo) return name + " stands where " + std::to_string(levelNo) + " is due";
    // An equal score is refused as well, so a level spans at least one point. The first must end
    // above 0.
    if (level.targetLevelUpScore <= target) return name + " ends before it begins";
    target = level.targetLevelUpScore;
  }
  // Also catches an empty list, on which back() below would be undefined.
  if (levelNo == 0) return "1: there are no levels";
  std::string last = std::to_string(levelListItem.back().sourceLine) + ": ";
  // LevelFlow falls back on the last entry for unknown numbers and past the end, so that must be
  // an ordinary level.
  if (levelListItem.back().IsTutorial()) return last + "the tutorial can't stand last";
  // The greatest int32_t as the end means that no smaller score can complete the last level.
  if (target != unreachableScore) return last + "the last level must end at " + std::to_string(unreachableScore);
  return {};
}

}  // namespace tumbro
