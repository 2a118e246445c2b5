/*
 * Does nothing unless the board lock says that the game stands; otherwise starts the timed clock,
 * tells the listeners and, in a tutorial, starts its animation.
 */
#include "hud/flow/BeginGame.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/LevelManager.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

void BeginGame() {
  if (!The<BoardLock>().GameStands()) return;
  const GameData& game = The<GameData>();
  auto* clock = SingletonManager::Get<GameEngineTimeBased>();
  if (clock && game.board.gameMode == GameModeEnum::TimeBased) clock->StartTimer();
  The<GameNews>().gameBegun.Raise(game.board.gameMode, game.next.currentChallengeData.has_value());
  if (game.tutorialMode) {
    The<LevelManager>().StartTutorialAnimation();
    // Comes last, since a timed tutorial has had its clock started above.
    if (clock) clock->PauseTimer();
  }
}

}  // namespace tumbro
