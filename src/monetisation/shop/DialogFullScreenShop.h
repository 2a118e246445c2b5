#pragma once
#include <vector>

#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/ScrollView.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// The stall: a film for gems, boosters for gems, and below them what is only there to be looked at.
class DialogFullScreenShop final : public Dialog {
 public:
  static Type Describe();

  Ref<ScrollView> scrollRect;
  Ref<Node> film, piggyBank, moreButton;
  std::vector<Ref<Node>> others;  // rows that the button brings in
  Ref<Label> fullScreenShopCurrentGems;

  void ShowWhereGemsAre();  // for somebody in here who lacks some
  void MoreButtonOnClick();

  void Created() override;
  void Update() override;

 private:
  int32_t gems_ = -1, shown_ = -1;
};

}  // namespace tumbro
