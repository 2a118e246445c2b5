/*
 * Draws one collection's tile from the fixed table and the player's record, and handles its two
 * actions. Init stores the collection and fills in what does not change; Decorate reads the record
 * afresh and can be repeated after each change. Opening the deck and claiming the reward both end
 * in another Decorate, so the tile keeps no progress of its own.
 */
#include "progression/cards/UICardCollection.h"

#include "analytics/DORevora.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "progression/cards/CardAlbum.h"
#include "progression/cards/UIDeckCards.h"
#include "progression/gifts/RisingReward.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type UICardCollection::Describe() {
  using C = UICardCollection;
  return Described<C>(
      "UICardCollection",
      {Field("tile", &C::tile), Field("collectionName", &C::collectionName),
       Field("collectionIcon", &C::collectionIcon), Field("rewardSection", &C::rewardSection),
       Field("rewardIcon", &C::rewardIcon), Field("rewardText", &C::rewardText), Field("rewardTick", &C::rewardTick),
       Field("progressSlider", &C::progressSlider), Field("progressText", &C::progressText),
       Field("claimButton", &C::claimButton), Field("notificationIcon", &C::notificationIcon),
       Field("notificationCount", &C::notificationCount), Field("lock", &C::lock), Field("unlockText", &C::unlockText)},
      {Operation("OpenDeckCardsPopup", &C::OpenDeckCardsPopup), Operation("ClaimReward", &C::ClaimReward)});
}

void UICardCollection::Init(const CardCollection& collection) {
  // Only the address is kept, so the collection must outlive the tile.
  cardCollection = &collection;
  collectionName->Show(collection);
  rewardIcon->sprite = collection.GetRewardSprite();
  rewardText->SetText(collection.GetRewardText());
  unlockText->SetText(Texts::Format("txt_CollectionUI_UnlocksAtArea", collection.unlockTribeId));
  Decorate();
}

void UICardCollection::Decorate() {
  // A collection without an entry in the record is null here, and that alone makes it locked.
  const PlayerCardCollectionData* owned = CardAlbum::Record().GetCardCollection(cardCollection->id);
  // This has to come first: it shows the slider and the reward of an unlocked tile, and
  // DecorateUnlocked may hide them again.
  ShowLocked(!owned);
  if (owned) DecorateUnlocked(*owned);
}

void UICardCollection::ShowLocked(bool locked) {
  lock->SetActive(locked);
  collectionIcon->node->SetActive(!locked);
  unlockText->node->SetActive(locked);
  progressSlider->node->SetActive(!locked);
  rewardSection->SetActive(!locked);
  if (!locked) return;
  tile->sprite = "cards/tile-locked"_picture;
  // An unlocked tile leaves these three to DecorateUnlocked, which sets each by its own condition.
  for (auto& part : {rewardTick, claimButton, notificationIcon}) part->SetActive(false);
}

void UICardCollection::DecorateUnlocked(const PlayerCardCollectionData& owned) {
  size_t opened = owned.openedCards.size(), all = cardCollection->cards.size();
  // True only between the last card and the payment; once paid, the tick replaces the reward.
  bool claimable = owned.IsDeckCompleted() && !owned.isRewardFulfilled;
  int32_t news = owned.GetNotificationCount();
  tile->sprite = claimable ? "cards/tile-done"_picture : "cards/tile"_picture;
  collectionIcon->sprite = "cards/deck-" + std::to_string(cardCollection->id);
  notificationIcon->SetActive(news > 0);
  notificationCount->SetText(ShownNumber(news));
  // With 3 of 12 cards opened the slider stands at 0.25 and the text reads "3/12".
  progressSlider->Set(float(opened) / float(all));
  progressText->SetText(ShownNumber(opened) + "/" + ShownNumber(all));
  rewardTick->SetActive(owned.isRewardFulfilled);
  rewardSection->SetActive(!owned.isRewardFulfilled);
  claimButton->SetActive(claimable);
  // Button and slider take turns: exactly one of them is active on an unlocked tile.
  progressSlider->node->SetActive(!claimable);
}

void UICardCollection::OpenDeckCardsPopup() {
  if (lock->Active()) return Shake();
  auto* deck = UILoader::Instance().PushDialog<UIDeckCards>("CSPrefabs/pnlDeckCards"_template);
  if (!deck) return;
  deck->Init(*cardCollection);
  // The deck forgets its new cards as it hides, so the badge must be drawn again. The tile may be
  // gone by then, hence the check.
  deck->AddOnHideCompleteAction([self = Ref(this)] {
    if (self) self->Decorate();
  });
  The<SoundTrigger>().PlayButtonClick();
  The<DORevora>().LogCardSystemCardSetClick(cardCollection->name);
}

void UICardCollection::Shake() {
  constexpr float degrees = 5, seconds = .2f;
  The<Tweens>().ShakeRotation(*lock->Child("deck"), degrees, seconds);
  The<SoundTrigger>().PlayShamanTreasureLockedGiftClick();
}

void UICardCollection::ClaimReward() {
  constexpr float seconds = .3f;
  // A refused claim changes nothing on the tile and starts no animation.
  if (!The<CardAlbum>().ClaimReward(*cardCollection)) return;
  The<PlayerNews>().stocksChanged.Raise();
  // From here the record counts the reward as paid, so this hides the button and shows the slider.
  Decorate();
  Node& bar = *progressSlider->node;
  // Made active again only so that it can be seen shrinking.
  claimButton->SetActive(true);
  bar.place.scale = {};
  Tweens& tweens = The<Tweens>();
  tweens.ScaleTo(*claimButton, {}, seconds).Eased(ease::InBack);
  // The delay equals the button's time: the button shrinks from 0 to 0.3 s, then the bar grows
  // until 0.6 s. The reward starts rising at 0.3 s, between the two.
  tweens.ScaleTo(bar, {1, 1}, seconds).Eased(ease::OutBack).Delayed(seconds);
  After(seconds, [this] { ShowFlyingReward(); });
}

// It has been paid: this only shows what it was.
void UICardCollection::ShowFlyingReward() {
  // Hung on the dialog's part rather than on the tile; only the starting point is the tile's.
  ShowRisingReward(*node->GetInParents<Dialog>()->animationPart, node->WorldPosition(),
                   cardCollection->GetRewardSprite(), "+" + ShownNumber(cardCollection->rewardAmount));
}

}  // namespace tumbro
