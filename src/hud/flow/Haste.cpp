/*
 * Speeds the world's clock up fivefold on a tap after the grace time, until the component is
 * destroyed and puts it back to 1.
 */
#include "hud/flow/Haste.h"

#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {

void Haste::Allow(double grace) {
  World& world = The<World>();
  // A second call while one lives changes nothing, and the first grace stays in force.
  if (world.FindComponent<Haste>()) return;
  world.Scene().Add("Haste").Add<Haste>().begin_ = world.clock.time + grace;
}

void Haste::End() {
  World& world = The<World>();
  if (auto* haste = world.FindComponent<Haste>()) world.DestroyNow(*haste->node);
}

void Haste::Update() {
  constexpr float factor = 5;
  Clock& clock = node->world.clock;
  if (The<BoardLock>().Holders(BoardLock::Touches) > 0) return;  // meant for a dialog
  if (clock.time >= begin_ && The<Pointers>().Tapped()) clock.scale = factor;
}

void Haste::Destroyed() {
  node->world.clock.scale = 1;
}

}  // namespace tumbro
