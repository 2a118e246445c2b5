#pragma once
#include "monetisation/events/ShamanTreasureEvent.h"
#include "monetisation/events/ShamanTreasureGiftManager.h"
#include "platform/paint/Groups.h"
#include "toolkit/dialogs/DialogInTurn.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

// Three gifts of the chain: the one to take, and the next two. Taking one brings the others forward.
class ShamanTreasurePanelManager final : public DialogInTurn {
 public:
  static Type Describe();

  Ref<Node> giftsPanel, lanterns;
  Ref<Image> eventBanner;
  Ref<Countdown> eventRemainingTimeText;
  Ref<FadeGroup> canvasGroup;  // off while the chain moves

  void Init(const ShamanTreasureEvent&);
  void ClaimGift();

  void Created() override;
  void Destroyed() override;

 private:
  using Box = ShamanTreasureGiftManager;

  void EnablePanel(bool isEnabled) { canvasGroup->touchable = isEnabled; }
  void DecorateSkinElements();
  Box& DecorateGift(int32_t gift, Box::BackgroundColor);
  Ref<Box> BoxAt(size_t place) const;
  static Vec2 PlaceOf(size_t place);
  void PutInPlace();
  void RevealCards(double after);
  Routine NextGift();

  ShamanTreasureEvent activeEvent;
  ShamanTreasureSkin skin_;
};

}  // namespace tumbro
