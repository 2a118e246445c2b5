#include "hud/flow/PauseMenu.h"

#include "analytics/DORevora.h"
#include "engine/play/AnimManager.h"
#include "engine/play/FingerManager.h"
#include "engine/play/GameData.h"
#include "engine/play/GameEngineTimeBased.h"
#include "engine/play/GameNews.h"
#include "engine/play/Main.h"
#include "engine/play/PuzzleActivityMainGame.h"
#include "engine/play/ScoreManager.h"
#include "hud/flow/LeaveGame.h"
#include "hud/flow/MonsterMood.h"
#include "persistence/IOManager.h"
#include "persistence/servers/DeviceIDManager.h"
#include "platform/application/Browser.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Services.h"
#include "platform/sound/Sounds.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/UtilityTumbro.h"
#include "toolkit/services/WebPages.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float aside = 1152, slideSeconds = .25f;

void SavePlayer() {
  The<IOManager>().SaveUserPref(The<GameData>().CurrentUserPref(), false);
}

void TellEnd(GameEnd::Reason reason) {
  const Board& board = The<GameData>().board;
  The<GameNews>().gameEnded.Raise({reason, board.gameMode, board.currentScore});
}

}  // namespace

Type PauseMenu::Describe() {
  using M = PauseMenu;
  return Described<M>(
      "PauseMenu",
      {Field("pnlAreYouSureOverlay", &M::pnlAreYouSureOverlay), Field("txtAreYouSureTitle", &M::txtAreYouSureTitle),
       Field("txtAreYouSureText", &M::txtAreYouSureText), Field("btnConfirmButton", &M::btnConfirmButton),
       Field("txtConfirmButton", &M::txtConfirmButton), Field("btnMusicOnOff", &M::btnMusicOnOff),
       Field("btnSoundFxOnOff", &M::btnSoundFxOnOff), Field("txtHighScore", &M::txtHighScore),
       Field("txtApplicationVersion", &M::txtApplicationVersion), Field("notInActivity", &M::notInActivity)},
      {Operation("btnRestartClicked", &M::btnRestartClicked), Operation("btnExitClicked", &M::btnExitClicked),
       Operation("PlayTutorial", &M::PlayTutorial), Operation("TurnMusic_Clicked", &M::TurnMusic_Clicked),
       Operation("TurnSound_Clicked", &M::TurnSound_Clicked), Operation("SupportClicked", &M::SupportClicked),
       Operation("HideConfirmation", &M::HideConfirmation)},
      TypeOf<Dialog>());
}

void PauseMenu::OnDialogEnabled() {
  const GameData& game = The<GameData>();
  const UserPref& player = game.CurrentUserPref();
  bool classic = game.board.gameMode == GameModeEnum::Normal;
  int32_t best = classic ? The<ScoreManager>().GetHighScoreOfTheme() : player.userTimedHighScore;
  txtHighScore->SetText(Texts::Get("txt_BestScore") + " " + FormatNumber(best, "N0"));
  txtApplicationVersion->SetText(std::string("v. ") + Device::version);
  btnMusicOnOff->on = player.musicOn;
  btnSoundFxOnOff->on = player.soundFXOn;
  for (auto& part : notInActivity) part->SetActive(!game.board.IsActivity());
  pnlAreYouSureOverlay->SetActive(false);
  BlockBoard();
  HoldGame();
  ShowMonster(MonsterMood::Asleep);
}

// The game

void PauseMenu::HoldGame() {
  GameData& game = The<GameData>();
  if (!game.gameCanRun) return;
  holdsGame_ = true;
  game.gameCanRun = false;
  The<FingerManager>().allowTap = false;
}

void PauseMenu::ReleaseGame() {
  GameData& game = The<GameData>();
  if (std::exchange(holdsGame_, false) && game.gameStands) game.gameCanRun = true;
}

// Coming and going

void PauseMenu::MoveAnimationIn() {
  float y = animationPart->place.position.y;
  animationPart->place.position.x = aside;
  node->Get<FadeGroup>()->alpha = 0;
  The<Tweens>().FadeTo(*node, 1, slideSeconds);
  The<Tweens>().MoveTo(*animationPart, {0, y}, slideSeconds).Eased(ease::OutBack).OnComplete([this] {
    auto* clock = SingletonManager::Get<GameEngineTimeBased>();
    holdsTimer_ = clock && clock->Runs();
    if (holdsTimer_) clock->PauseTimer();
    StartEndActionRun();
  });
}

void PauseMenu::MoveAnimationOut() {
  The<Tweens>().Cancel(*animationPart);
  The<Tweens>().FadeTo(*node, 0, slideSeconds);
  float y = animationPart->place.position.y;
  The<Tweens>().MoveTo(*animationPart, {aside, y}, slideSeconds).Eased(ease::InBack).OnComplete([this] {
    HideAndCleanUp();
  });
}

void PauseMenu::Hide() {
  if (pnlAreYouSureOverlay->Active()) return HideConfirmation();
  if (!isClickedHide) ShowMonster(MonsterMood::Awake);
  Dialog::Hide();
}

void PauseMenu::HideAndCleanUp() {
  ReleaseGame();
  auto* clock = SingletonManager::Get<GameEngineTimeBased>();
  if (std::exchange(holdsTimer_, false) && clock) clock->ResumeTimer();
  Dialog::HideAndCleanUp();
}

void PauseMenu::Destroyed() {
  ReleaseGame();
  Dialog::Destroyed();
}

// What can't be taken back is asked for first

void PauseMenu::ShowConfirmation(const std::string& title, const std::string& message, const std::string& actionText,
                                 std::function<void()> action) {
  txtAreYouSureTitle->SetText(title);
  txtAreYouSureText->SetText(message);
  txtConfirmButton->SetText(actionText);
  btnConfirmButton->onClick = {std::move(action)};
  pnlAreYouSureOverlay->SetActive(true);
}

void PauseMenu::HideConfirmation() {
  pnlAreYouSureOverlay->SetActive(false);
  if (!isHiding) HoldGame();
}

void PauseMenu::btnRestartClicked() {
  std::string restart = Texts::Get("btn_PauseRestart");
  ShowConfirmation(restart, Texts::Get("txt_PauseRestartSure"), restart, [this] { GameRestart_Confirmed(); });
}

void PauseMenu::btnExitClicked() {
  std::string exit = Texts::Get("btn_PauseExit");
  ShowConfirmation(exit, Texts::Get("txt_PauseExitSure"), exit, [this] { ExitToMenuSingle_Confirmed(); });
}

void PauseMenu::PlayTutorial() {
  ShowConfirmation(Texts::Get("btn_HowToPlay"), Texts::Get("txt_PlayTutorialAgain"),
                   Texts::Get("txt_PlayTutorialAgain_ActionStart"), [this] { GamePlayTutorial_Confirmed(); });
  ReleaseGame();  // what still moves comes to rest: the tutorial needs an idle board
}

void PauseMenu::GameRestart_Confirmed() {
  if (isHiding) return;
  TellEnd(GameEnd::Reason::Restart);
  LeaveGame(SceneCommandEnum::LoadGameSingle);
  The<IOManager>().ResetGameInProgress();
  HideAndCleanUp();
}

void PauseMenu::GamePlayTutorial_Confirmed() {
  auto* main = SingletonManager::Get<Main>();
  if (isHiding || !main || The<AnimTimingManager>().AnimationInProgress()) return HideConfirmation();
  if (main->gameIdle) The<IOManager>().SaveGameProgress();  // it goes on after the tutorial
  LeaveGame(SceneCommandEnum::LoadGameSingle);
  The<GameData>().tutorialMode = true;
  HideAndCleanUp();
}

void PauseMenu::ExitToMenuSingle_Confirmed() {
  if (isHiding) return;
  GameData& game = The<GameData>();
  TellEnd(GameEnd::Reason::Exit);
  if (game.board.IsActivity()) {
    The<DORevora>().LogActivityLevelEnd(0, The<PuzzleActivityMainGame>().GetRemainingStepNum());
  }
  LeaveGame(SceneCommandEnum::LoadHomeScene);
  The<IOManager>().ResetGameInProgress();
  HideAndCleanUp();
}

// Switches

void PauseMenu::TurnMusic_Clicked() {
  UserPref& player = The<GameData>().CurrentUserPref();
  player.musicOn = btnMusicOnOff->on;
  SavePlayer();
  The<Sounds>().MuteMusic(!player.musicOn);
}

void PauseMenu::TurnSound_Clicked() {
  UserPref& player = The<GameData>().CurrentUserPref();
  player.soundFXOn = btnSoundFxOnOff->on;
  SavePlayer();
  The<Sounds>().MuteEffects(!player.soundFXOn);
  if (player.soundFXOn) The<SoundTrigger>().PlayButtonClick();
}

void PauseMenu::SupportClicked() {
  std::string body = std::string("\n\n ---------------------\n v. ") + Device::version +
                     " Game ID: " + DeviceIDManager::GetDeviceID();
  The<Browser>().Open(std::string("mailto:") + Constants::SupportEmailTrelm + "?subject=" +
                      UtilityTumbro::MyEscapeURL("My FeedBack About Tumbro") +
                      "&body=" + UtilityTumbro::MyEscapeURL(body));
}

}  // namespace tumbro
