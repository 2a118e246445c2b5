#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The game's name in the player's own letters, on the image beside it. Who reads Chinese sees it also while the game
// has no Chinese texts.
class Logo_Changer final : public Component {
 public:
  static Type Describe() { return Described<Logo_Changer>("Logo_Changer", {}); }
  void Created() override;

 private:
  void Write();
};

}  // namespace tumbro
