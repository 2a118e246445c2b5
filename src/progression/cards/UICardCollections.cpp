/*
 * Runs the screen of all collections, with the token award and the tutorial hands. Opening it
 * fills the tiles, plays the award for tokens gained since the last visit and then may start the
 * card tutorial. Popups are pushed on top; when the wild card chooser closes, the tiles and the
 * bar are read from the record again.
 */
#include "progression/cards/UICardCollections.h"

#include "analytics/DORevora.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "progression/cards/CardAlbum.h"
#include "progression/cards/UICardCollection.h"
#include "progression/cards/UIUseWildCard.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type UICardCollections::Describe() {
  using C = UICardCollections;
  return Described<C>(
      "UICardCollections",
      {Field("cardCollections", &C::cardCollections), Field("bar", &C::bar), Field("award", &C::award),
       Field("infoPointer", &C::infoPointer), Field("wildCardPointer", &C::wildCardPointer)},
      {Operation("OpenInfoPopup", &C::OpenInfoPopup), Operation("OpenWildCardInfoPopup", &C::OpenWildCardInfoPopup),
       Operation("OpenWildCardTokenInfoPopup", &C::OpenWildCardTokenInfoPopup)},
      TypeOf<Dialog>());
}

void UICardCollections::ShowCardCollectionsPanel(std::function<void()> onClose) {
  auto* screen = UILoader::Instance().PushDialog<UICardCollections>("CSPrefabs/pnlCardDecks"_template);
  if (!screen) return;
  screen->Init();
  screen->AddOnHideCompleteAction(std::move(onClose));
}

void UICardCollections::Init() {
  const auto& all = The<CardCollections>().GetCardCollections();
  // Tile i shows collection i, so the tiles follow the order of the content table.
  cardCollections->Show(all.size(), [&](Node& tile, size_t i) { tile.Get<UICardCollection>()->Init(all[i]); });
  // Set before Begin, so that the award has it from the start.
  award->firstWildCard = [this] {
    LogInfo("PlayerEarnedWildCardFTUE started");
    infoPointer->SetActive(false);  // one hand at a time
    wildCardPointer->SetActive(true);
  };
  // The count must be read before ForgetNewTokens, or there would be nothing left to show.
  award->Begin(CardAlbum::Record().wildCardTokenCountSinceLastUIOpen);
  The<CardAlbum>().ForgetNewTokens();
  The<DORevora>().LogCardSystemCollectionsPanelOpened();
  // Everything below belongs to the tutorial. It is marked complete at once, so the next visit
  // stops here.
  if (!CardAlbum::Record().playerEarnedCardFTUE) return;
  The<CardAlbum>().CompletePlayerEarnedCardFTUE();
  LogInfo("PlayerEarnedCardFTUE Step 2 started");
  infoPointer->SetActive(true);
}

void UICardCollections::UpdateCardCollections() {
  bar->UpdateWildCardStatus();
  // Tiles already know their collections, so only their state is drawn again, without Init.
  for (auto* tile : cardCollections->node->AllBelow<UICardCollection>()) tile->Decorate();
}

void UICardCollections::OpenInfoPopup() {
  infoPointer->SetActive(false);
  The<SoundTrigger>().PlayButtonClick();
  UILoader::Instance().PushDialog("CSPrefabs/pnlCardSystemInfoPopup"_template);
}

void UICardCollections::OpenWildCardInfoPopup() {
  wildCardPointer->SetActive(false);
  The<SoundTrigger>().PlayButtonClick();
  // With no wild card to use, the button explains them instead of opening the chooser.
  if (CardAlbum::Record().wildCardCount <= 0) {
    UILoader::Instance().PushDialog("CSPrefabs/pnlWildCardInfoPopup"_template);
    return;
  }
  auto* chooser = UILoader::Instance().PushDialog<UIUseWildCard>("CSPrefabs/pnlUseWildCard"_template);
  if (!chooser) return;
  // A card may have been chosen, which alters both the count held and a collection's progress.
  chooser->AddOnHideCompleteAction([self = Ref(this)] {
    if (self) self->UpdateCardCollections();
  });
}

void UICardCollections::OpenWildCardTokenInfoPopup() {
  The<SoundTrigger>().PlayButtonClick();
  UILoader::Instance().PushDialog("CSPrefabs/pnlWildCardTokenInfoPopup"_template);
}

void UICardCollections::Back() {
  // While the award is on stage, going back closes the award and leaves the screen open.
  if (award->OnStage()) return award->OnStageCloseButtonClick();
  Hide();
}

}  // namespace tumbro
