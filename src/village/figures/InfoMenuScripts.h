// A figure of the present level and of the next: "120 P/h > 150 P/h".
#pragma once
#include <optional>
#include <string>

#include "village/figures/BuildingFigures.h"

namespace tumbro {

class GrowingFigure : public BuildingPresenter {
 public:
  Ref<Label> current, next;
  Ref<Node> arrow;

 protected:
  // Without a next one, the present one stands in the middle.
  void Show(const std::string& present, const std::optional<std::string>& following);

 private:
  std::optional<float> beside_;  // where it stands otherwise
};

class InfoMenuProductScript final : public GrowingFigure {
 public:
  static Type Describe();
  void ShowProductRate(float currentRate, float nextRate);  // in a second; next -1: there is none
  void Present(const MenuInfo&) override;
};

class InfoMenuShamoMultiplierScript final : public GrowingFigure {
 public:
  static Type Describe();
  void ShowShamoMultiplier(float currentMultiplier, float nextMultiplier);  // next -1: there is none
  void Present(const MenuInfo&) override;
};

}  // namespace tumbro
