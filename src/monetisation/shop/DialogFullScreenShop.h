#pragma once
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
  Ref<Node> film, piggyBank;
  Ref<Label> fullScreenShopCurrentGems;
  Ref<Label> missing;  // gems, for somebody who has come because of that

  void ComeFor(int32_t price);
  void ShowFilm();  // for somebody in here who lacks gems

  void Created() override;

 private:
  void ShowGems();
  void ShowMissing();

  int32_t shown_ = -1;
  int32_t price_ = 0;
};

}  // namespace tumbro
