// Who waits on the home screen.
#pragma once
#include "platform/base/Describe.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The monster in the player's own skin, which the other themes only lay aside; or in its winter things.
class HomeMonster final : public Component {
 public:
  static Type Describe();
  bool winter = false;

  void Created() override;
  void Dress();
};

// The shaman cheers now and then. In winter he waits with others, and his mask has open eyes that wink.
class ShamanWinterOnIntro final : public Component {
 public:
  static Type Describe();

  void Wear(bool winter);
  void Cheer(int times);
  void Started() override;

 private:
  void ShowEyes(bool open);
  void Wink();
  void LiveABit();
  void WaitForSpring(int mood);

  bool winter_ = false;
};

}  // namespace tumbro
