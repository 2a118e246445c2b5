#pragma once
#include "platform/widgets/Button.h"
#include "progression/cards/CardDialog.h"
#include "progression/cards/CardRibbon.h"
#include "progression/cards/UIDeckCard.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// A collection in the choice of missing cards.
class UIUseWildCardDeck final : public Component {
 public:
  static Type Describe();

  Ref<CardRibbon> deckName;
  Ref<Label> cardStatus;
  Ref<Image> rewardIcon;
  Ref<Label> rewardText;
  Ref<Copies> cards;

  void Init(const CardCollection&, const std::function<void(UIDeckCard&)>& onSelection);
};

// A wild card becomes any card that is missing: which one?
class UIUseWildCard final : public CardDialog {
 public:
  static Type Describe();

  Ref<Copies> decks;
  Ref<Button> useButton;
  Ref<Label> availableWildCardCountText;
  Ref<Node> noDataHint;

  void OnUseButtonClick();

 protected:
  void OnDialogEnabled() override;

 private:
  void CardSelectionChanged(UIDeckCard&);

  Ref<UIDeckCard> selectedDeckCard;
};

// There is none yet.
class UIWildCardInfoPopup final : public Dialog {
 public:
  static Type Describe();
  Ref<Node> useButton;
  void OnUseButtonClick();
};

}  // namespace tumbro
