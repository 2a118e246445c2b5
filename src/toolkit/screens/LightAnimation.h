/*
 * Turns its node a little in each update and switches an optional second node, which is hidden at
 * the start until the operation shows it.
 */
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {

// The light that turns behind a reward.
class LightAnimation final : public Component {
 public:
  static Type Describe() {
    return Described<LightAnimation>(
        "LightAnimation",
        {Field("speed", &LightAnimation::speed), Field("particleEffect", &LightAnimation::particleEffect)},
        {Operation("ActivateParticleEffect", &LightAnimation::ActivateParticleEffect)});
  }

  float speed = 30;  // degrees a second
  Ref<Node> particleEffect;

  void ActivateParticleEffect() { Show(true); }
  // An ActivateParticleEffect that comes before this is undone here.
  void Started() override { Show(false); }
  // Scaled by the frame's time, so the pace doesn't hang on the frame rate: at speed 30, a frame
  // of .02 s adds .6 degrees.
  void Update() override { node->place.rotation += speed * node->world.clock.delta; }

 private:
  void Show(bool on) {
    if (particleEffect) particleEffect->SetActive(on);
  }
};

}  // namespace tumbro
