/*
 * Passes slides and row checks on to the rules and adds what belongs round them: news, the
 * tutorial, the settings of an activity and the danger zone. The methods share their state through
 * `GameData` and choose their way by whether an activity or a challenge is on.
 */
#include "engine/turn/GameLogic.h"

#include <set>
#include <string>

#include "engine/GameNews.h"
#include "engine/rules/Moves.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/OnEventHandler.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

bool GameLogic::ObjectDragged(int32_t brickId, int columns) {
  GameData& game = The<GameData>();
  // A slide that the rules refuse ends here, before anyone is told of it.
  if (!rules::ObjectDragged(game.board, brickId, columns)) return false;
  The<OnEventHandler>().AfterSlideBeforeAnimations();
  if (game.tutorialMode) The<LevelManager>().DestroyTutorialAnimation();
  The<GameNews>().brickSlid.Raise();
  return true;
}

int GameLogic::RowsToKeep() const {
  const GameData& game = The<GameData>();
  if (!game.board.IsActivity()) return rules::RowsToKeep(game.board);
  const auto& level = game.activity.currentActivityLevelConfig;
  if (!level) return 0;
  // The starting rows set the number until `CheckNthRow` finds them laid, then the level's minimum
  // takes over.
  return level->isSettingUpStartRow ? level->rowNumAtStart : level->rowNumMin;
}

void GameLogic::CheckNthRow(int row) {
  GameData& game = The<GameData>();
  rules::CheckNthRow(game.board, row);
  auto& level = game.activity.currentActivityLevelConfig;
  if (!game.board.IsActivity() || !level || !level->isSettingUpStartRow) return;
  // Rows count from 0, so with `rowNumAtStart` at 4 it is row 3 that completes them.
  bool startRowsStand = level->rowNumAtStart == row + 1 && !game.board.allowCreateRow;
  if (startRowsStand) level->isSettingUpStartRow = false;
}

void GameLogic::ManageDangerZone() {
  GameData& game = The<GameData>();
  if (game.gameChallengeMode) return ClearTopRow();
  auto change = rules::ManageDangerZone(game.board);
  if (!change) return;
  // Stored before the news, so that listeners find the new list.
  game.now.dangerZoneList = change->dangerZoneList;
  The<GameNews>().dangerChanged.Raise(change->shortWarnings);
}

// A challenge has no alarm.
void GameLogic::ClearTopRow() {
  Board& board = The<GameData>().board;
  int top = board.boardMatrix.Rows() - 1;
  // A brick fills several cells with its id, and the set keeps it once. Cells 0 7 7 7 0 12 leave 7
  // and 12, as 0 marks an empty cell.
  std::set<int32_t> bricks(board.boardMatrix[top], board.boardMatrix[top] + BoardMatrix::columns);
  bricks.erase(0);
  if (bricks.empty()) return;
  LogInfo("Found " + std::to_string(bricks.size()) + " blocks to clear on the top");
  for (int32_t id : bricks) {
    if (Node* brick = The<GameEngine>().FindBrick(id)) brick->world.Destroy(*brick);
    LoseBrick(id);
  }
}

bool GameLogic::CanReviveInThisGame() const {
  return rules::CanReviveInThisGame(The<GameData>().board);
}

}  // namespace tumbro
