#pragma once
#include "monetisation/presents/PiggyBank.h"
#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Peeks in beside the board and swallows the gems of a present that was let go. It has them already.
class PiggyInGame final : public Component {
 public:
  static Type Describe();

  Ref<Node> piggy;  // slides in from the left

  void Catch(Vec2 from, int32_t gems, PiggyBank::Fate);

  void Created() override;

 private:
  void Swallow();
  void Leave();
};

// A single gem that flies into the piggy bank, from wherever a template puts it. It counts as soon as it sets out.
class BonusGemPiggy final : public Component {
 public:
  static Type Describe() { return Described<BonusGemPiggy>("BonusGemPiggy", {}); }
  void Started() override;
};

}  // namespace tumbro
