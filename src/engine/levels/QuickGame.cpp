/*
 * Runs a whole turn at once by repeating Step until nothing changes. Each step does the first
 * thing that applies: let bricks fall, clear rows, lay starting rows, or push the previewed row
 * in. Start and Move both end in Settle, which alone checks whether the level is over, so that is
 * judged on a board at rest.
 */
#include "engine/levels/QuickGame.h"

#include <utility>

#include "engine/levels/ActivityTargets.h"
#include "engine/rules/Moves.h"

namespace tumbro {

QuickGame::QuickGame(const Levels& levels, uint64_t seed) : random(seed), levelFlow(levels, random) {
  Start();
}

QuickGame::QuickGame(const Levels& levels, const LevelConfig& activity, SpecialBrickConfig& special, uint64_t seed)
    : random(seed), levelFlow(levels, random), activity_(activity), special_(&special) {
  Start();
}

void QuickGame::Start() {
  board.Reset(activity_ ? GameModeEnum::Activity : GameModeEnum::Normal, activity_ && activity_->enableOverflow);
  if (activity_) activity_->Init();
  levelDiff.ResetProgressInMemory();
  levelFlow.LoadLevelData(board, levelFlow.GetLevelItemToLoad(1, false), LevelFlow::StartingRows::Lay);
  moves = 0;
  rowsCleared = 0;
  bricksCleared = 0;
  bonusBricksCleared = 0;
  // Must come before Settle, which may push the previewed row at once.
  Preview();
  Settle();
}

bool QuickGame::Move(int32_t brickId, int columns) {
  if (!rules::ObjectDragged(board, brickId, columns)) return false;
  moves++;
  cleared.clear();
  Settle();
  return true;
}

bool QuickGame::Step() {
  if (rules::FallFreeBricks(board, falls_)) return true;
  if (rules::DestroyBricks(board, step_, levelFlow)) {
    for (const BoardEvent& event : step_.events) {
      if (targetCleared) {
        // Targets are worked out while the removed bricks still have their records;
        // ForgetRemovedBricks comes after the loop for that reason, and for the lookup below.
        for (const Brick& target : TargetsClearedBy(event, board)) targetCleared(target);
      }
      if (event.kind == BoardEvent::Kind::GemEarned) bonusBricksCleared++;
      if (event.kind != BoardEvent::Kind::BrickRemoved) continue;
      bricksCleared++;
      if (const BrickFeature* brick = board.brickFeatures.Find(event.brickId)) cleared.push_back(*brick);
    }
    rules::ForgetRemovedBricks(board, step_);
    rowsCleared += step_.rowsCleared;
    return true;
  }
  if (levelFlow.LayStartingRows(board)) return true;
  if (!board.allowCreateRow) {
    // Asked only on a board with nothing left to fall, clear or lay, as the steps above return
    // first.
    rules::CheckNthRow(board, RowsToKeep() - 1);
    if (activity_ && !board.allowCreateRow) activity_->isSettingUpStartRow = false;
  }
  // Takes the permission back as it is used, so each one pushes a single row.
  if (!std::exchange(board.allowCreateRow, false)) return false;
  PushRow();
  return true;
}

void QuickGame::Settle() {
  while (Step()) continue;
  levelFlow.levelUps.clear();
  levelFlow.startingRows.Clear();
  rules::CheckLevelOver(board);
}

void QuickGame::PushRow() {
  // The row being pushed leaves the queue first, so that Preview asks for the one after it.
  levelDiff.DequeueRow();
  rules::CreateRowWithNextRow(board, nextBrickList, presents_, random, push_);
  Preview();
}

void QuickGame::Preview() {
  const ColorProbabilityTable& colours = levelFlow.CurrentLevelColorProbabilityTable();
  const RowDescription& row = activity_ ? levelDiff.GetNextActivityRow(board, *activity_, *special_, random)
                                        : levelDiff.GetNextRow(board, random);
  rules::CreateNextVirtualRow(board, row, colours, random, nextBrickList);
}

int QuickGame::RowsToKeep() const {
  if (!activity_) return rules::RowsToKeep(board);
  return activity_->isSettingUpStartRow ? activity_->rowNumAtStart : activity_->rowNumMin;
}

}  // namespace tumbro
