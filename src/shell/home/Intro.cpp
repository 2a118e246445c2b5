#include "shell/home/Intro.h"

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/play/CanvasManager.h"
#include "engine/play/GUIManager.h"
#include "engine/play/GameData.h"
#include "persistence/FileNames.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "platform/application/Session.h"
#include "platform/files/Numbers.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BackButtonAction.h"

namespace tumbro {
namespace {

void Play(GameModeEnum mode) {
  GameData& game = The<GameData>();
  game.next.currentSceneCommand = {SceneCommandEnum::LoadGameSingle};
  game.board.gameMode = mode;
  game.next.currentChallengeData.reset();
  The<DORevora>().SetPlayButtonLocation(DORevora::PlayButtonLocation::HOME);
  The<Scenes>().Load("LevelLoader");
}

// A score beaten in a game that never came to its end.
void RestoreHighScore(const char* key, int32_t& highScore) {
  Preferences& preferences = The<Preferences>();
  int beaten = preferences.GetInt(key);
  if (beaten <= highScore) return;
  highScore = beaten;
  SavePlayer();
  preferences.Delete(key);
  preferences.Save();
}

void RestoreHighScores() {
  UserPref& player = Player();
  RestoreHighScore(Constants::PlayerPrefKey::TempHighScore_Winter, player.userHighScore_Winter);
  RestoreHighScore(Constants::PlayerPrefKey::TempHighScore_Classic, player.userHighScore);
}

}  // namespace

Type Intro::Describe() {
  return Described<Intro>("Intro", {Field("txtHighScore_default", &Intro::txtHighScore_default)},
                          {Operation("BtnPlay_Clicked", &Intro::BtnPlay_Clicked),
                           Operation("BtnPlayTimeBased_Clicked", &Intro::BtnPlayTimeBased_Clicked),
                           Operation("btnBuyGem_Clicked", &Intro::btnBuyGem_Clicked)});
}

void Intro::Started() {
  The<GameLog>().LogHomeScreenLoad();
  // The loader knows the way into an unfinished tutorial or game.
  bool learning = !The<TutorialManager>().DetermineNextScene(false).empty();
  if (learning || The<IOManager>().LoadGameInProgress()) return The<Scenes>().Load("LevelLoader");
  RestoreHighScores();
  BackButtonAction::SingleInstance().SetDefaultAction([] {
    Ask(Texts::Get("txt_QuitGameTitle"), Texts::Get("txt_QuitGame"), Texts::Get("btn_Quit"),
        [] { The<Session>().End(); });
  });
  The<GUIManager>().WriteBoostersGemsToGUI();
  std::string best = FormatNumber(Player().userHighScore, "N0");
  txtHighScore_default->SetText(Texts::Get("txt_BestScore") + ": " + best);
}

void Intro::BtnPlay_Clicked() {
  Play(GameModeEnum::Normal);
}

void Intro::BtnPlayTimeBased_Clicked() {
  Play(GameModeEnum::TimeBased);
}

void Intro::btnBuyGem_Clicked() {
  The<CanvasManager>().ShowBuyGemModal("Home");
}

}  // namespace tumbro
