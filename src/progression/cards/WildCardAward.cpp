/*
 * Shows tokens on their way into the bar and the wild cards that come of them. Follow starts from
 * the old total, lets the new tokens fly in, runs the bar up and opens the stage if the bar is
 * full. The tokens are in the record before all this begins, whereas the wild cards are claimed
 * only when the player closes the stage. The flag ready_ joins the two halves: the stage sets it
 * once it is complete, and the closing tap uses it up.
 */
#include "progression/cards/WildCardAward.h"

#include <algorithm>
#include <utility>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "progression/cards/CardAlbum.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr Vec2 small{.1f, .1f};

void Grow(Node& node, float delay) {
  node.place.scale = {};
  The<Tweens>().ScaleTo(node, {1, 1}, .3f).Eased(ease::OutBack).Delayed(delay);
}

void HitBar(Node& where) {
  The<Templates>().Make("progression/CardGlints"_template, where);
  The<SoundTrigger>().PlayCardTokenHitProgressBar();
  The<Tweens>().PunchScale(where, {.15f, -.15f}, .3f);
}

}  // namespace

Type WildCardAward::Describe() {
  using W = WildCardAward;
  return Described<W>(
      "WildCardAward",
      {Field("bar", &W::bar), Field("flyingToken", &W::flyingToken), Field("flyingTokenIcon", &W::flyingTokenIcon),
       Field("recentlyEarnedTokenCount", &W::recentlyEarnedTokenCount),
       Field("flyingTokenTarget", &W::flyingTokenTarget),
       Field("onStageWildCardBackground", &W::onStageWildCardBackground),
       Field("onStageWildCardIcon", &W::onStageWildCardIcon), Field("onStageWildCardCount", &W::onStageWildCardCount),
       Field("onStageWildCardTarget", &W::onStageWildCardTarget),
       Field("onStageWildCardTitle", &W::onStageWildCardTitle),
       Field("onStageWildCardTapToClose", &W::onStageWildCardTapToClose)},
      {Operation("OnStageCloseButtonClick", &W::OnStageCloseButtonClick)});
}

Routine WildCardAward::Follow(int32_t newTokens) {
  // The record includes the new tokens already, so they are taken off again for the start: with 50
  // recorded and 20 of them new, the bar begins at 30.
  bar->ShowTokens(float(CardAlbum::Record().wildCardTokenCount - newTokens));
  if (newTokens > 0) {
    co_await FlyTokensIn(newTokens);
    co_await StartWildCardProgressAnimation(newTokens);
  }
  // Asked even when no tokens are new, so a bar that was full before still leads to the stage.
  if (bar->IsFull()) SpawnWildCards();
}

Routine WildCardAward::FlyTokensIn(int32_t newTokens) {
  recentlyEarnedTokenCount->SetText("x" + ShownNumber(newTokens));
  flyingToken->node->SetActive(true);
  flyingTokenIcon->SetActive(true);
  Grow(*flyingTokenIcon, 0);
  co_await Seconds(1.3);
  The<Tweens>().FadeTo(*flyingToken->node, 0, .3f);
  co_await Seconds(.5);
  The<Tweens>().MoveToWorld(*flyingTokenIcon, flyingTokenTarget->WorldPosition(), .5f).Eased(ease::InBack);
  The<Tweens>().ScaleTo(*flyingTokenIcon, small, .5f).Eased(ease::InBack);
  // As long as the two tweens above, so the bar is hit at the moment the icon arrives.
  co_await Seconds(.5);
  flyingToken->node->SetActive(false);
  flyingTokenIcon->SetActive(false);
  HitBar(*flyingTokenTarget);
}

Routine WildCardAward::StartWildCardProgressAnimation(int32_t newTokens) {
  float now = float(CardAlbum::Record().wildCardTokenCount);
  // A token takes .02 seconds, within limits: 5 tokens would need .1 and get .3, 50 get 1, and 400
  // would need 8 and get 3.
  float seconds = std::clamp(float(newTokens) * .02f, .3f, 3.f);
  auto show = [this](float tokens) { bar->ShowTokens(tokens); };
  The<Tweens>().ValueTo(*this, now - float(newTokens), now, seconds, show);
  co_await Seconds(seconds);
  // Sets the exact total whatever the tween showed last, because Follow asks the bar right
  // afterwards whether it is full.
  bar->ShowTokens(now);
}

void WildCardAward::SpawnWildCards() {
  onStageWildCardBackground->node->SetActive(true);
  onStageWildCardCount->SetText("x" + ShownNumber(The<CardAlbum>().ClaimableWildCards()));
  Grow(*onStageWildCardTitle, .3f);
  Grow(*onStageWildCardIcon, .6f);
  After(.6, [] { The<SoundTrigger>().PlayRareCard(); });
  Grow(*onStageWildCardTapToClose, .9f);
  // The last part begins to grow at .9 and takes .3 seconds, so taps count from the moment the
  // stage is complete.
  After(1.2, [this] { ready_ = true; });
}

void WildCardAward::OnStageCloseButtonClick() {
  // Reading the flag also clears it, so a double tap claims once and an early one does nothing.
  if (!std::exchange(ready_, false)) return;
  // Has to be asked before the claim, as it is about the time before this one.
  bool first = CardAlbum::Record().cumulativeWildCardCount == 0;
  The<CardAlbum>().ClaimWildCard(The<CardAlbum>().ClaimableWildCards());
  Run(FlyWildCardHome(first));
}

Routine WildCardAward::FlyWildCardHome(bool first) {
  Node& icon = *onStageWildCardIcon;
  // Comes before the fade: an icon that still hung below the background would fade and be switched
  // off with it.
  icon.MoveTo(*node, true);
  The<Tweens>().FadeTo(*onStageWildCardBackground->node, 0, .2f);
  co_await Seconds(.5);
  onStageWildCardBackground->node->SetActive(false);
  The<Tweens>().MoveToWorld(icon, onStageWildCardTarget->WorldPosition(), .5f).Eased(ease::InSine);
  The<Tweens>().ScaleTo(icon, small, .5f).Eased(ease::InSine);
  co_await Seconds(.5);
  icon.SetActive(false);
  HitBar(*onStageWildCardTarget);
  // Read afresh, since the claim came after the bar was last drawn.
  bar->ShowTokens(float(CardAlbum::Record().wildCardTokenCount));
  bar->UpdateWildCardStatus();
  // Told only after the landing, and only if somebody has set the callback.
  if (first && firstWildCard) firstWildCard();
}

}  // namespace tumbro
