#include "shell/start/SceneCover.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Canvas.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {

Type SceneCover::Describe() {
  return Described<SceneCover>("SceneCover",
                               {Field("seconds", &SceneCover::seconds), Field("logo", &SceneCover::logo)});
}

// Only the first start shows it: between scenes there are clouds.
void SceneCover::Created() {
  constexpr uint64_t firstFrames = 5;
  if (logo) logo->SetActive(node->world.clock.frame < firstFrames);
}

void SceneCover::StayUntilNextScene() {
  constexpr int overAll = 1000, overClouds = 3000;  // until now dialogs lay over it
  bool isFirst = logo && logo->Active();
  if (auto* canvas = node->Get<Canvas>()) canvas->order = isFirst ? overClouds : overAll;
  covered_ = The<Scenes>().Active();
  node->MoveTo(node->world.Kept());
}

void SceneCover::Update() {
  if (covered_.empty() || covered_ == The<Scenes>().Active()) return;
  covered_.clear();
  if (logo) The<Tweens>().ScaleTo(*logo, {}, seconds / 2).Eased(ease::InBack);  // the next scene may have its own
  The<Tweens>().FadeTo(*node, 0, seconds).OnComplete([this] { node->world.Destroy(*node); });
}

}  // namespace tumbro
