/*
 * Gives two board creatures their idle life on timers of their own: one winks by chance, the other
 * replays a clip.
 */
#include "hud/display/BoardCreatures.h"

#include "platform/base/Services.h"
#include "platform/motion/Rig.h"
#include "platform/motion/Whim.h"

namespace tumbro {

Type FoxObject::Describe() {
  return Described<FoxObject>("FoxObject", {Field("lids", &FoxObject::lids)});
}

void FoxObject::Created() {
  constexpr double awake = 1, pause = .7;
  After(awake, [this] {
    Wink();
    Every(pause, [this] { Wink(); });
  });
}

void FoxObject::Wink() {
  constexpr double shut = .15;
  // Lets about one try in three through, so with a try every .7 seconds the winks come
  // irregularly.
  if (The<Whim>().Below(3) != 1) return;
  auto show = [this](Rig::Shown shown) { node->Get<Rig>()->PartNamed(lids).shown = shown; };
  show(Rig::Shown::Always);
  // Hands the lids back to the clip. At .15 seconds this comes well before the next try.
  After(shut, [show] { show(Rig::Shown::ByClip); });
}

Type LittleMonsterObject::Describe() {
  return Described<LittleMonsterObject>("LittleMonsterObject", {Field("clip", &LittleMonsterObject::clip)});
}

void LittleMonsterObject::BecameEnabled() {
  Run(Live());
}

Routine LittleMonsterObject::Live() {
  constexpr double round = 3.8;
  // A random start keeps several of them from stirring in step.
  co_await Seconds(The<Whim>().Range(2.f, 5.f));
  while (true) {
    node->Get<Rig>()->Overlay(clip);
    co_await Seconds(round);
  }
}

}  // namespace tumbro
