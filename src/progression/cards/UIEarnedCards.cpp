/*
 * Plays the scene in which a batch of earned cards flies out of one point, settles in rows and is
 * turned over. Init lays out the copies face down and starts a routine on each; from then on each
 * card runs by itself through flight, turning and, for a duplicate, the change into tokens. The
 * album is only asked for counts here and must have recorded the batch beforehand. Hide passes
 * control on to the callback that Init was given.
 */
#include "progression/cards/UIEarnedCards.h"

#include <algorithm>
#include <utility>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

void GrowFromNothing(Node& node, float seconds, float delay) {
  // Set at once and not by the tween, or the node would stand there in full size during the delay.
  node.place.scale = {};
  The<Tweens>().ScaleTo(node, {1, 1}, seconds).Eased(ease::OutBack).Delayed(delay);
}

}  // namespace

Type UIEarnedCard::Describe() {
  using E = UIEarnedCard;
  return Described<E>("UIEarnedCard", {Field("card", &E::card), Field("light", &E::light), Field("puff", &E::puff),
                                       Field("tokens", &E::tokens), Field("tokenIcon", &E::tokenIcon),
                                       Field("tokenCount", &E::tokenCount)});
}

Routine UIEarnedCard::Arrive(Vec2 to, float scale, float delay, float seconds) {
  Vec2 full{scale, scale};
  co_await Seconds(delay);
  The<SoundTrigger>().PlayCardSpawnItem();
  The<Tweens>().MoveTo(*node, to, seconds);
  // Lasts three times as long as the flight, so the card still grows while TurnOver runs. The two
  // don't disturb each other because this one scales the outer node and the turn scales that of
  // the card.
  The<Tweens>().ScaleTo(*node, full, 3 * seconds).Eased(ease::OutBack);
  co_await Seconds(seconds);
  co_await TurnOver();
  // With a count of 1 the card stays as it is; from 2 on it is a duplicate.
  if (CardAlbum::CountOf(card->GetCard()) > 1) co_await TurnToTokens();
}

// Fakes a turn in space: the width shrinks to 0, the side is swapped, and the width comes back. A
// rare card waits .2 seconds first, so it takes .54 seconds instead of .34.
Routine UIEarnedCard::TurnOver() {
  constexpr float narrowing = .12f, widening = .22f, suspense = .2f;
  Vec2 thin{0, 1};
  Vec2 whole{1, 1};
  bool rare = card->GetCard().IsRare();
  if (rare) co_await Seconds(suspense);
  The<Tweens>().ScaleTo(*card->node, thin, narrowing).Eased(ease::InQuad);
  co_await Seconds(narrowing);
  // Has to come after the narrowing, since only at width 0 does nobody see the swap.
  card->Turn(true);
  The<Tweens>().ScaleTo(*card->node, whole, widening).Eased(ease::OutBack);
  if (rare) {
    The<SoundTrigger>().PlayRareCard();
    light->SetActive(true);
    GrowFromNothing(*light, widening, 0);
    The<Templates>().Make("progression/CardGlints"_template, *node);
  }
  co_await Seconds(widening);
}

Routine UIEarnedCard::TurnToTokens() {
  constexpr float looking = 1, shrinking = .15f, growing = .3f;
  Vec2 nothing;
  const Card& twin = card->GetCard();
  puff->SetActive(true);
  co_await Seconds(looking);
  The<Tweens>().ScaleTo(*card->node, nothing, shrinking).Eased(ease::InBack);
  light->SetActive(false);
  tokenIcon->sprite = twin.IsRare() ? "cards/tokens"_picture : "cards/token"_picture;
  tokenCount->SetText("+" + ShownNumber(CardAlbum::TokensFor(twin)));
  // Cancels the tilt from Init: on a card at 2.5 the tokens get -2.5, so that their number stands
  // upright.
  tokens->place.rotation = -node->place.rotation;
  tokens->SetActive(true);
  GrowFromNothing(*tokens, growing, 0);
  The<SoundTrigger>().PlayCardTransformToToken();
}

Type UIEarnedCards::Describe() {
  using E = UIEarnedCards;
  return Described<E>(
      "UIEarnedCards",
      {Field("animationTime", &E::animationTime), Field("delayBetweenCards", &E::delayBetweenCards),
       Field("initialDelay", &E::initialDelay), Field("title", &E::title), Field("continueButton", &E::continueButton),
       Field("cardSpawnOrigin", &E::cardSpawnOrigin), Field("cards", &E::cards)},
      {}, TypeOf<Dialog>());
}

// Spreads the cards over the rows as evenly as whole numbers allow. Five cards make two rows,
// beginning at cards 0 and 5 * 1 / 2 = 2, so two lie above three. Card 4 is then one step right of
// the middle and half a step down, at (380, -250) * .9 = (342, -225). The count must be at least
// 1, because the number of rows is a divisor.
UIEarnedCards::Slot UIEarnedCards::SlotOf(int card, int count) {
  constexpr float across = 380, down = 500;
  int rows = (count + 2) / 3, row = 0;
  auto begin = [&](int which) { return count * which / rows; };
  while (card >= begin(row + 1)) ++row;
  // One or two cards keep their full size and more get .9, until the height decides: seven cards
  // need three rows, and 2.2 / 3 gives about .73.
  float scale = std::min(count > 2 ? .9f : 1, 2.2f / float(rows));
  float x = float(card - begin(row)) - float(begin(row + 1) - begin(row) - 1) / 2;
  float y = float(rows - 1) / 2 - float(row);
  return {Vec2{x * across, y * down} * scale, scale};
}

void UIEarnedCards::Init(CardAlbum::Batch batch, std::function<void()> onComplete) {
  constexpr float tilt = 2.5f;
  onComplete_ = std::move(onComplete);
  GrowFromNothing(*title, animationTime, initialDelay);
  // The cards wait for the title. With the default times the first sets out after .5 seconds and
  // the others .35 apart; for three cards the button begins to grow at .5 + 3 * .35 = 1.55.
  float begin = animationTime + initialDelay;
  Vec2 origin = cardSpawnOrigin->place.position;
  cards->Show(batch.size(), [&](Node& made, size_t i) {
    made.place.position = origin;
    made.place.scale = {};
    made.place.rotation = i % 2 ? -tilt : tilt;
    UIEarnedCard& earned = *made.Get<UIEarnedCard>();
    earned.card->Show(batch[i]);
    earned.card->ShowBadges(CardAlbum::CountOf(batch[i]) == 1);
    earned.card->Turn(false);
  });
  for (size_t i = 0; i < batch.size(); ++i) {
    Slot slot = SlotOf(int(i), int(batch.size()));
    // Relies on the copies being the children of this node in the order of the batch.
    UIEarnedCard& earned = *cards->node->Children()[i]->Get<UIEarnedCard>();
    earned.Fly(slot.place, slot.scale, begin + delayBetweenCards * float(i), animationTime);
  }
  GrowFromNothing(*continueButton, animationTime, begin + delayBetweenCards * float(batch.size()));
  The<CardAlbum>().newCardsEarned.Raise();
}

// By its button, the back key or whoever clears the screen: the next ones come, once.
void UIEarnedCards::Hide() {
  if (IsHiding()) return;
  CardDialog::Hide();
  // The callback is taken out of the member before it is called, so it can't run twice even if it
  // leads back here. An empty one is skipped.
  if (auto then = std::exchange(onComplete_, {})) then();
}

}  // namespace tumbro
