#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A light that passes over its parent now and then: what it lies on can be used.
class Gleam final : public Component {
 public:
  static Type Describe();

  float passing = .7f;
  float rest = 3;  // and up to half a second more, so that neighbours don't shine together

  void BecameEnabled() override;
  void Inherit(Look&) override;

 private:
  double begin_ = 0;
};

}  // namespace tumbro
