#pragma once
#include "progression/cards/CardDialog.h"
#include "progression/cards/WildCardAward.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// All collections, and the player's tokens and wild cards.
class UICardCollections final : public CardDialog {
 public:
  static Type Describe();

  Ref<Copies> cardCollections;
  Ref<TokenBar> bar;
  Ref<WildCardAward> award;
  Ref<Node> infoPointer, wildCardPointer;  // of the tutorials

  static void ShowCardCollectionsPanel(std::function<void()> onClose);

  void UpdateCardCollections();
  void OpenInfoPopup();
  void OpenWildCardInfoPopup();
  void OpenWildCardTokenInfoPopup();

  void Back() override;

 private:
  void Init();
};

}  // namespace tumbro
