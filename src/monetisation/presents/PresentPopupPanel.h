#pragma once
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/FilmOffer.h"

namespace tumbro {

// Offers a cleared present in the middle of the screen. Whoever closes it finds the present in its panel.
class PresentPopupPanel final : public Dialog {
 public:
  static Type Describe();

  Ref<Image> picture;
  Ref<Label> amount;

  void Btn_ShowRewarded();

  void Created() override;

 private:
  void OnDialogEnabled() override;
  void InitiatePresentPopup();
  void AddPresentToPlayerBalance();
  void SendToPresentPanel();

  Ref<FilmOffer> film_;
  bool taken_ = false;
};

}  // namespace tumbro
