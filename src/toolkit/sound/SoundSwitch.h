#pragma once
#include <array>

#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// Makes a toggle the player's switch for music, or for all other sounds.
class SoundSwitch final : public Component {
 public:
  enum class Of { Music, Effects };

  static Type Describe();
  Of of = Of::Music;

  void Created() override;

 private:
  void Turn(bool on);
};
inline auto Names(SoundSwitch::Of*) {
  return std::array{"Music", "Effects"};
}

}  // namespace tumbro
