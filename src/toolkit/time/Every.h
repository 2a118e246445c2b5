// Asked each frame whether another interval of game time has passed. Nothing is lost between questions: after a long
// pause it answers yes as often as it should have. Inside a component, write tumbro::Every.
#pragma once
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

class Every {
 public:
  explicit Every(float interval) : _interval(interval), _lastMoment(Now()) {}

  bool IsTriggered() {
    if (Now() < _lastMoment + _interval) return false;
    _lastMoment += _interval;
    return true;
  }
  void TriggerNow() { _lastMoment -= _interval; }  // the next question is answered with yes

 private:
  static double Now() { return The<World>().clock.time; }

  double _interval;
  double _lastMoment;
};

}  // namespace tumbro
