// Who keeps the board company, and what they do when nobody minds them. Both live on a rig.
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Winks now and then.
class FoxObject final : public Component {
 public:
  static Type Describe();

  std::string lids = "lids";  // the part that is seen while the eyes are shut

  void Created() override;

 private:
  void Wink();
};

// Stirs a little, all the time.
class LittleMonsterObject final : public Component {
 public:
  static Type Describe();

  std::string clip = "littleMonsterAnim1";

  void BecameEnabled() override;

 private:
  Routine Live();
};

}  // namespace tumbro
