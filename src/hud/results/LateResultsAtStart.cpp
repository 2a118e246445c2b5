/*
 * Pays for an ended game outside its results screen. The ended game's mode, level, score and shamo
 * take the place of the current board, the score is saved, PanelGameOver::PayUnseen() pays the
 * rest, and the current game is put back.
 */
#include "hud/results/LateResultsAtStart.h"

#include <utility>

#include "engine/state/EndedGame.h"
#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "hud/results/PanelGameOver.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// The results delete the file of an older game, which may hold the village's latest amounts.
void TakeShamoFromFile() {
  const GameInProgress* saved = The<IOManager>().SavedGame();
  if (!saved) return;
  The<GameData>().shamoCacheAmount = saved->shamoCacheAmount;
  The<ShamoManager>().LoadShamoDuringGameAndSpent();
}

}  // namespace

void LateResultsAtStart::Pay(const EndedGame& end) {
  AllOrNothing whole;
  GameData& game = The<GameData>();
  // The board is copied, but `now` is swapped for an empty one, so that nothing collected in the
  // current game is counted for the ended one.
  Board board = game.board;
  ThisGame now = std::exchange(game.now, {});
  game.board.gameMode = end.mode;
  game.board.currentLevel = end.level;
  game.board.currentScore = end.score;
  game.board.levelOver = LevelOver::ByTime;
  game.now.shamoCollectedDuringGame = end.shamo;

  TakeShamoFromFile();
  The<ScoreManager>().SaveScoreOnLevelEnd();
  PanelGameOver::PayUnseen();

  game.board = std::move(board);
  game.now = std::move(now);
}

}  // namespace tumbro
