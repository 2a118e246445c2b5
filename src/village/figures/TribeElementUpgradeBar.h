#pragma once
#include <string>

#include "village/figures/BuildingFigures.h"

namespace tumbro {

// What an upgrade adds to one of a building's figures: "+120 per hour", "5% > 8%".
class TribeElementUpgradeBar final : public BuildingPresenter {
 public:
  static Type Describe();

  Ref<Label> titleText, infoText, currentText, nextText;
  Ref<Node> arrow;
  std::string title;  // a key
  std::string unit;   // "/h" is the production, any other the shamo bonus

  void InitializeBar(float currentAmount, float nextAmount, const std::string& name, const std::string& unitOfAmounts);
  void Present(const MenuInfo&) override;
};

}  // namespace tumbro
