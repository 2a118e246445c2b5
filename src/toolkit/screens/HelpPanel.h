// A panel with help in it, which one button shows and another takes away.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class GamePlayHelp final : public Component {
 public:
  static Type Describe();

  Ref<Node> pnlOfferHelp;
  bool canShowAgain = true;

  void PopHelp();
};

class HideMyPanel final : public Component {
 public:
  static Type Describe();

  Ref<Node> MyPanel;

  void PleaseHide() { MyPanel->SetActive(false); }
};

}  // namespace tumbro
