/*
 * Leads from one scene to another behind closed clouds. Each way out or in first asks Covers,
 * closes the clouds, and changes the scene or tribe only in the callback, when nothing can be
 * seen. The new scene starts with clouds of its own: TribeLoader holds them closed, VillageDoor
 * opens them.
 */
#include "village/clouds/VillageDoor.h"

#include "engine/state/GameData.h"
#include "hud/flow/LeaveGame.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/clouds/CloudTribeController.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

void OpenClouds() {
  // The reward is shown once the clouds are gone, not behind them.
  CloudTribeController::Instance().GotoState(cloudState::open, [] { The<TribeManager>().WelcomeToNewReward(); });
}

}  // namespace

void EnterTribe(int tribeId) {
  // Settled before the question is asked, and used again when the clouds have met.
  bool endsGame = The<BoardLock>().GameStands() && !The<GameData>().IsKept();
  auto enter = [tribeId, endsGame] {
    auto& clouds = CloudTribeController::Instance();
    // Covers is true from the first moment of closing, so a second tap does not load twice.
    if (clouds.Covers()) return;
    clouds.GotoState(cloudState::close, [tribeId, endsGame] {
      // Only behind the closed clouds, so the game stays on view until they meet.
      if (endsGame) GiveUpGame(GameEnd::Reason::Exit);
      The<TribeManager>().SetActiveTribeIdFromMap(tribeId);
      The<Scenes>().Load("TribeLoader");
    });
  };
  if (!endsGame) return enter();
  std::string end = Texts::Get("btn_EndGame");
  Ask(end, Texts::Get("txt_EndGameSure"), end, enter);
}

void PassClouds(std::function<void()> change) {
  auto& clouds = CloudTribeController::Instance();
  if (clouds.Covers()) return;
  clouds.GotoState(cloudState::close, [change = std::move(change)] {
    change();
    // Opening also makes Covers false again, which lets the next change through.
    OpenClouds();
  });
}

void VillageClouds::Load(const std::string& scene) {
  auto& clouds = CloudTribeController::Instance();
  if (clouds.Covers()) return;
  BackButtonAction::SingleInstance().SetDefaultAction(clouds, [] {});  // nobody turns back on the way
  clouds.GotoState(cloudState::close, [scene] {
    // Tells the next scenes to begin covered; CheckForMapToGamePartActions clears it after the
    // loader.
    The<CloudPassage>().MapToGamePart = true;
    The<Scenes>().LoadInBackground(scene);
  });
}

void LeaveVillage() {
  The<GameData>().next.currentSceneCommand.reset();  // a picture's level would begin anew
  VillageClouds().Load("LevelLoader");
}

Type TribeLoader::Describe() {
  return Described<TribeLoader>("TribeLoader", {});
}

void TribeLoader::Started() {
  // This scene's clouds are new and have to stand closed from the start, where the last scene's
  // ended.
  CloudTribeController::Instance().GotoState(cloudState::wait);
  The<Scenes>().LoadInBackground("Tribe");
}

Type VillageDoor::Describe() {
  return Described<VillageDoor>("VillageDoor", {}, {Operation("Leave", &VillageDoor::Leave)});
}

void VillageDoor::Started() {
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [] {
    The<SoundTrigger>().PlayButtonClick();
    LeaveVillage();
  });
  // The clouds of this scene are made by this call; they show closed while pictures are still
  // loading.
  OpenClouds();
}

}  // namespace tumbro
