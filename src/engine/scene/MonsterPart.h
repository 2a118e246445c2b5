#pragma once
#include "platform/base/Describe.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Gives a part of the monster a node of its own: moving, turning or scaling the node does so to the part, on top of
// what the monster does by itself, and the node's activity shows it.
class MonsterPart final : public Component {
 public:
  static Type Describe();

  Ref<Rig> rig;
  std::string part;
  std::string sprite;   // in place of the rig's own picture
  bool asleep = false;  // belongs to the sleeping face: the monster decides while the node is inactive
  float unit = 0;       // art pixels a local unit of the node means; 0: as on the rig

  void Created() override;
  void BecameEnabled() override;
  void BecameDisabled() override;
  void Paint(Painter&, const Look&) override;

 private:
  Place rest_;
};

}  // namespace tumbro
