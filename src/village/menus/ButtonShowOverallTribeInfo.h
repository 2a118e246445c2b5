#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Opens the list of all buildings, and tells how many of them can be upgraded.
class ButtonShowOverallTribeInfo final : public Component {
 public:
  static Type Describe();

  Ref<Node> badge;
  Ref<Label> ReadyUpgradeCounter;
  Ref<Node> arrowUpgrade;
  Ref<Label> label;

  void ShowInfo();
  void Started() override;

 private:
  void GetPrepared();  // for the next tap
  void Count();
};

}  // namespace tumbro
