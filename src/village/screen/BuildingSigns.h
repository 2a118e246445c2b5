// What floats over a building: a reward that waits, an arrow when it can grow, a plus on an empty site. One at a time.
#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class TribeElements;

class BuildingSigns final : public Component {
 public:
  static Type Describe();

  Ref<Node> reward, arrow;
  Ref<FadeGroup> plus;  // pale while it can't be built yet

  void Created() override;

 private:
  void Show();

  Ref<TribeElements> building;
  bool rewarded_ = false;  // its bubble comes a moment after the new level
};

}  // namespace tumbro
