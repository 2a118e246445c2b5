/*
 * Passes taps on to the services that answer them. ButtonHandlers implements the listener
 * interface, while GameButtons offers operations by name to templates; two of these go back
 * through the listener, so both ways share one behaviour. A booster message takes a longer way: it
 * is checked against the known kinds, logged, and used after a delay.
 */
#include "hud/flow/ButtonHandlers.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "hud/display/TutorialCanvas.h"
#include "hud/flow/LeaveGame.h"
#include "hud/flow/LevelEnd.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/servers/GameCenterUtil.h"
#include "platform/base/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

void ButtonHandlers::PauseGame() {
  The<CanvasManager>().ShowPauseMenu();
}

void ButtonHandlers::GoHome() {
  LeaveGame(SceneCommandEnum::LoadHomeScene);
}

void ButtonHandlers::ShowLeaderBoard() {
  The<GameCenterUtil>().ShowLeaderBoard();
}

void ButtonHandlers::TutorialEndThirdStep() {
  if (Node* tips = The<World>().Find("CanvasTutorialSecondStep")) tips->world.DestroyNow(*tips);
}

void ButtonHandlers::GameMessageImageContinue_Clicked(std::string_view messageType) {
  auto kinds = BoosterKinds::All();
  // A message that belongs to no booster is dropped here, before it is used or logged.
  if (std::none_of(kinds.begin(), kinds.end(), [&](auto& kind) { return kind.message == messageType; })) return;
  WaitAndUseBooster(messageType);
  The<DORevora>().LogDangerClick(std::string(messageType));
}

void ButtonHandlers::WaitAndUseBooster(std::string_view messageType) {
  auto* boosters = SingletonManager::Get<BoosterEvent>();
  if (!boosters) return;
  // The type is copied into a string, as the characters behind the view may be gone when the call
  // runs half a second later. The call is lodged with the booster component, which is also what it
  // uses.
  boosters->After(.5, [boosters, type = std::string(messageType)] {
    for (const BoosterKind& kind : BoosterKinds::All()) {
      if (kind.message == type) boosters->Use(kind.name, true);
    }
  });
}

Type GameButtons::Describe() {
  return Described<GameButtons>(
      "GameButtons", {},
      {Operation("PauseGame", &GameButtons::PauseGame), Operation("BuyGems", &GameButtons::BuyGems),
       Operation("TutorialEndThirdStep", &GameButtons::TutorialEndThirdStep),
       Operation("ShowTutorial1stStepModalAfterAction", &GameButtons::ShowTutorial1stStepModalAfterAction),
       Operation("ShowGameOverModal", &GameButtons::ShowGameOverModal),
       Operation("LevelFinishRestart_Clicked", &GameButtons::LevelFinishRestart_Clicked)});
}

void GameButtons::PauseGame() {
  The<GUIEventListener>().PauseGame();
}

void GameButtons::BuyGems() {
  The<CanvasManager>().ShowBuyGemModal("InGame");
}

void GameButtons::TutorialEndThirdStep() {
  The<GUIEventListener>().TutorialEndThirdStep();
}

void GameButtons::ShowTutorial1stStepModalAfterAction() {
  if (auto* tutorial = TutorialCanvas::Open()) tutorial->ShowTutorial1stStepModalAfterAction();
}

void GameButtons::ShowGameOverModal() {
  The<LevelEnd>().ShowGameOverModal();
}

void GameButtons::LevelFinishRestart_Clicked() {
  // Kept aside because LeaveGame puts its own command in this place; a plan made earlier is put
  // back over it, and without one the new single game stands.
  auto planned = The<GameData>().next.currentSceneCommand;
  LeaveGame(SceneCommandEnum::LoadGameSingle);
  if (planned) The<GameData>().next.currentSceneCommand = planned;
}

}  // namespace tumbro
