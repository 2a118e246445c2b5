/*
 * Lets the player exchange a wild card for a card that he lacks. When the dialog is enabled, it
 * builds a row for each collection that he has begun but not completed, and the row makes a button
 * of each missing card. A tap goes through the callback of the row to CardSelectionChanged, which
 * keeps the choice and enables the use button; that button hands the card to the album and closes
 * the dialog. The info popup stands apart and merely answers its button with a message.
 */
#include "progression/cards/UIUseWildCard.h"

#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "progression/cards/CardAlbum.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/screens/PriceButton.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

std::string TrueOrFalse(bool value) {
  return value ? "True" : "False";
}

}  // namespace

Type UIUseWildCardDeck::Describe() {
  using D = UIUseWildCardDeck;
  return Described<D>("UIUseWildCardDeck", {Field("deckName", &D::deckName), Field("cardStatus", &D::cardStatus),
                                            Field("rewardIcon", &D::rewardIcon), Field("rewardText", &D::rewardText),
                                            Field("cards", &D::cards)});
}

// The collection must have a record of the player, as the pointer is used without a check.
// OnDialogEnabled keeps to this by leaving out collections that have none.
void UIUseWildCardDeck::Init(const CardCollection& collection, const std::function<void(UIDeckCard&)>& onSelection) {
  const PlayerCardCollectionData& owned = *CardAlbum::Record().GetCardCollection(collection.id);
  deckName->Show(collection);
  cardStatus->SetText(ShownNumber(owned.openedCards.size()) + "/" + ShownNumber(collection.cards.size()));
  rewardIcon->sprite = collection.GetRewardSprite();
  rewardText->SetText(collection.GetRewardText());
  // Gathered first because Show wants the number of copies in advance. The index in its callback
  // therefore counts missing cards, not those of the whole collection.
  std::vector<Card> missing;
  for (const Card& card : collection.cards) {
    if (!owned.IsCardOpened(card.id)) missing.push_back(card);
  }
  cards->Show(missing.size(), [&](Node& made, size_t i) {
    UIDeckCard& view = *made.GetBelow<UIDeckCard>(true);
    view.Show(missing[i]);
    view.ShowBadges(false);
    // The callback is captured as a copy, since the button keeps it after this call has returned.
    // The view is captured by reference and has to live as long as its button.
    view.node->Get<Button>()->onClick = {[&view, onSelection] { onSelection(view); }};
  });
}

Type UIUseWildCard::Describe() {
  using U = UIUseWildCard;
  return Described<U>(
      "UIUseWildCard",
      {Field("decks", &U::decks), Field("useButton", &U::useButton),
       Field("availableWildCardCountText", &U::availableWildCardCountText), Field("noDataHint", &U::noDataHint)},
      {Operation("OnUseButtonClick", &U::OnUseButtonClick)}, TypeOf<Dialog>());
}

void UIUseWildCard::OnDialogEnabled() {
  const CardCollectionPlayerData& record = CardAlbum::Record();
  std::vector<const CardCollection*> open;
  for (const CardCollection& collection : The<CardCollections>().GetCardCollections()) {
    const PlayerCardCollectionData* owned = record.GetCardCollection(collection.id);
    // A collection without a record gets neither a row nor a log line, which is why the line below
    // can say True without asking.
    if (!owned) continue;
    LogInfo("evaluate collection:" + std::to_string(collection.id) +
            " isCollectionUnlocked:True isCompleted:" + TrueOrFalse(owned->IsDeckCompleted()));
    if (!owned->IsDeckCompleted()) open.push_back(&collection);
  }
  auto select = [this](UIDeckCard& card) { CardSelectionChanged(card); };
  decks->Show(open.size(), [&](Node& row, size_t i) { row.Get<UIUseWildCardDeck>()->Init(*open[i], select); });
  noDataHint->SetActive(open.empty());
  availableWildCardCountText->SetText(ShownNumber(record.wildCardCount));
  // Stays off until CardSelectionChanged hears of a tap.
  useButton->interactable = false;
}

void UIUseWildCard::CardSelectionChanged(UIDeckCard& selected) {
  selectedDeckCard = selected;
  useButton->interactable = true;
  useButton->node->Get<Image>()->sprite = "ui/button-green"_picture;
  useButton->node->GetBelow<Label>()->line = Tone(0x1F5410);
  // Goes through the cards of all rows, not just the one that was tapped, so a choice in one
  // collection clears the mark in another.
  for (auto* card : decks->node->AllBelow<UIDeckCard>()) card->Select(card == &selected);
}

void UIUseWildCard::OnUseButtonClick() {
  // While the dialog closes, another tap would spend a second wild card; and without a choice
  // there is no card to ask for.
  if (IsHiding() || !selectedDeckCard) return;
  The<SoundTrigger>().PlayButtonClick();
  The<CardAlbum>().UseWildCard(selectedDeckCard->GetCard());
  Hide();
}

Type UIWildCardInfoPopup::Describe() {
  using P = UIWildCardInfoPopup;
  return Described<P>("UIWildCardInfoPopup", {Field("useButton", &P::useButton)},
                      {Operation("OnUseButtonClick", &P::OnUseButtonClick)}, TypeOf<Dialog>());
}

void UIWildCardInfoPopup::OnUseButtonClick() {
  constexpr Vec2 above{0, 350};
  constexpr float seconds = 2.5f;
  // The offset is given in the space of the button and then turned into a world position, so it
  // follows the button's place and scale.
  Vec2 place = useButton->ToWorld() * above;
  node->Get<UIDialogGameMessage>()->DisplayMessage("txt_CollectionUI_NotEnoughWildCards", place, seconds);
}

}  // namespace tumbro
