// The menu that comes up from the lower edge of the home screen: masks, skins, friends, and the way to the shop.
#pragma once
#include <vector>

#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class HomeBottomMenuHelper final : public Dialog {
 public:
  static Type Describe();

  std::vector<Ref<Node>> tabs;
  std::vector<Ref<Node>> panels;  // one for each tab

  void ShowChangeMask() { ShowPanel(Masks); }
  void ShowChangeSkin() { ShowPanel(Skins); }
  void ShowLeaderboard() { ShowPanel(Friends); }
  void OpenShop_Clicked();

  void Created() override;
  void Hide() override;

 protected:
  void MoveAnimationIn() override;
  void MoveAnimationOut() override;

 private:
  enum Panel { Masks, Skins, Friends };
  void ShowPanel(Panel);
};

// The choice of skins in the menu.
class BuySkinHelper final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Node>> cards, marks;

  void WearSkin(int skinIndex);
  void BecameEnabled() override;
};

}  // namespace tumbro
