#include "toolkit/time/DelayExecute.h"

#include "platform/base/Services.h"
#include "platform/scene/Component.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Its end is the signal, so a call can't get lost with its scene.
struct DelayHack final : Component {
  explicit DelayHack(std::function<void()> call) : callback(std::move(call)) {}
  std::function<void()> callback;
  void Destroyed() override { callback(); }
};

}  // namespace

void DelayExecute::ExecuteAfter(std::function<void()> callback, float seconds) {
  World& world = The<World>();
  auto& carrier = world.Scene().Add("DelayExecute").Add<DelayHack>(std::move(callback));
  auto end = [&carrier] { carrier.node->world.Destroy(*carrier.node); };
  if (seconds > 0) {
    carrier.After(seconds, end);
  } else {
    end();
  }
}

}  // namespace tumbro
