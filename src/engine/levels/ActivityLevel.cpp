/*
 * Reads, writes and checks the levels of the activity mode. The Describe functions tie fields to
 * their names in the data, while special bricks and fixed rows have a text form with a printer and
 * a parser each. Init prepares a level for a new game, and FindFault returns the first complaint
 * it meets.
 */
#include "engine/levels/ActivityLevel.h"

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/levels/RowDescription.h"

namespace tumbro {
namespace {

// A name's position is the number of its bit: VINE is at 2, and 1 << 2 = 4 is its value in the
// enum. A new flag has to take the same place in both.
constexpr std::array flagNames{"Lighting", "STONE", "VINE", "ICE", "BIRD"};

std::string PrintFlags(const Type&, const void* value) {
  std::string text;
  for (size_t i = 0; i < flagNames.size(); ++i) {
    if (!(static_cast<const EnabledSpecialBrick*>(value)->flags & 1 << i)) continue;
    text += (text.empty() ? "" : " ") + std::string(flagNames[i]);
  }
  return text;
}

// The flags are stored only at the end, so an unknown word leaves the old ones as they were.
// "STONE VINE" gives 2 | 4 = 6, and an empty text gives 0.
bool ParseFlags(const Type&, void* value, std::string_view text) {
  std::istringstream words{std::string(text)};
  int32_t flags = 0;
  for (std::string word; words >> word;) {
    auto name = std::find(flagNames.begin(), flagNames.end(), word);
    if (name == flagNames.end()) return false;
    flags |= 1 << (name - flagNames.begin());
  }
  static_cast<EnabledSpecialBrick*>(value)->flags = flags;
  return true;
}

std::string PrintRows(const Type&, const void* value) {
  std::string text;
  for (int32_t cell : static_cast<const StageRows*>(value)->cells)
    text += (text.empty() ? "" : " ") + std::to_string(cell);
  return text;
}

bool ParseRows(const Type&, void* value, std::string_view text) {
  std::istringstream numbers{std::string(text)};
  auto& cells = static_cast<StageRows*>(value)->cells;
  cells.clear();
  for (int32_t cell; numbers >> cell;) cells.push_back(cell);
  // Reading stops at the first word that isn't a number, and this tells whether the text had
  // ended. "3 x" fails, with the 3 already in the list.
  return numbers.eof();
}

// The last digit of a slot is its length, and a 0 there is a gap one cell wide: 203, 0 and 2 make
// 3 + 1 + 2 = 6.
int WidthOf(const std::vector<int32_t>& row) {
  int width = 0;
  for (int32_t slot : row) width += std::max(1, slot % 10);
  return width;
}

std::string FindFault(const QuestTarget& quest) {
  // Everything up to 1 passes, as plain bricks may be 0 or less; 2 and whatever is above 6 don't.
  bool known = quest.featureId <= 1 || (quest.featureId >= 3 && quest.featureId <= 6);
  if (quest.type != QuestTarget::QuestType::DestroyBrick || !known) return "a goal that nothing counts for";
  if (quest.target <= 0) return "a goal of nothing";
  if (quest.skinId < 0 || quest.skinId >= skinCount) return "a goal of an unknown skin";
  if (quest.colorId < 0 || quest.colorId >= int(Constants::colorList.size())) return "a goal of an unknown colour";
  return {};
}

}  // namespace

Type EnabledSpecialBrick::Describe() {
  return WrittenType("specialBricks", "some of Lighting, STONE, VINE, ICE, BIRD", PrintFlags, ParseFlags);
}

Type StageRows::Describe() {
  return WrittenType("rows", "whole numbers", PrintRows, ParseRows);
}

std::vector<std::vector<int32_t>> StageRows::Split() const {
  std::vector<std::vector<int32_t>> rows;
  std::vector<int32_t> row;
  for (int32_t cell : cells) {
    if (cell == -1) {
      // The exchange hands over the finished row and leaves an empty one to fill. Cells 2, 0, -1,
      // 3, -1 give {2, 0} and {3}, and two -1 in succession give an empty row.
      rows.push_back(std::exchange(row, {}));
    } else {
      row.push_back(cell);
    }
  }
  return rows;
}

Type QuestTarget::Describe() {
  using T = QuestTarget;
  return Described<T>("QuestTarget",
                      {Field("Type", &T::type).Attribute(), Field("FeatureId", &T::featureId).Attribute(),
                       Field("SkinId", &T::skinId).Attribute(), Field("ColorId", &T::colorId).Attribute(),
                       Field("Target", &T::target).Attribute()});
}

Type LevelConfig::Describe() {
  using L = LevelConfig;
  return Described<L>(
      "LevelConfig",
      {Field("LevelID", &L::levelID).Attribute(), Field("QuestTargetList", &L::questTargetList),
       Field("RowNumAtStart", &L::rowNumAtStart).Attribute(), Field("RowNumMin", &L::rowNumMin).Attribute(),
       Field("StepNumber", &L::stepNumber).Attribute(), Field("EnableOverflow", &L::enableOverflow).Attribute(),
       Field("SerializedStageRowConfig", &L::serializedStageRowConfig),
       Field("EnabledSpecialBrick", &L::enabledSpecialBrick).Attribute(),
       Field("EachGroupRowNum", &L::eachGroupRowNum).Attribute(),
       Field("SpecialBrickDifficultyScore", &L::specialBrickDifficultyScore).Attribute(),
       Field("MinSpecialBrickNumEveryGroup", &L::minSpecialBrickNumEveryGroup).Attribute(),
       Field("MaxSpecialBrickNumEveryGroup", &L::maxSpecialBrickNumEveryGroup).Attribute()});
}

// Has to run before the fixed rows are used: only their serialized form is among the described
// fields.
void LevelConfig::Init() {
  stageRowConfig = serializedStageRowConfig.Split();
  isSettingUpStartRow = true;
}

EnabledSpecialBrick LevelConfig::GetContainedSpecialBrick() const {
  EnabledSpecialBrick contained = enabledSpecialBrick;
  for (int32_t cell : serializedStageRowConfig.cells) {
    int feature = cell / activityFeatureUnit;
    // The flags follow each other as the features do: 3 leaves STONE at 2, and 6 shifts it by 3 to
    // 16, which is BIRD.
    if (feature >= 3 && feature <= 6) contained.flags |= EnabledSpecialBrick::STONE << (feature - 3);
  }
  return contained;
}

std::string LevelConfig::FindFault() const {
  if (questTargetList.empty() || stepNumber <= 0) return "it has no goals or no steps";
  for (const QuestTarget& quest : questTargetList) {
    // The qualifier is needed, as the plain name would find this member, which takes no goal.
    if (std::string fault = tumbro::FindFault(quest); !fault.empty()) return fault;
  }
  if (rowNumAtStart <= 0 || rowNumMin <= 0) return "its board stays empty";
  // At least one row has to stay free, so a start with exactly boardHeight rows is refused too.
  if (!enableOverflow && std::max(rowNumAtStart, rowNumMin) >= Constants::boardHeight) {
    return "its board is full at once";
  }
  // Split afresh, because stageRowConfig may not be filled before Init. Each row has to be
  // readable and exactly as wide as the board.
  for (const std::vector<int32_t>& row : serializedStageRowConfig.Split()) {
    RowDescription read;
    if (!ReadRow(row, RowKind::Activity, read) || WidthOf(row) != Constants::boardWidth) {
      return "a fixed row doesn't fit on the board";
    }
  }
  // Equal limits pass, so 0 and 0 is fine, while 3 and 2 is not.
  bool inOrder = minSpecialBrickNumEveryGroup >= 0 && minSpecialBrickNumEveryGroup <= maxSpecialBrickNumEveryGroup;
  return inOrder ? "" : "it can't have so few special bricks";
}

}  // namespace tumbro
