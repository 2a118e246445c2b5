// What a building's next level needs, as lists: the buildings that must stand, and what is to be paid.
#pragma once
#include <string>
#include <vector>

#include "platform/scene/Node.h"
#include "toolkit/screens/Copies.h"
#include "village/figures/BuildingFigures.h"

namespace tumbro {

class PrerequisiteItemPresentor final : public BuildingPresenter {
 public:
  static Type Describe();
  void MakePrequisiteItems(std::vector<prerequisiteItem>);
  void Present(const MenuInfo& info) override { MakePrequisiteItems(info.prerequisites); }
};

class ItemOfShamo final : public Component {
 public:
  static Type Describe();

  Ref<Label> shamoInNeedText, currentShamoText, ShamoTypeText;

  void SetShamoInfo(int32_t needed, int32_t held, const std::string& type);
};

// "80 / 120" and how long it takes, or only the time.
class ShamoAndTimeElement final : public Component {
 public:
  static Type Describe();

  Ref<Label> shamo, time;
  Ref<Node> shamoPanel, shamoIcon, wisdomIcon;

  void Initialize(const shamoRequiredItem&, int seconds, bool paidWithWisdom);
  void InitializeOnlyTime(int seconds);
};

class ShamoItemPresentor final : public BuildingPresenter {
 public:
  static Type Describe();

  Ref<Label> title;
  Ref<Copies> item, newItem;  // without a time, and with one

  void MakeShamoItems(std::vector<shamoRequiredItem>);
  void MakeWisdomItem(const shamoRequiredItem&);
  void MakeShamoAndTimeItem(const std::vector<shamoRequiredItem>&, int seconds, bool paidWithWisdom);
  void MakeOnlyTimeItem(int seconds);
  void Present(const MenuInfo&) override;

 private:
  void MakeItems(const char* heading, const std::vector<shamoRequiredItem>&, const char* type);
  void Clear(const char* heading);
};

}  // namespace tumbro
