/*
 * Drives the panels before and after a game, both of which drop in from above and rise out again.
 * LevelStartModal shows the score to beat and hands BeginGame to its closing, while GameOverModal
 * is opened by the static Open, which clears other dialogs, pays and then fills in the score. Both
 * read the challenge from GameData, and with one the plain score lines give way to the
 * ChallengePlayers cards. Replay decides from the same challenge which scene comes next.
 */
#include "hud/flow/GameModals.h"

#include <algorithm>

#include "engine/GameNews.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "hud/flow/BeginGame.h"
#include "hud/flow/LeaveGame.h"
#include "hud/results/PanelGameOver.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

constexpr Vec2 above{0, 1296};

std::string BestOf(int32_t score) {
  return Texts::Format("txt_BestScoreIs", score);
}

}  // namespace

void ModalFromAbove::MoveAnimationIn() {
  Vec2 home{0, animationPart->place.position.y};
  // Set before the tween, so that the part starts 1296 above its home: with y at 100 it runs from
  // 1396 to 100, and x ends at 0.
  animationPart->place.position = home + above;
  Fade(1, .2f);
  The<Tweens>().MoveTo(*animationPart, home, .5f).Eased(ease::OutBack).OnComplete([this] { StartEndActionRun(); });
}

void ModalFromAbove::MoveAnimationOut() {
  // A part still coming in would otherwise be pulled both ways; MoveBy then goes on from wherever
  // it stands.
  The<Tweens>().Cancel(*animationPart);
  Fade(0, .3f);
  The<Tweens>().MoveBy(*animationPart, above, .3f).Eased(ease::InBack).OnComplete([this] { HideAndCleanUp(); });
}

// Before a game

Type LevelStartModal::Describe() {
  using M = LevelStartModal;
  return Described<M>("LevelStartModal",
                      {Field("txtGameStartScoreTitle", &M::txtGameStartScoreTitle),
                       Field("pnlGameStartHeaderChallenge", &M::pnlGameStartHeaderChallenge),
                       Field("txtGameBoosters", &M::txtGameBoosters)},
                      {}, TypeOf<Dialog>());
}

void LevelStartModal::OnDialogEnabled() {
  const GameData& game = The<GameData>();
  int32_t best = The<ScoreManager>().GetBestSoFar();
  bool toBeat = best > 0 && !game.tutorialMode && !game.next.currentChallengeData;
  txtGameStartScoreTitle->SetText(toBeat ? BestOf(best) : Texts::Get("txt_GameStartFallBack"));
  // There is no score of one's own yet, so the player's card shows a question mark.
  pnlGameStartHeaderChallenge->Show({});
  txtGameBoosters->SetActive(!game.tutorialMode);
  The<BoardLock>().Hold(*this, BoardLock::Play);
  if (The<BoardLock>().GameStands()) return;  // it has begun long ago
  AddOnHideCompleteAction(BeginGame);
}

// After it

Type GameOverModal::Describe() {
  using M = GameOverModal;
  return Described<M>(
      "GameOverModal",
      {Field("txtFinalScore", &M::txtFinalScore), Field("txtGameOverMessage", &M::txtGameOverMessage),
       Field("txtGameOverHighScore", &M::txtGameOverHighScore), Field("txtReplayGameOver", &M::txtReplayGameOver),
       Field("pnlGameOverChallenge", &M::pnlGameOverChallenge)},
      {Operation("Replay", &M::Replay), Operation("Back", &M::Back)}, TypeOf<Dialog>());
}

void GameOverModal::Open(int32_t highScore, const std::string& message) {
  UILoader::Instance().RemoveAllDialogs();
  // Stands before the push, so it runs even when no modal comes back.
  PanelGameOver::PayUnseen();
  auto* modal = UILoader::Instance().PushDialog<GameOverModal>("hud/CanvasGameOver"_template);
  if (modal) modal->Fill(highScore, message);
}

void GameOverModal::Fill(int32_t highScore, const std::string& message) {
  const auto& challenge = The<GameData>().next.currentChallengeData;
  int32_t score = The<GameData>().board.currentScore;
  txtFinalScore->SetText(ShownNumber(score));
  txtGameOverMessage->SetText(message);
  // highScore may be lower than what this game has reached: 500 against 300 shows 500.
  int32_t best = std::max(score, highScore);
  txtGameOverHighScore->SetText(BestOf(best));
  txtGameOverHighScore->node->SetActive(!challenge && best > 0);
  txtFinalScore->node->SetActive(!challenge);
  pnlGameOverChallenge->Show(score);
  if (!challenge) return;
  std::string again = challenge->WaitsForOpponent()
                          ? Texts::Get("btn_NewAutoMatch")
                          : Texts::Format("btn_Rematch", UtilityTumbro::GetFirstName(challenge->opponentName));
  txtReplayGameOver->SetText(again);
}

void GameOverModal::Replay() {
  auto& next = The<GameData>().next;
  auto& challenge = next.currentChallengeData;
  // Puts time back to its normal pace before leaving, whatever it was.
  node->world.clock.scale = 1;
  if (!challenge) return LeaveGame(SceneCommandEnum::LoadGameSingle, CommandReferrer::RestartSinglePlayer);
  if (challenge->WaitsForOpponent()) {
    challenge.reset();
    LeaveGame(SceneCommandEnum::LoadChallengeHome);
    // Written after LeaveGame and relies on it having put a command there; set earlier, it would
    // be lost with the command that is replaced.
    next.currentSceneCommand->challengeCommand = ChallengeCommand::LoadNewAutoMatch;
  } else {
    // A negative score stands for none, so the old one is not shown as the one to beat in the
    // rematch.
    challenge->scoreToBeat = -1;
    LeaveGame(SceneCommandEnum::LoadGameChallenge);
  }
}

void GameOverModal::Back() {
  The<GUIEventListener>().GoHome();
}

}  // namespace tumbro
