/*
 * Counts out the shamo of a game, with the village's bonus, and then sends an icon flying to the
 * map button. Init() splits the total and starts a chain of pauses that ends either in the flight
 * or in the offer to multiply the amount by watching a video. The normal amounts are already paid
 * when counting starts; only the video's reward is granted here. Two flags keep the ends apart:
 * `flag` is set once that reward is taken, `leaving` once the flight has begun, and each lets its
 * step happen only once.
 */
#include "hud/results/PanelShamoCounter.h"

#include "analytics/GameLog.h"
#include "engine/state/GameData.h"
#include "hud/results/DialogDoubleShamoProposal.h"
#include "hud/results/ShamoFlight.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/input/Touchable.h"
#include "platform/motion/Tweens.h"
#include "platform/network/Connection.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/ActivityGuide.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type PanelShamoCounter::Describe() {
  using P = PanelShamoCounter;
  return Described<P>(
      "PanelShamoCounter",
      {Field("shamoIcon", &P::shamoIcon), Field("counter", &P::counter),
       Field("watchDoubleShamoAdButton", &P::watchDoubleShamoAdButton), Field("getShamosButton", &P::getShamosButton),
       Field("txtClaim", &P::txtClaim), Field("multiplierArea", &P::multiplierArea),
       Field("backgroundPanel", &P::backgroundPanel), Field("pnlMiniGame", &P::pnlMiniGame), Field("offer", &P::offer),
       Field("multiplier", &P::multiplier), Field("sliderMiniGame", &P::sliderMiniGame),
       Field("txtGetDoubleReward", &P::txtGetDoubleReward), Field("proposesFirst", &P::proposesFirst),
       Field("countsBonus", &P::countsBonus), Field("expenses", &P::expenses)},
      {Operation("ShowAd", &P::ShowAd), Operation("OnClickClaimButton", &P::OnClickClaimButton),
       Operation("Anything", &P::Anything)});
}

void PanelShamoCounter::Created() {
  tween = node->Add<TWEEN>();
  film = node->Get<FilmOffer>();
  film->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_6, DORevora::ButtonName::DOUBLE_SHAMO);
  film->ended = [this](RewardedVideo::Outcome outcome) {
    // Only a rewarded film pays. After every other outcome the offer comes back.
    if (outcome != RewardedVideo::Outcome::Rewarded) return OfferAgain();
    ActWithAdResult(true);
    The<GameLog>().LogShamoRewardedVideo();
  };
}

void PanelShamoCounter::BecameEnabled() {
  The<BoardLock>().Hold(*this);
}

void PanelShamoCounter::BecameDisabled() {
  // Gives back the hold taken in BecameEnabled(), so that a panel switched off doesn't keep the
  // board locked.
  The<BoardLock>().Release(*this);
  The<ActivityGuide>().ShowWhenFree();
}

// All is paid: who is in a hurry need not watch it being counted. An offer waits for its answer.
void PanelShamoCounter::Update() {
  if (!offersVideo && backgroundPanel->Active() && The<Pointers>().Tapped()) MoveIconToMapButton();
}

void PanelShamoCounter::Init(Button* map, float pause) {
  constexpr int32_t enoughForVideo = 30;
  mapButton = map;
  ShowVideoAdArea(false);
  multiplierArea->SetActive(false);
  ShamoManager& village = The<ShamoManager>();
  bonus = The<GameData>().now.villageBonus;
  // The bonus has already been granted, so the total contains it. With a total of 150 and a bonus
  // of 30 the counter starts at 120, while the claim button names all 150.
  shamoAmount = village.GetTotalShamoDuringGame() - bonus;
  // Measured without the bonus: 30 is not enough, 31 is. Offline there is no offer, and then a tap
  // may cut the counting short.
  offersVideo = shamoAmount > enoughForVideo && The<Connection>().Online();
  offer->SetActive(offersVideo);
  // The parent is shown as soon as there is a bonus; the area inside stays hidden until the
  // counting reaches it.
  multiplierArea->Parent()->SetActive(bonus > 0);
  multiplier->SetText(Texts::Format("txt_VillageBonus", int32_t(village.Amplifier())));
  txtClaim->SetText(Texts::Format("btn_TakeShamo", shamoAmount + bonus));
  ShowCounted(shamoAmount);
  Run(ShowOnlyAddition(pause));
}

Routine PanelShamoCounter::ShowOnlyAddition(float pause) {
  backgroundPanel->SetActive(true);  // at once: the night before it has just ended
  if (pause > 0) co_await Seconds(pause);
  // The proposal may come before the bonus is shown, but only if a film is ready and the player
  // knows what shamo are for. Otherwise the offer waits until Finish().
  if (offersVideo && proposesFirst && RewardedVideo::Ready() && The<ShamoManager>().PlayerKnowsItsUse()) {
    ShowAdProposalBeforeMultiplier();
    co_return;
  }
  if (countsBonus) {
    Run(ShowMultiplierWithDelay());
    co_return;
  }
  // The short form, without counting up: after half a second the text becomes, say, "120+30", and
  // 0.2 seconds later the bonus area joins it. `counted` stays at 120.
  if (bonus > 0) {
    co_await Seconds(.5);
    counter->SetText(ShownNumber(shamoAmount) + "+" + ShownNumber(bonus));
    co_await Seconds(.2);
    multiplierArea->SetActive(true);
  }
  Finish();
}

Routine PanelShamoCounter::ShowMultiplierWithDelay() {
  if (bonus > 0) {
    co_await Seconds(.6);
    multiplierArea->SetActive(true);
    co_await Seconds(.3);
    // The icon shrinks a little first, so that it can spring back to full size as the bonus
    // arrives.
    shamoIcon->node->place.scale = {.8f, .8f};
    The<Tweens>().ScaleTo(*shamoIcon->node, {1, 1}, .5f).Eased(ease::OutBack);
  }
  UpdateCounterAndFinish(SubstractExpensesAtTheEnd(shamoAmount + bonus));
}

void PanelShamoCounter::UpdateCounterAndFinish(int32_t amount) {
  CountTo(amount, 1, [this] { Finish(); });
}

void PanelShamoCounter::Finish() {
  constexpr double pause = 1;
  // With an offer the panel stays until the player answers; without one it leaves by itself after
  // a second.
  if (offersVideo) return ShowAdProposalAfterMultiplier();
  After(pause, [this] { MoveIconToMapButton(); });
}

void PanelShamoCounter::ShowVideoAdArea(bool show) {
  watchDoubleShamoAdButton->node->SetActive(show);
  getShamosButton->node->SetActive(show);
  pnlMiniGame->SetActive(show);
}

void PanelShamoCounter::ShowAdProposalBeforeMultiplier() {
  auto* proposal = UILoader::Instance().PushDialog<DialogDoubleShamoProposal>(UIPrefabs::panelDoubleShamoProposal);
  // If the dialog can't be had, the offer in the panel takes its place, so the player isn't left
  // without a way on.
  if (!proposal) return ShowAdProposalAfterMultiplier();
  proposal->shamoCounter = this;
  proposal->SetText(Texts::Format("txt_DoubleShamo", shamoAmount + bonus));
}

// After a film that wasn't to be had, or was left.
void PanelShamoCounter::OfferAgain() {
  // Nothing is set up again while the mini game is on view, or once the icon flies. It is needed
  // where the early proposal stood in its place and the area was never opened.
  if (!pnlMiniGame->Active() && !leaving) ShowAdProposalAfterMultiplier();
}

void PanelShamoCounter::ShowAdProposalAfterMultiplier() {
  ShowVideoAdArea(true);
  // Each change of the slider is noted as the factor that ActWithAdResult() will use, so the
  // amount paid matches the button's text.
  sliderMiniGame->changed = [this](int32_t factor) {
    miniGameBonus = factor;
    txtGetDoubleReward->SetText(Texts::Format("btn_GetTimes", factor));
  };
  sliderMiniGame->StartMiniGameAnimation(ease::InOutQuad);
}

void PanelShamoCounter::ShowAd() {
  if (flag || leaving || film->Shows()) return;
  // The slider stops before the film starts, which keeps the factor from moving on while the
  // player watches.
  if (film->Watch(sliderMiniGame->StopMiniGameAnimation()) != DORevora::ButtonResult::SUCCESS) OfferAgain();
}

void PanelShamoCounter::ActWithAdResult(bool useAdMultiplier) {
  if (flag) return;
  if (!useAdMultiplier) return MoveIconToMapButton();
  // Set before the payment, so that a second result can't pay again and the claim button no longer
  // answers.
  flag = true;
  int32_t gross = shamoAmount + bonus;
  // The amount itself is paid already, so only what the factor adds is granted: 150 with factor 3
  // brings 300 more, and the counter climbs to 450. A factor below 2 counts as doubling and brings
  // 150.
  int32_t addition = gross * (miniGameBonus < 2 ? 1 : miniGameBonus - 1);
  Grant({{RewardKind::Shamo, addition, GemEarnedSources::RunningGame}});
  if (leaving) return;  // a late reward is paid all the same
  for (auto& button : {watchDoubleShamoAdButton, getShamosButton}) button->node->SetActive(false);  // all is taken
  shamoIcon->node->place.scale = {.5f, .5f};
  The<Tweens>().ScaleTo(*shamoIcon->node, {1, 1}, .5f).Delayed(.7f).Eased(ease::OutBack).OnStart([] {
    The<SoundTrigger>().PlayQuestFTUE_Opening();
  });
  constexpr float seconds = .6f, pause = 1.7f;
  The<SoundTrigger>().PlayCountReward();
  CountTo(gross + addition, seconds, [this] { After(pause, [this] { MoveIconToMapButton(); }); });
}

void PanelShamoCounter::ShowCounted(int32_t amount) {
  counted = amount;
  counter->SetText(ShownNumber(amount));
}

// From the number that stands there; of "120+30" the first.
void PanelShamoCounter::CountTo(int32_t amount, float seconds, OnFinish then) {
  // Cutting off the fraction keeps a rising count from showing a number before it is reached:
  // 149.9 is still 149. ShowCounted() also notes the number, so that a further count goes on from
  // there.
  auto write = [this](Vec3 v) { ShowCounted(int32_t(v.x)); };
  tween->Initialize("shamo increasing", float(counted), float(amount), seconds, write, Pattern::powerIn, false, false,
                    1, std::move(then));
}

void PanelShamoCounter::Anything() {
  Node& icon = *shamoIcon->node;
  Vec2 from = icon.place.position;
  icon.Add<TWEEN>().Initialize("right left", from, from + Vec2{2, 0}, .5f, PositionOf(icon), Pattern::powerIn, false,
                               false, 3);
}

void PanelShamoCounter::OnClickClaimButton() {
  if (!flag) MoveIconToMapButton();
}

void PanelShamoCounter::MoveIconToMapButton() {
  // A tap, the claim button and the timers can all lead here; only the first call goes through.
  if (std::exchange(leaving, true)) return;
  film->Forget();
  sliderMiniGame->StopMiniGameAnimation();
  The<SoundTrigger>().PlayRewardScaleUp();
  shamoIcon->SetEnabled(false);
  auto& group = *backgroundPanel->Get<FadeGroup>();
  // Switched off before the fade, not after it, so that the buttons beneath can be used during
  // those 0.2 seconds too.
  group.touchable = group.blocksTouches = false;  // the results answer while it flies
  node->Get<Touchable>()->SetEnabled(false);
  The<Pointers>().SomethingCame();
  The<Tweens>().FadeTo(*backgroundPanel, 0, .2f).OnComplete([this] { backgroundPanel->SetActive(false); });
  if (whenLeaving) whenLeaving();
  The<Templates>().Make("hud/FlyingShamo"_template, *node, [this](Node& flying) {
    auto* mover = flying.Get<ShamoIconMover>();
    mover->panel = node;
    if (mapButton) mover->destination = mapButton->node->Get<HitReciever>();
    // The flying icon starts exactly where the hidden one stands, so it looks like the same one.
    // Without a map button it gets no destination here, and the smoke is left out.
    flying.SetWorldPosition(shamoIcon->node->WorldPosition());
  });
  if (mapButton) The<Templates>().Make("Prefabs/EffectGameOverMapSmokeMessage"_template, *mapButton->node);
}

}  // namespace tumbro
