/*
 * Runs the pause dialog: it keeps the board locked and the monster asleep while open, and leads to
 * restart, exit, tutorial, loading and support. What would cost the player something goes through
 * AskFirst, which shows a question and calls one of the Confirmed methods on yes. Those settle the
 * game through GiveUpGame where it ends, then call LeaveGame and take the menu down. Ending a
 * challenge is different: the scene stays, and LevelEnd shows its modal after a short pause. A
 * confirmed step first tests isHiding, so a second yes has no effect.
 */
#include "hud/flow/PauseMenu.h"

#include "analytics/DORevora.h"
#include "engine/GameNews.h"
#include "engine/outside/PuzzleActivityMainGame.h"
#include "engine/scene/MonsterMood.h"
#include "engine/state/GameData.h"
#include "engine/state/GameStake.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/Main.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/BoardAlarm.h"
#include "hud/flow/LeaveGame.h"
#include "hud/flow/LevelEnd.h"
#include "persistence/IOManager.h"
#include "platform/application/Device.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr float aside = 1152, slideSeconds = .25f;

// A picture's level costs more than experience, which it never brings.
std::string AskToEnd(const char* question) {
  return Texts::Get(question) + "\n\n" +
         Texts::Get(The<GameStake>().LevelRuns() ? "txt_EnergyInfo" : "txt_GameEndsHere");
}

}  // namespace

Type PauseMenu::Describe() {
  using M = PauseMenu;
  return Described<M>(
      "PauseMenu",
      {Field("txtRestartButton", &M::txtRestartButton), Field("txtHighScore", &M::txtHighScore),
       Field("txtApplicationVersion", &M::txtApplicationVersion), Field("best", &M::best),
       Field("notInActivity", &M::notInActivity)},
      {Operation("btnRestartClicked", &M::btnRestartClicked), Operation("btnExitClicked", &M::btnExitClicked),
       Operation("PlayTutorial", &M::PlayTutorial), Operation("SupportClicked", &M::SupportClicked),
       Operation("SaveGameClicked", &M::SaveGameClicked), Operation("LoadGameClicked", &M::LoadGameClicked)},
      TypeOf<Dialog>());
}

void PauseMenu::OnDialogEnabled() {
  const GameData& game = The<GameData>();
  auto tellBest = [this] {
    int32_t score = The<ScoreManager>().GetBestSoFar();
    txtHighScore->SetText(Texts::Format("txt_BestScoreIs", score));
    // Hidden while the best is still 0, and in activity levels. As this runs again and again, the
    // line can appear while the menu is open.
    best->SetActive(score > 0 && !The<GameData>().board.IsActivity());
  };
  tellBest();
  Every(.1, tellBest);  // the last slide may still earn something
  // In a challenge this button ends the game instead of restarting it, as btnRestartClicked does.
  if (game.next.currentChallengeData) txtRestartButton->SetText(Texts::Get("btn_EndGame"));
  txtApplicationVersion->SetText(std::string("v. ") + Device::version);
  for (auto& part : notInActivity) part->SetActive(!game.board.IsActivity());
  The<BoardLock>().Hold(*this, BoardLock::Play);
  ShowMonster(MonsterMood::Asleep);
}

// Coming and going

void PauseMenu::MoveAnimationIn() {
  // The height comes from the template and is kept; just x moves, from 1152 to 0.
  // StartEndActionRun waits until the part has arrived.
  float y = animationPart->place.position.y;
  animationPart->place.position.x = aside;
  node->Get<FadeGroup>()->alpha = 0;
  The<Tweens>().FadeTo(*node, 1, slideSeconds);
  The<Tweens>().MoveTo(*animationPart, {0, y}, slideSeconds).Eased(ease::OutBack).OnComplete([this] {
    StartEndActionRun();
  });
}

void PauseMenu::MoveAnimationOut() {
  // The menu may be closed while it is still sliding in. Without this, two tweens would pull the
  // same part in opposite directions.
  The<Tweens>().Cancel(*animationPart);
  The<Tweens>().FadeTo(*node, 0, slideSeconds);
  float y = animationPart->place.position.y;
  // The dialog is cleaned up when the slide is over, or the player wouldn't see it leave.
  The<Tweens>().MoveTo(*animationPart, {aside, y}, slideSeconds).Eased(ease::InBack).OnComplete([this] {
    HideAndCleanUp();
  });
}

void PauseMenu::Hide() {
  // A repeated call, with the flag already set, leaves the monster's mood alone.
  if (!isClickedHide) ShowMonster(MonsterMood::Awake);
  Dialog::Hide();
}

// What can't be taken back is asked for first

// Under the question what still moves comes to rest, and counts. Asked twice, it may outlive the menu.
void PauseMenu::AskFirst(const std::string& title, const std::string& text, const std::string& yes,
                         void (PauseMenu::*confirmed)(), Loses loses) {
  // The question can outlast the menu, so both callbacks hold a Ref and test it before they touch
  // the menu.
  Ref<PauseMenu> menu(*this);
  auto action = [menu, confirmed] {
    if (menu) (menu.Get()->*confirmed)();
  };
  Dialog* question = Ask(title, text, yes, action, loses);
  // If no question could be shown, the menu goes on holding the board as before.
  if (!question) return;
  // Lets the running slide come to its end, so that the score the player decides about is the
  // final one. The lock is taken again when the question closes, unless the menu is leaving as
  // well.
  The<BoardLock>().Release(*this, BoardLock::Play);
  question->AddOnHideCompleteAction([menu] {
    if (menu && !menu->IsHiding()) The<BoardLock>().Hold(*menu, BoardLock::Play);
  });
}

// The score of a challenge counts, however it ends.
void PauseMenu::btnRestartClicked() {
  if (const auto& challenge = The<GameData>().next.currentChallengeData) {
    std::string end = Texts::Get("btn_EndGame");
    // A challenge that is yet to be created from this game gets another question than one being
    // answered.
    const char* sure = challenge->createChallengeOnGameEnd ? "txt_EndGameSure" : "txt_EndChallengeSure";
    return AskFirst(end, Texts::Get(sure), end, &PauseMenu::GameEndChallenge_Confirmed);
  }
  std::string restart = Texts::Get("btn_PauseRestart");
  AskFirst(restart, AskToEnd("txt_PauseRestartSure"), restart, &PauseMenu::GameRestart_Confirmed);
}

void PauseMenu::btnExitClicked() {
  const auto& challenge = The<GameData>().next.currentChallengeData;
  // True for a challenge that already exists and is being answered. Without a challenge it is
  // false, and the ordinary words for leaving a game are used.
  bool isSent = challenge && !challenge->createChallengeOnGameEnd;
  std::string exit = Texts::Get(isSent ? "btn_ExitGame" : "btn_PauseExit");
  std::string sure = isSent ? Texts::Get("txt_ExitChallengeSure") : AskToEnd("txt_PauseExitSure");
  AskFirst(exit, sure, exit, &PauseMenu::ExitToMenuSingle_Confirmed);
}

// A game that isn't kept ends with it.
void PauseMenu::PlayTutorial() {
  bool kept = The<GameData>().IsKept();
  AskFirst(Texts::Get("btn_HowToPlay"), Texts::Get(kept ? "txt_PlayTutorialAgain" : "txt_EndGameSure"),
           Texts::Get("txt_PlayTutorialAgain_ActionStart"), &PauseMenu::GamePlayTutorial_Confirmed,
           kept ? Loses::Nothing : Loses::Something);
}

void PauseMenu::GameRestart_Confirmed() {
  if (isHiding) return;
  // GiveUpGame reads the score from the board, so it must run before LeaveGame resets the scene.
  GiveUpGame(GameEnd::Reason::Restart);
  LeaveGame(SceneCommandEnum::LoadGameSingle);
  HideAndCleanUp();
}

void PauseMenu::GameEndChallenge_Confirmed() {
  constexpr double pause = .5;
  auto* main = SingletonManager::Get<Main>();
  // Main is needed for the delay below. Testing it up front keeps the game from being half ended,
  // with the play lock gone and no results to come.
  if (isHiding || !main) return;
  if (auto* alarm = SingletonManager::Get<BoardAlarm>()) alarm->DisableBoardAlarm(false);
  The<DORevora>().LogGameEnd(DORevora::GameEndReason::EXIT, The<GameData>().board.currentScore);
  Hide();
  The<BoardLock>().End();
  The<GameData>().board.levelOver = LevelOver::ByTime;  // as if time were up: whoever is cut short now is paid
  // The modal waits half a second, twice the .25 s the menu needs to slide out.
  main->After(pause, [] { The<LevelEnd>().ShowGameOverModal(); });
}

void PauseMenu::GamePlayTutorial_Confirmed() {
  auto* main = SingletonManager::Get<Main>();
  // Refused while something on the board still moves, since the game may have to be saved in a
  // settled state.
  if (isHiding || !main || The<AnimTimingManager>().AnimationInProgress()) return;
  if (!The<GameData>().IsKept()) {
    GiveUpGame(GameEnd::Reason::Exit);
  } else if (main->gameIdle) {
    The<IOManager>().SaveGameProgress();  // it goes on after the tutorial
  }
  LeaveGame(SceneCommandEnum::LoadGameSingle);
  // Set after LeaveGame, so that its reset of the scene is already done.
  The<GameData>().tutorialMode = true;
  HideAndCleanUp();
}

void PauseMenu::ExitToMenuSingle_Confirmed() {
  if (isHiding) return;
  GiveUpGame(GameEnd::Reason::Exit);
  // Read after GiveUpGame and before LeaveGame: the last turn has been counted by then, and the
  // activity's state hasn't yet been reset.
  const GameData& game = The<GameData>();
  if (game.board.IsActivity() && !game.activity.activityMainGameSuccess) {  // the last slide may have won it
    The<DORevora>().LogActivityLevelEnd(0, The<PuzzleActivityMainGame>().GetRemainingStepNum());
  }
  LeaveGame(SceneCommandEnum::LoadHomeScene);
  HideAndCleanUp();
}

void PauseMenu::SaveGameClicked() {
  The<IOManager>().SaveGameProgress();
}

// The loader takes up whatever is saved.
void PauseMenu::LoadGameClicked() {
  // Without a saved game the click does nothing, and the running game stays as it is.
  if (isHiding || !The<IOManager>().isThereGameInProgressFile()) return;
  LeaveGame(SceneCommandEnum::None);
  HideAndCleanUp();
}

void PauseMenu::SupportClicked() {
  WriteToSupport("My FeedBack About Tumbro");
}

}  // namespace tumbro
