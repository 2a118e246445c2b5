/*
 * Compares the connection with the one last seen, at most once per second of real time in the
 * input phase, and raises the event only when the two differ.
 */
#include "platform/network/NetworkListener.h"

#include <utility>

#include "platform/base/Services.h"
#include "platform/network/Connection.h"
#include "platform/scene/World.h"

namespace tumbro {

void NetworkListener::Init() {
  // The first state is remembered without raising the event.
  online_ = The<Connection>().Online();
  The<World>().During(Phase::Input, [this] { Update(); });
}

void NetworkListener::Update() {
  constexpr double cycle = 1;
  double now = The<World>().clock.realTime;
  if (now - lastUpdateTime_ < cycle) return;
  lastUpdateTime_ = now;
  bool online = The<Connection>().Online();
  if (std::exchange(online_, online) != online) accessChanged.Raise(online);
}

}  // namespace tumbro
