// Who waits on the home screen.
#pragma once
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// The monster in the player's own skin, which the other themes only lay aside; or in its winter things.
class HomeMonster final : public Component {
 public:
  static Type Describe();
  bool winter = false;

  void Created() override;
  void Dress();
};

// The shaman's winter mask: its eyes are open, and now and then he winks.
class ShamanWinterOnIntro final : public Component {
 public:
  static Type Describe();

  void Wear(bool winter);
  void Started() override;

 private:
  void ShowEyes(bool open);
  void Wink();

  bool winter_ = false;
};

}  // namespace tumbro
