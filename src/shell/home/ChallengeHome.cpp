/*
 * Runs the screen where a challenge is begun, and sends the player on by leaving a command in
 * GameData's next and loading LevelLoader. On start it takes the command that brought the player
 * here, and if no saved game is waiting it fills the screen and obeys that command as if its
 * button had been pressed. The buttons set up a match, open the friends' dialog, or lead to the
 * settings or back home.
 */
#include "shell/home/ChallengeHome.h"

#include <utility>

#include "engine/state/GameData.h"
#include "persistence/IOManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "shell/settings/SettingsScene.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

const ChallengeData anybody{.createChallengeOnGameEnd = true, .amIChallenger = true};

}  // namespace

Type ChallengeHome::Describe() {
  using C = ChallengeHome;
  return Described<C>("ChallengeHome", {Field("players", &C::players)},
                      {Operation("BtnNewAutoMatch_Clicked", &C::BtnNewAutoMatch_Clicked),
                       Operation("BtnFriends_Clicked", &C::BtnFriends_Clicked),
                       Operation("BtnSettings_Clicked", &C::BtnSettings_Clicked),
                       Operation("BackButton_Clicked", &C::BackButton_Clicked)});
}

void ChallengeHome::Started() {
  NextScene& next = The<GameData>().next;
  // Read and emptied in one step, so a command is obeyed once. With none left, a default
  // SceneCommand stands in.
  auto wish = std::exchange(next.currentSceneCommand, {}).value_or(SceneCommand{}).challengeCommand;
  if (The<IOManager>().LoadGameInProgress()) return The<Scenes>().Load("LevelLoader");  // that one goes on first
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [this] { BackButton_Clicked(); });
  // In place just while Show runs; the reset below leaves no challenge pending.
  next.currentChallengeData = anybody;
  players->Show({});
  next.currentChallengeData.reset();  // until it begins
  // Has to come after the reset: the button's method sets the challenge data again, and a later
  // reset would wipe it before the match loads.
  if (wish == ChallengeCommand::LoadNewAutoMatch) BtnNewAutoMatch_Clicked();
  if (wish == ChallengeCommand::LoadFriends) BtnFriends_Clicked();
}

void ChallengeHome::BtnNewAutoMatch_Clicked() {
  GameData& game = The<GameData>();
  game.board.gameMode = GameModeEnum::Normal;
  game.gameChallengeMode = false;
  game.next.currentChallengeData = anybody;
  game.next.currentSceneCommand = {SceneCommandEnum::LoadGameChallenge};
  The<Scenes>().Load("LevelLoader");
}

void ChallengeHome::BtnFriends_Clicked() {
  UILoader::Instance().PushDialog("shell/FriendsBoard"_template);
}

void ChallengeHome::BtnSettings_Clicked() {
  SettingsScene::Open("ChallengeHome");
}

void ChallengeHome::BackButton_Clicked() {
  The<GameData>().next.currentSceneCommand = {SceneCommandEnum::LoadHomeScene};
  The<Scenes>().Load("LevelLoader");
}

}  // namespace tumbro
