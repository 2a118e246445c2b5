#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// For a screen whose pictures are only loaded as it opens: it stays unseen until all of them are there.
class ComesWhole final : public Component {
 public:
  static Type Describe() { return Described<ComesWhole>("ComesWhole", {}); }

  void BecameEnabled() override { state_ = State::New; }
  void Inherit(Look&) override;

 private:
  enum class State { New, Waits, Seen };
  State state_ = State::New;
  double since_ = 0;
};

}  // namespace tumbro
