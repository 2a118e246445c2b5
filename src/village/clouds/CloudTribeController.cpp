/*
 * Gives the present scene its one set of clouds and decides when they may move. Instance finds or
 * builds the controller, and GotoState makes the curtain when first needed and passes the state
 * on. Opening goes through a routine that waits for the pictures. CheckForMapToGamePartActions
 * carries closed clouds across scenes by a flag outside them.
 */
#include "village/clouds/CloudTribeController.h"

#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {

CloudTribeController& CloudTribeController::Instance() {
  constexpr int overAll = 2000;  // also over the loader's picture, which stays for a moment
  Node& scene = The<World>().Scene();
  if (auto* present = scene.GetBelow<CloudTribeController>()) return *present;
  Node& canvas = scene.Add("Canvas_cloud");
  auto& sheet = canvas.Add<Canvas>();
  sheet.order = overAll;
  sheet.Fit();
  return canvas.Add<CloudTribeController>();
}

void CloudTribeController::GotoState(cloudState state, std::function<void()> OnComplete) {
  if (!cloud) cloud = The<Templates>().Make("Prefabs/euI_cloud"_template, *node).Get<CloudCurtain>();
  cloud->node->SetActive(true);
  covers_ = state != cloudState::open;
  // Ends an Open that still waits for pictures; it would otherwise part the clouds over the newer
  // state.
  StopRoutines();
  if (state != cloudState::open) return cloud->Play(state, std::move(OnComplete));
  // Kept here and not in the routine; an opening broken off leaves it unused until the next one
  // replaces it.
  opened_ = std::move(OnComplete);
  Run(Open());
}

// Once all that lies behind them can be seen.
Routine CloudTribeController::Open() {
  auto& pictures = The<Pictures>();
  // Keeps the clouds closed only if there is something to wait for; otherwise they part straight
  // away.
  if (pictures.Progress() < 1) cloud->Play(cloudState::wait, nullptr);
  while (pictures.Progress() < 1) co_await NextFrame();
  cloud->Play(cloudState::open, [this] {
    cloud->node->SetActive(false);
    // Taken out before the call, because the callback may ask for another opening.
    if (auto opened = std::exchange(opened_, nullptr)) opened();
  });
}

void CheckForMapToGamePartActions() {
  bool& closed = The<CloudPassage>().MapToGamePart;
  if (!closed) return;
  const std::string& scene = The<Scenes>().Active();
  if (scene == "Tribe") {
    LogError("This part of the code must not be visited, this error happened in 'CloudTribeController'");
  } else if (scene == "LevelLoader") {
    // The flag stays set here, so that the scene after the loader opens the clouds.
    CloudTribeController::Instance().GotoState(cloudState::wait);
  } else {
    CloudTribeController::Instance().GotoState(cloudState::open);
    closed = false;
  }
}

}  // namespace tumbro
