#pragma once
#include <functional>

#include "platform/base/DateTime.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

// On a label: how long it is until a moment of the trusted clock.
class Countdown final : public Component {
 public:
  static Type Describe();

  void RunTo(DateTime end, std::function<void()> then = {});  // `then` once, when the moment has come

  void BecameEnabled() override { Write(); }
  void Paused(bool now) override;

 private:
  void Write();

  DateTime end_;
  std::function<void()> then_;
};

}  // namespace tumbro
