/*
 * Declares a dialog with two layers, the list of a collection with its progress and reward, and a
 * stage for a single card that is hidden separately from the dialog itself.
 */
#pragma once
#include "platform/widgets/Slider.h"
#include "progression/cards/CardDialog.h"
#include "progression/cards/CardRibbon.h"
#include "progression/cards/UIDeckCard.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// The nine cards of a collection. A tap shows one of them large.
class UIDeckCards final : public CardDialog {
 public:
  static Type Describe();

  Ref<CardRibbon> title;
  Ref<Slider> deckProgressSlider;
  Ref<Label> deckOpenedCardCount;
  Ref<Node> rewardSection;
  Ref<Image> rewardIcon;
  Ref<Label> rewardText;
  Ref<Node> rewardTick;
  Ref<Copies> cards;
  Ref<Node> cardStageBackground;
  Ref<UIDeckCard> cardStage;
  Ref<Label> cardStageSentence;

  void Init(const CardCollection&);
  void HideCardStage();

  void Hide() override;
  void Back() override;

 private:
  void TiltOneCard();  // they are alive
  void OnClick(UIDeckCard&);
  void ShowCardStage(const Card&);

  // Null until it is set. A plain pointer owns nothing, so the collection has to outlive its use
  // here.
  const CardCollection* cardCollection = nullptr;
  bool showCardStageBusy = false;
};

}  // namespace tumbro
