/*
 * Answers the game's calls for the screen at the start, in the tutorial and at the end of a game.
 * Only the start message is put together here, from the mode, the best score and the player's
 * count of games. Tutorial calls go on to the tutorial canvas, and those for crashed blocks and
 * game over to LevelEnd, so this class keeps no state.
 */
#include "hud/display/GameHud.h"

#include "engine/state/GameData.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/TutorialCanvas.h"
#include "hud/flow/LevelEnd.h"
#include "hud/flow/StartBanner.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

// At a few early games there are tips.
bool TipsAreDue(const UserPref& player) {
  int starts = player.count_TotalGameStart;
  return starts == 3 || starts == 6 || starts == 9;
}

}  // namespace

void GameHud::ShowLevelStartModal() {
  const GameData& game = The<GameData>();
  int32_t best = The<ScoreManager>().GetHighScoreOfMode();
  std::string first, second;
  // With a best score of 1200, a normal game gets the sentence first and the bare number second;
  // with none, the first line stays empty. A timed game needs its second line for its own text, so
  // there the number goes into the sentence. In the tutorial both stay empty.
  if (!game.tutorialMode && game.board.gameMode == GameModeEnum::Normal) {
    if (best > 0) first = Texts::Format("txt_BestScoreIs", "");  // the number stands below
    second = best > 0 ? ShownNumber(best) : Texts::Get("txt_GameStartFallBack");
  } else if (!game.tutorialMode && game.board.gameMode == GameModeEnum::TimeBased) {
    first = best > 0 ? Texts::Format("txt_BestScoreIs", best) : Texts::Get("txt_GameStartFallBack");
    second = Texts::Get("txt_GameStartTimed");
  }
  // Stands before the return for challenges, so games with a challenge show the tips too.
  if (!game.board.IsActivity() && TipsAreDue(Player())) The<LevelManager>().ShowTutorialThirdStep();
  if (game.next.currentChallengeData) {
    UILoader::Instance().PushDialog("hud/CanvasLevelStart"_template);
    return;
  }
  StartBanner::Show(first, second);
}

void GameHud::ShowTutorial1stStepModal() {
  if (auto* tutorial = TutorialCanvas::Open()) tutorial->ShowTutorial1stStepModal();
}

void GameHud::ShowTutorialEndWithCurtainAnimation() {
  // Takes a canvas only if there is one already; otherwise the animation is skipped and the error
  // logged.
  if (auto* tutorial = SingletonManager::Get<TutorialCanvas>()) return tutorial->ShowTutorialEndWithCurtainAnimation();
  LogError("there is a problem in tutorial system in CurtainAnimation");
}

void GameHud::FindAndAnimateCrashedBlocksForRevival() {
  The<LevelEnd>().FindAndAnimateCrashedBlocksForRevival();
}

void GameHud::FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) {
  The<LevelEnd>().FindAndAnimateCrashedBlocksOnGameOver(boardCleared);
}

void GameHud::ShowGameOverFull() {
  The<LevelEnd>().ShowGameOverFull();
}

}  // namespace tumbro
