#pragma once
#include "monetisation/events/ThemedOfferManager.h"
#include "platform/paint/Image.h"
#include "toolkit/dialogs/DialogInTurn.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

// A themed event's basket. It can only be looked at, and says so.
class ThemedOfferPanelManager final : public DialogInTurn {
 public:
  static Type Describe();

  Ref<Label> themedOfferEventNameText, discountText, gemText;
  Ref<Label> collectorCountText, smasherCountText, chargerCountText;
  Ref<Countdown> eventRemainingTimeText;
  Ref<Image> ribbon, sign, popupBackgroundImage, popupBackgroundGlowImage, clockBackgroundImage, gemImage;

  void Init(const ThemedOfferEvent&, const ThemedOffer&);

  void Destroyed() override;

 private:
  std::string pictures_;
};

}  // namespace tumbro
