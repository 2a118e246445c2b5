#include "village/clouds/VillageDoor.h"

#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/clouds/CloudTribeController.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

void OpenClouds() {
  CloudTribeController::Instance().GotoState(cloudState::open, [] { The<TribeManager>().WelcomeToNewReward(); });
}

}  // namespace

void EnterTribe(int tribeId) {
  auto& clouds = CloudTribeController::Instance();
  if (clouds.Covers()) return;
  clouds.GotoState(cloudState::close, [tribeId] {
    The<TribeManager>().SetActiveTribeIdFromMap(tribeId);
    The<Scenes>().Load("TribeLoader");
  });
}

void PassClouds(std::function<void()> change) {
  auto& clouds = CloudTribeController::Instance();
  if (clouds.Covers()) return;
  clouds.GotoState(cloudState::close, [change = std::move(change)] {
    change();
    OpenClouds();
  });
}

void VillageClouds::Load(const std::string& scene) {
  auto& clouds = CloudTribeController::Instance();
  if (clouds.Covers()) return;
  clouds.GotoState(cloudState::close, [scene] {
    The<CloudPassage>().MapToGamePart = true;
    The<Scenes>().Load(scene);
  });
}

void LeaveVillage() {
  VillageClouds().Load("LevelLoader");
}

Type TribeLoader::Describe() {
  return Described<TribeLoader>("TribeLoader", {});
}

void TribeLoader::Started() {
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
  OpenClouds();
}

}  // namespace tumbro
