#pragma once
#include <array>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Makes a toggle the player's switch for music, for all other sounds, or for the device's trembling: that one is only
// seen where the device can.
class SoundSwitch final : public Component {
 public:
  enum class Of { Music, Effects, Vibration };

  static Type Describe();
  Of of = Of::Music;

  void Created() override;

 private:
  bool& Setting() const;
  void Turn(bool on);
};
inline auto Names(SoundSwitch::Of*) {
  return std::array{"Music", "Effects", "Vibration"};
}

}  // namespace tumbro
