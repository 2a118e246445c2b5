// Paints all rigs on this node and below it at a stroke, from the scene's start on. Their pictures must lie on one page
// of the atlas, or on the same ones. They live on, each where it stands.
#pragma once
#include <set>
#include <vector>

#include "platform/motion/Rig.h"

namespace tumbro {

class SkinnedMeshCombiner final : public Component {
 public:
  static Type Describe();

  void Started() override;
  void Paint(Painter&, const Look&) override;

 private:
  void Add(Rig&);  // throws when it has other pages than the first

  std::vector<Ref<Rig>> rigs_;
  std::set<int> pages_;
};

}  // namespace tumbro
