/*
 * Holds the current level and what follows from it: colours, brick set and the score where it
 * began. LoadLevelData must run first, since the pointer to the current level is null until then.
 * CheckLevelUp moves on when the score reaches the target but just marks the new starting rows as
 * due; LayStartingRows puts them down in a later call.
 */
#include "engine/levels/LevelFlow.h"

#include <algorithm>
#include <string>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {

const LevelItem& LevelFlow::GetLevelItemToLoad(int levelNo, bool tutorial) const {
  const std::vector<LevelItem>& levels = levelItems_.levelListItem;
  if (tutorial) {
    auto found = std::find_if(levels.begin(), levels.end(), [](const LevelItem& level) { return level.IsTutorial(); });
    return found == levels.end() ? levels.back() : *found;
  }
  const LevelItem* level = levelItems_.FindLevel(levelNo);
  return level ? *level : levels.back();
}

void LevelFlow::LoadLevelData(Board& board, const LevelItem& level, StartingRows rows) {
  // Keeps the address, so the level must live on in the table and can't be a temporary.
  currentLevelItem_ = &level;
  previousLevelUpScore_ = ScoreBefore(level.levelNo);
  board.currentLevel = level.levelNo;

  if (!level.colorList.empty()) colours_.clear();
  // Weights become copies: 2 and 1 give the first colour twice and the second once, so an even
  // draw from the list follows the weights. A level without colours keeps those of the level
  // before.
  for (const ColorItem& colour : level.colorList) colours_.insert(colours_.end(), colour.probability, colour.colorId);
  if (colours_.empty()) {
    for (int colour = 0; colour < int(Constants::colorList.size()); colour++) colours_.push_back(colour);
  }

  // Draws from colours_, so it must come after they are filled.
  GatherBrickSet(level);

  startingRowsDue_ = rows == StartingRows::Lay;
  LayStartingRows(board);
}

bool LevelFlow::LayStartingRows(Board& board) {
  // The flag is cleared before any row is laid, so a second call does nothing.
  if (!std::exchange(startingRowsDue_, false)) return false;
  const std::vector<BrickLine>& lines = currentLevelItem_->brickSetup;
  // The top line comes first in the table: of three lines the first goes to row 2 and the last to
  // row 0.
  int row = int(lines.size());
  for (const BrickLine& line : lines) {
    rules::CreateRow(board, line.indexValues, --row, colours_, random_, startingRows);
  }
  return !lines.empty();
}

void LevelFlow::GatherBrickSet(const LevelItem& level) {
  if (!level.brickList.empty()) brickSet_.clear();
  for (const BrickTemplate& each : level.brickList) {
    Brick brick = each;
    // One draw colours all copies of this template until the brick set is gathered again.
    if (!brick.IsGap()) brick.colorId = colours_[random_.Below(int(colours_.size()))];
    brickSet_.insert(brickSet_.end(), each.probability, brick);
  }
}

void LevelFlow::LoadLevelTargetData(const LevelItem& level) {
  currentLevelTargetItemList.clear();
  // Of two targets with the same colour, the later one stays.
  for (const TargetItem& target : level.targetList) currentLevelTargetItemList[target.colorId] = target;
  targetMoves = level.targetMoveCount;
}

void LevelFlow::CheckLevelUp(Board& board) {
  int32_t target = currentLevelItem_->targetLevelUpScore;
  if (board.IsActivity() || board.currentScore < target) return;

  int32_t next = currentLevelItem_->levelNo + 1;
  LogInfo("LEVEL UP!! : " + std::to_string(next));
  const LevelItem* level = levelItems_.FindLevel(next);
  LoadLevelData(board, level ? *level : levelItems_.levelListItem.back(), StartingRows::LeaveOut);
  // Must follow LoadLevelData, which has just set the flag to false.
  startingRowsDue_ = true;
  // Past the last level its beginning moves up to its end, so the length is 0 and Progress gives
  // 1.
  if (!level) previousLevelUpScore_ = target;
  levelUps.push_back({board.currentLevel, level != nullptr});
}

float LevelFlow::Progress(int32_t score) const {
  int32_t length = currentLevelItem_->targetLevelUpScore - previousLevelUpScore_;
  return length <= 0 ? 1 : std::clamp(float(score - previousLevelUpScore_) / float(length), 0.f, 1.f);
}

// Where the nearest level below ends, should the one right below be missing.
int32_t LevelFlow::ScoreBefore(int32_t levelNo) const {
  int32_t score = 0;
  for (const LevelItem& level : levelItems_.levelListItem) {
    // With levels 1, 2 and 4, level 4 begins where 2 ends. The lowest level begins at 0.
    if (!level.IsTutorial() && level.levelNo < levelNo) score = std::max(score, level.targetLevelUpScore);
  }
  return score;
}

}  // namespace tumbro
