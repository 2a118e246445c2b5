#pragma once
#include <vector>

#include "shell/skins/SkinSelectButton.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

void ChooseSkin(int skinIndex);
// The worn one lies on an orange card and has a mark.
void MarkWornSkin(const std::vector<Ref<Node>>& cards, const std::vector<Ref<Node>>& marks);

// The choice of skins. They cost nothing.
class SkinSelect final : public Dialog {
 public:
  static Type Describe();

  std::vector<Ref<Node>> imgSkinSelected;  // the mark on each skin
  std::vector<Ref<Node>> cards;            // below each skin, orange while it is worn
  Ref<Node> playButton;

  void SetSkinBuyPanel(SkinSelectButton& parent, bool hasPlayButton);
  void UpdateSelected();
  void GUIEventBtnSelectSkinClick(int skinIndex);
  void GUIEventBtnPlayClicked();

 private:
  Ref<SkinSelectButton> parentButton;
};

}  // namespace tumbro
