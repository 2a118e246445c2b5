#pragma once
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/RewardedVideo.h"

namespace tumbro {

// Offers a cleared present in the middle of the screen. Whoever closes it finds the present in its panel.
class PresentPopupPanel final : public Dialog {
 public:
  static Type Describe();

  Ref<Image> picture;
  Ref<Label> amount, message;
  Ref<Node> icon, wheel;  // of the button: ready, and while a film comes

  void Btn_ShowRewarded();

  void Created() override;

 private:
  void OnDialogEnabled() override;
  void InitiatePresentPopup();
  void ShowWaiting(bool waits);
  void AddPresentToPlayerBalance();
  void SendToPresentPanel();

  Ref<RewardedVideo> video_;
  bool taken_ = false;
};

}  // namespace tumbro
