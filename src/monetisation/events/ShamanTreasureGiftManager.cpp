/*
 * Draws one box of the treasure panel and plays its animations. Init stores the gift, and its cost
 * type decides between a claim button and a sleeping box with a countdown to the next event. The
 * panel then sets the lock and the colour, in that order, because the picture of a yellow box
 * depends on the lock. Later it fades the box to the colour of its new place, unlocks it when it
 * becomes first, and plays the claim animation once its rewards are given.
 */
#include "monetisation/events/ShamanTreasureGiftManager.h"

#include "monetisation/events/ShamanTreasureManager.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "progression/gifts/RisingReward.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/services/RewardPicture.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

// "25" gems, "+3" of anything else.
std::string TextOf(const Reward& reward) {
  return (reward.kind == RewardKind::Gem ? "" : "+") + ShownNumber(reward.amount);
}

}  // namespace

Type ShamanTreasureGiftManager::Describe() {
  using G = ShamanTreasureGiftManager;
  return Described<G>(
      "ShamanTreasureGiftManager",
      {Field("panelBackground", &G::panelBackground), Field("panelForeground", &G::panelForeground),
       Field("box", &G::box), Field("footerBackground", &G::footerBackground), Field("items", &G::items),
       Field("claimButton", &G::claimButton), Field("lockImage", &G::lockImage),
       Field("unlockEffect", &G::unlockEffect), Field("claimEffect", &G::claimEffect), Field("rest", &G::rest),
       Field("restText", &G::restText), Field("restTime", &G::restTime)});
}

void ShamanTreasureGiftManager::Init(const ShamanTreasureGift& gift, std::function<void()> claim,
                                     std::function<void()> askedTooEarly) {
  gift_ = gift;
  std::vector<Reward> rewards = gift.Rewards();
  items->Show(rewards.size(), [&](Node& made, size_t i) {
    made.Child("icon")->Get<Image>()->sprite = tumbro::PictureOf(rewards[i].kind);
    made.Child("amount")->Get<Label>()->SetText(TextOf(rewards[i]));
  });
  claimButton->onClick = std::move(claim);
  // A locked button still answers a click, by this second callback, so the player can be told why
  // nothing is given.
  claimButton->disabledClick = std::move(askedTooEarly);
  claimButton->node->SetActive(gift.IsFree());
  rest->SetActive(!gift.IsFree());
  if (!gift.IsFree()) ShowRest();
}

void ShamanTreasureGiftManager::ShowRest() {
  DateTime next = The<ShamanTreasureSchedule>().GetUpcomingEvent(ShamanTreasureManager::GetNow()).startDate;
  // iso_encoding counts from Monday as 1 to Sunday as 7, so an event that starts on a Friday uses
  // txt_Weekday_5.
  std::chrono::weekday day(std::chrono::sys_days(next.Date()));
  std::string name = Texts::Get("txt_Weekday_" + std::to_string(day.iso_encoding()));
  restText->SetText(Texts::Format("txt_TreasureRests", name));
  // The start is on the treasure's own clock, which a test date can shift, so it is converted
  // before the countdown gets it.
  restTime->RunTo(ShamanTreasureManager::OnTrustedClock(next));
}

void ShamanTreasureGiftManager::ShowHint(std::string_view textKey) {
  constexpr float seconds = 1.25f;
  UIGameMessage::DisplayMessage(textKey, items->node->WorldPosition(), seconds);
  The<SoundTrigger>().PlayShamanTreasureLockedGiftClick();
}

// A gift that isn't free keeps its night picture whatever colour its place has, so fading such a
// box changes its footer but not its paper.
std::string ShamanTreasureGiftManager::PictureOf(BackgroundColor colour) const {
  if (!gift_.IsFree()) return "treasure/box-night"_picture;
  if (colour == BackgroundColor::Yellow) return "treasure/box-yellow"_picture;
  return colour == BackgroundColor::Purple ? "treasure/box-plum"_picture : "treasure/box-orange"_picture;
}

void ShamanTreasureGiftManager::ShowBox(BackgroundColor colour) {
  if (!gift_.IsFree()) {
    box->sprite = "treasure/gift-night-closed"_picture;
  } else if (colour == BackgroundColor::Yellow) {
    // A yellow box is still locked between the end of its fade and the end of Unlock, and shows
    // the opening picture for that time.
    box->sprite = isLocked_ ? "treasure/gift-yellow-opening"_picture : "treasure/gift-yellow-open"_picture;
  } else {
    box->sprite =
        colour == BackgroundColor::Purple ? "treasure/gift-plum-closed"_picture : "treasure/gift-orange-closed"_picture;
  }
}

void ShamanTreasureGiftManager::ShowFooter(BackgroundColor colour) {
  bool first = colour == BackgroundColor::Yellow;
  footerBackground->sprite = colour == BackgroundColor::Purple ? secondBoxFooter : thirdBoxFooter;
  // The footer is hidden on the first box, and also where the skin has no picture for it.
  footerBackground->node->SetActive(!first && !footerBackground->sprite.empty());
}

void ShamanTreasureGiftManager::SetBackgroundColor(BackgroundColor colour) {
  panelBackground->sprite = PictureOf(colour);
  // The foreground becomes transparent again, which leaves it ready for the next fade.
  panelForeground->colour.a = 0;
  ShowBox(colour);
  ShowFooter(colour);
}

// Fades the new picture in over the old one, then makes it the background. The footer changes at
// once, the box picture only at the end.
void ShamanTreasureGiftManager::FadeToColor(BackgroundColor colour, float seconds) {
  panelForeground->sprite = PictureOf(colour);
  ShowFooter(colour);
  The<Tweens>().To(*this, panelForeground->colour.a, 1, seconds).OnComplete([this, colour] {
    SetBackgroundColor(colour);
  });
}

void ShamanTreasureGiftManager::SetLocked(bool locked) {
  isLocked_ = locked;
  // Unlock gives the padlock away and clears this reference, so it can be null here. A gift that
  // isn't free shows no padlock even when locked.
  if (lockImage) lockImage->SetActive(locked && gift_.IsFree());
  claimButton->SetLocked(locked);
}

// The padlock turns and grows while it rises for half a second, then flies off for another 0.75.
// The box itself opens after the sum, 1.25 seconds.
void ShamanTreasureGiftManager::Unlock() {
  constexpr float turning = .5f, growing = .3f, rising = .5f, leaving = .75f;
  constexpr Vec2 up{40, 150}, off{260, -1500};
  // A resting gift stays locked when it moves up to the first place.
  if (!gift_.IsFree()) return;
  Node& lock = *lockImage;
  Tweens& tweens = The<Tweens>();
  lock.Get<Image>()->sprite = "treasure/lock-open"_picture;
  // Under the dialog's animation part the padlock no longer belongs to this box, and its last
  // tween destroys it.
  lock.MoveTo(*node->GetInParents<Dialog>()->animationPart, true);
  tweens.RotateTo(lock, -45, turning);
  tweens.ScaleTo(lock, {1.5f, 1.5f}, growing).Eased(ease::OutBack);
  tweens.MoveBy(lock, up, rising).Eased(ease::OutExpo).OnComplete([&lock] {
    The<Tweens>().MoveBy(lock, off, leaving).Eased(ease::InOutExpo).OnComplete([&lock] { lock.world.Destroy(lock); });
  });
  // Cleared now, so that the SetLocked below doesn't touch a node that is flying off or already
  // destroyed.
  lockImage = nullptr;
  unlockEffect->SetActive(true);
  After(.3, [] { The<SoundTrigger>().PlayShamanTreasureNextGiftUnlock(); });
  After(rising + leaving, [this] {
    // The lock has to go first: ShowBox reads it to choose the open picture over the opening one.
    SetLocked(false);
    ShowBox(BackgroundColor::Yellow);
    The<Tweens>().PunchScale(*box->node, {.08f, .08f}, .4f);
  });
}

void ShamanTreasureGiftManager::ClaimAnimation() {
  Node& layer = *node->GetInParents<Dialog>()->animationPart;
  std::vector<Reward> rewards = gift_.Rewards();
  for (size_t i = 0; i < rewards.size(); i++) {
    // Rewards rise one after another, the third after 0.3 seconds. Index i fits the item copies
    // because Init made them from the same Rewards() list.
    After(delayBetweenSpawns * double(i), [this, i, reward = rewards[i], &layer] {
      Node& shown = *items->node->Children()[i];
      ShowRisingReward(layer, shown.WorldPosition(), tumbro::PictureOf(reward.kind), TextOf(reward));
      The<Tweens>().FadeTo(shown, 0, .1f);
    });
  }
  The<SoundTrigger>().PlayButtonClick();
  claimEffect->SetActive(true);
  claimButton->Animate();
}

}  // namespace tumbro
