/*
 * Settles a running game and hands over to the loader scene, which finds the command for what
 * comes next in GameData.
 */
#include "hud/flow/LeaveGame.h"

#include "engine/state/GameData.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/Main.h"
#include "engine/turn/ScoreManager.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

void LeaveGame(SceneCommandEnum next, CommandReferrer from) {
  GameData& game = The<GameData>();
  The<LevelManager>().ResetScene();
  game.next.currentSceneCommand = SceneCommand{.command = next, .commandReferrer = from};
  The<Scenes>().Load("LevelLoader");
}

void GiveUpGame(GameEnd::Reason reason) {
  const Board& board = The<GameData>().board;
  AllOrNothing whole;
  if (auto* main = SingletonManager::Get<Main>()) main->FinishTurn();  // the last slide counts as a whole
  // FinishTurn has to come first: board is a reference, so the score saved here and raised below
  // includes what the last slide earned.
  The<ScoreManager>().SaveScoreOnLevelEnd();
  The<GameNews>().gameEnded.Raise({reason, board.gameMode, board.currentScore});
  The<IOManager>().ResetGameInProgress();
}

}  // namespace tumbro
