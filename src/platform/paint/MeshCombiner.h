// For scenery of many still pictures that nothing else touches: when the scene starts, all below this node are gathered
// in one list for each page of the atlas, and each list is painted at a stroke. The painter merges what it can by
// itself, so this only helps where pictures of several pages lie mixed. Pages may cover each other in another order
// than before.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "platform/paint/Image.h"
#include "platform/scene/Look.h"

namespace tumbro {

// One page's pictures, on a node of their own.
class MeshCombineItem final : public Component {
 public:
  // `place` leads from the picture's node to this one. What it holds is told apart from what lies around both.
  struct CombineInstance {
    std::unique_ptr<Image> picture;
    Look place;
  };
  std::vector<CombineInstance> combineInstances;

  void Paint(Painter&, const Look&) override;
};

class MeshCombiner final : public Component {
 public:
  static Type Describe();

  void Started() override { Combine(); }

 private:
  void Combine();
  MeshCombineItem& CreateIfNotExists(int page, int layer);

  std::map<int, Ref<MeshCombineItem>> meshCombineItems;  // by page
};

}  // namespace tumbro
