// All that a building's table says of it, to look at: what the game's own menu leaves out, too. A template picks the
// parts that it wants and puts `BuildingFigures` around them; "village/BuildingFigures" has them all.
#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "village/buildings/MenuRecords.h"

namespace tumbro {

class BuildingPresenter : public Component {
 public:
  virtual void Present(const MenuInfo&) = 0;
};

// Lets the parts below it tell of the building that was tapped last.
class BuildingFigures final : public Component {
 public:
  static Type Describe();

  Ref<Label> buildingName;
  Ref<Node> content;  // away while there is no such building

  void Created() override;

 private:
  void Show();
};

}  // namespace tumbro
