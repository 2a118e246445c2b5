/*
 * Shows the cards of one unlocked collection and enlarges an owned one when it is clicked. Init
 * fills the screen from the record and gives each card its click handler. The stage for the large
 * card opens and closes by scaling, with one flag that blocks both while either is under way.
 * Hiding the dialog clears the new marks of this collection.
 */
#include "progression/cards/UIDeckCards.h"

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/widgets/Button.h"
#include "progression/cards/CardAlbum.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float growing = .3f;

}  // namespace

Type UIDeckCards::Describe() {
  using D = UIDeckCards;
  return Described<D>(
      "UIDeckCards",
      {Field("title", &D::title), Field("deckProgressSlider", &D::deckProgressSlider),
       Field("deckOpenedCardCount", &D::deckOpenedCardCount), Field("rewardSection", &D::rewardSection),
       Field("rewardIcon", &D::rewardIcon), Field("rewardText", &D::rewardText), Field("rewardTick", &D::rewardTick),
       Field("cards", &D::cards), Field("cardStageBackground", &D::cardStageBackground),
       Field("cardStage", &D::cardStage), Field("cardStageSentence", &D::cardStageSentence)},
      {Operation("HideCardStage", &D::HideCardStage)}, TypeOf<Dialog>());
}

void UIDeckCards::Init(const CardCollection& collection) {
  cardCollection = &collection;
  // The pointer is followed unchecked: the collection must already be unlocked, as the tile
  // ensures by opening no locked deck.
  const PlayerCardCollectionData& owned = *CardAlbum::Record().GetCardCollection(collection.id);
  size_t opened = owned.openedCards.size(), all = collection.cards.size();
  title->Show(collection);
  deckProgressSlider->Set(float(opened) / float(all));
  deckOpenedCardCount->SetText(ShownNumber(opened) + "/" + ShownNumber(all));
  rewardIcon->sprite = collection.GetRewardSprite();
  rewardText->SetText(collection.GetRewardText());
  rewardSection->SetActive(!owned.isRewardFulfilled);
  rewardTick->SetActive(owned.isRewardFulfilled);
  cards->Show(all, [&](Node& made, size_t i) {
    UIDeckCard& view = *made.GetBelow<UIDeckCard>(true);
    const Card& card = collection.cards[i];
    // Null means the player has no such card, and it is then drawn as missing.
    if (const PlayerCardData* mine = owned.GetCard(card.id)) {
      view.Show(card);
      view.ShowBadges(mine->isNew, mine->count);
    } else {
      view.ShowMissing(card);
    }
    // The handler asks the view for its card only when clicked.
    view.node->Get<Button>()->onClick = {[this, &view] { OnClick(view); }};
  });
  Every(3, [this] { TiltOneCard(); });
}

void UIDeckCards::TiltOneCard() {
  constexpr float degrees = 2, seconds = .8f;
  std::vector<UIDeckCard*> owned = cards->node->AllBelow<UIDeckCard>();
  // Missing cards have views too, so they are sorted out by the player's count and only owned ones
  // tilt.
  std::erase_if(owned, [](UIDeckCard* view) { return CardAlbum::CountOf(view->GetCard()) == 0; });
  // A collection may be unlocked before its first card, and then there is nothing to pick from.
  if (owned.empty()) return;
  UIDeckCard& one = *The<Whim>().Pick(owned);
  The<Tweens>().PunchRotation(*one.node, degrees, seconds);
}

void UIDeckCards::OnClick(UIDeckCard& view) {
  const Card& card = view.GetCard();
  if (CardAlbum::CountOf(card) > 0) return ShowCardStage(card);
  // A missing card has no large picture to show, so it answers with its bubble.
  view.ShowSpeechBubble();
}

void UIDeckCards::ShowCardStage(const Card& card) {
  // A click during the growing or shrinking is dropped, not kept for later; so is one while the
  // dialog hides.
  if (showCardStageBusy || IsHiding()) return;
  showCardStageBusy = true;
  cardStageBackground->SetActive(true);
  cardStage->Show(card);
  cardStageSentence->SetText(Texts::Get(card.GetSentenceKey()));
  // The parent is scaled, so what lies beside the card on the stage grows with it.
  Node& large = *cardStage->node->Parent();
  large.place.scale = {};
  The<Tweens>().Cancel(large);
  // Only the end of the animation frees the stage, so it cannot be closed before it has fully
  // grown.
  The<Tweens>().ScaleTo(large, {1, 1}, growing).Eased(ease::OutBack).OnComplete([this] { showCardStageBusy = false; });
  The<SoundTrigger>().PlayCardItemAppearFast();
}

void UIDeckCards::HideCardStage() {
  if (showCardStageBusy) return;
  showCardStageBusy = true;
  Node& large = *cardStage->node->Parent();
  The<Tweens>().Cancel(large);
  The<Tweens>().ScaleTo(large, {}, growing).Eased(ease::InBack).OnComplete([this] {
    // Left on until the card has shrunk, since Back takes an active background to mean that the
    // stage is open.
    cardStageBackground->SetActive(false);
    showCardStageBusy = false;
  });
  The<SoundTrigger>().PlayCardItemDisappearFast();
}

void UIDeckCards::Back() {
  // The first step back closes the large card, the next one the dialog.
  if (cardStageBackground->Active()) return HideCardStage();
  Hide();
}

void UIDeckCards::Hide() {
  // Done before the base class hides, so that the tile beneath finds the marks gone when it
  // redraws. A repeated Hide skips it, as does a dialog that never had Init.
  if (!IsHiding() && cardCollection) The<CardAlbum>().ForgetNewCards(cardCollection->id);
  CardDialog::Hide();
}

}  // namespace tumbro
