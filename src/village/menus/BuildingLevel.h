#pragma once
#include "village/menus/StandingPicture.h"
#include "village/menus/TribeElementLevelProgressionBar.h"

namespace tumbro {

// What a building looks like at one of its levels, and which that is.
class BuildingLevel final : public Component {
 public:
  static Type Describe();

  Ref<StandingPicture> picture;
  Ref<TribeElementLevelProgressionBar> level;

  void Show(const std::string& icon, int number);
};

}  // namespace tumbro
