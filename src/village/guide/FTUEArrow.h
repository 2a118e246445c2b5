#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class TribeElements;

// An arrow of the village's first guide. Shows while the guide's present step leads to its building and the player can
// take that step.
class FTUEArrow final : public Component {
 public:
  static Type Describe();

  Ref<Node> arrow;
  bool onButton = false;  // of the building's menu

  void PointAt(TribeElements&);
  void Started() override;
  void BecameDisabled() override;

 private:
  bool LeadsOn() const;
  void Show();

  Ref<TribeElements> building;
};

}  // namespace tumbro
