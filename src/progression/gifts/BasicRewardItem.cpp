/*
 * Shows a reward as a picture with an amount and flies it to a counter. Initialize has to come
 * first, because the later steps work with the reward that it stores. GoToCounter lifts and
 * enlarges the item, then hands the reward to the RewardItemHitAnimator on the same node, which
 * picks the destination and flies there. On landing that one tells the listeners; the player's
 * stocks themselves are not changed here.
 */
#include "progression/gifts/BasicRewardItem.h"

#include "persistence/PlayerNews.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/gifts/RewardFlight.h"
#include "toolkit/animations/Movements.h"
#include "toolkit/animations/RewardHitReciever.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type BasicRewardItem::Describe() {
  using B = BasicRewardItem;
  return Described<B>("BasicRewardItem",
                      {Field("myImage", &B::myImage), Field("myText", &B::myText), Field("toMiddle", &B::toMiddle)});
}

void BasicRewardItem::Initialize(const Reward& reward) {
  reward_ = reward;
  myImage->sprite = GetAppropriateSprite(reward);
  myText->SetText("x" + ShownNumber(reward.amount));
  myText->node->SetActive(!ThereIsOne(reward.kind));
}

std::string BasicRewardItem::GetAppropriateSprite(const Reward& reward) const {
  return PictureOf(reward.kind);
}

void BasicRewardItem::MultiplyRewardBy(int32_t factor) {
  constexpr float seconds = .6f;
  float pause = The<Whim>().Range(.2f, .4f);  // they don't all hop at once
  int32_t before = reward_.amount;
  // The reward jumps to its new amount at once and only the text counts up. For 5 times 3 the
  // reward is 15 immediately while the text runs from 5 to 15, so a flight that starts early still
  // carries all of it.
  reward_.amount *= factor;
  The<SoundTrigger>().PlayCountReward();
  auto write = [this](float amount) { myText->SetText(ShownNumber(int32_t(amount))); };
  The<Tweens>().ValueTo(*this, float(before), float(reward_.amount), seconds, write);
  // The hop follows .8 to 1 second after the call, when the counting is over.
  After(seconds + pause, [this] {
    The<SoundTrigger>().PlayQuestFTUE_Item();
    The<Tweens>().PunchScale(*node, {.15f, .15f}, .3f);
  });
}

Routine BasicRewardItem::GoToCounter(float delay) {
  Vec2 rise{0, 1};
  Vec2 twice{2, 2};
  Tweens& tweens = The<Tweens>();
  myText->node->SetActive(false);
  co_await Seconds(delay);
  // Read after the delay, so an item that was moved in the meantime rises from where it is now.
  Vec2 from = node->place.position;
  tweens.MoveTo(*node, toMiddle ? Vec2() : from + rise, .3f).Eased(ease::InBack);
  // This wait and the one after the scaling outlast their tweens by .1 and .3 seconds, so one
  // movement ends before the next begins.
  co_await Seconds(.4);
  The<SoundTrigger>().PlayRewardScaleUp();
  tweens.ScaleBy(*node, twice, .6f).Eased(ease::OutElastic);
  co_await Seconds(.9);
  node->Get<RewardItemHitAnimator>()->StartAnimation(reward_);
}

Type RewardItemHitAnimator::Describe() {
  using R = RewardItemHitAnimator;
  return Described<R>("RewardItemHitAnimator", {Field("Effects", &R::Effects), Field("flyingText", &R::flyingText)}, {},
                      TypeOf<HitAnimator>());
}

void RewardItemHitAnimator::Started() {
  if (Effects) Effects->SetActive(false);
}

void RewardItemHitAnimator::StartAnimation(const Reward& reward) {
  reward_ = reward;
  // A counter for this kind replaces the destination. If there is none, a destination that was set
  // earlier stays in force.
  if (auto* counter = RewardHitReciever::Of(reward.kind)) destination = counter;
  if (!destination && reward.kind != RewardKind::Card) {  // those turn over where they are
    LogWarning("I could not find any destination for the reward " + TypeOf<RewardKind>()->Print(&reward.kind) +
               " in the scene " + The<Scenes>().Active());
  }
  if (Effects) Effects->SetActive(true);
  Move(Pattern::powerIn);
  if (flyingText && !ThereIsOne(reward.kind)) After(duration / 10, [this] { CreateFlyingText(); });
}

void RewardItemHitAnimator::CreateFlyingText() {
  auto* rise = flyingText->Get<GoUpAndFadeOut>();
  if (!rise) return LogWarning("the GoUpandFadeOut script is not assigned t the flying text");
  flyingText->Get<Label>()->SetText("+" + ShownNumber(reward_.amount));
  // Leaves the item for its parent, or it would be carried along on the flight. The world position
  // is set after the move, so that the text starts exactly where the item is.
  flyingText->MoveTo(*node->Parent());
  flyingText->SetWorldPosition(node->WorldPosition());
  rise->ShowAnimation();
}

// Hangs the trail on the counter, where it remains for half a second after the flight and then
// destroys itself. Needs both Effects and a destination, which the caller checks.
void RewardItemHitAnimator::LeaveTrail() {
  constexpr float effectsLifeTimeAfterMe = .5f;
  Node& trail = *Effects;
  trail.MoveTo(*destination->node, true);
  The<Tweens>().Wait(trail, effectsLifeTimeAfterMe).OnComplete([&trail] { trail.world.Destroy(trail); });
}

void RewardItemHitAnimator::OnEndOffTheAnimation() {
  constexpr float shortly = .2f;
  if (Effects && destination) LeaveTrail();
  HitAnimator::OnEndOffTheAnimation();
  // Gems are reported with their amount and a short delay, and cards merely leave a mark on the
  // flight, so an item with a card must have a RewardFlight among its parents. Other kinds raise a
  // general event without an amount.
  if (reward_.kind == RewardKind::Gem) {
    The<PlayerNews>().gemsLanding.Raise(reward_.amount, shortly);
  } else if (reward_.kind == RewardKind::Card) {
    node->GetInParents<RewardFlight>()->bringsCards = true;
  } else {
    The<PlayerNews>().stocksChanged.Raise();
  }
}

}  // namespace tumbro
