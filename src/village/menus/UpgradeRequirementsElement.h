#pragma once
#include "platform/paint/Label.h"
#include "village/buildings/MenuRecords.h"
#include "village/menus/StandingPicture.h"

namespace tumbro {

// A building that another one needs. A tap leads there.
class UpgradeRequirementsElement final : public Component {
 public:
  static Type Describe();

  Ref<StandingPicture> tribeElementIcon;
  Ref<Label> level;
  Ref<Node> tick, cross;

  void Initialize(const prerequisiteItem&);
  void ShowUnsatisfiedAnimation();
  void Open();

 private:
  prerequisiteItem item_;
};

}  // namespace tumbro
