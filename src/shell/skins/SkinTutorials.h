// Two ways to tell a new player that there are other looks. A template or a scene opens them.
#pragma once
#include "platform/paint/Groups.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// The first choice of all: the tutorial game begins with it.
class SkinSelectTutorial final : public Dialog {
 public:
  static Type Describe();

  void BtnSelectClassicSkin_Clicked() { Choose(0); }
  void BtnSelectNekoSkin_Clicked() { Choose(1); }

  void Created() override;
  void Back() override {}

 private:
  void Choose(int skinIndex);
};

// A look's picture shows itself over the board, and flies to where the looks are.
class PanelTutorialForSkinSelection final : public Component {
 public:
  static Type Describe();

  Ref<Node> imgSkinIcon;
  Ref<FadeGroup> PanelTutorialSkinSelectionOverlay;
  Ref<Node> txtDescription;

  void Created() override;

 private:
  void Fly();
};

}  // namespace tumbro
