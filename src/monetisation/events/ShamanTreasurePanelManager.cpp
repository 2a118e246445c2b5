/*
 * Shows the treasure as a column of three boxes: the current gift and the two that follow. Init
 * takes a copy of the event, applies its skin and builds the boxes; only the first can be claimed.
 * A claim goes through ShamanTreasureManager, which moves the saved progress at once, and the
 * panel then catches up with animations: the rewards rise, earned cards are revealed, and NextGift
 * moves the column up by one. The panel is disabled from the claim until NextGift ends, because
 * the boxes match the progress again only then.
 */
#include "monetisation/events/ShamanTreasurePanelManager.h"

#include <algorithm>

#include "monetisation/events/ShamanTreasureManager.h"
#include "persistence/CardSystemManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "progression/gifts/RisingReward.h"

namespace tumbro {
namespace {

using Paper = ShamanTreasureGiftManager::BackgroundColor;

constexpr size_t shown = 3;
constexpr float step = 408;  // from one box to the next

}  // namespace

Type ShamanTreasurePanelManager::Describe() {
  using P = ShamanTreasurePanelManager;
  return Described<P>(
      "ShamanTreasurePanelManager",
      {Field("giftsPanel", &P::giftsPanel), Field("eventRemainingTimeText", &P::eventRemainingTimeText),
       Field("canvasGroup", &P::canvasGroup), Field("lanterns", &P::lanterns), Field("eventBanner", &P::eventBanner)},
      {}, TypeOf<Dialog>());
}

void ShamanTreasurePanelManager::Created() {
  constexpr float degrees = 3, seconds = 1.7f;
  The<Pictures>().LoadInBackground("treasure");
  for (auto& lantern : lanterns->Children()) {
    lantern->place.rotation = -degrees;
    // Each lantern takes a tenth of a second longer per swing than the one before it, so they
    // drift out of step.
    The<Tweens>()
        .RotateTo(*lantern, degrees, seconds + .1f * float(lantern->SiblingIndex()))
        .Eased(ease::InOutSine)
        .BackAndForth();
  }
}

void ShamanTreasurePanelManager::Destroyed() {
  DialogInTurn::Destroyed();
  // Matches the load in Created.
  The<Pictures>().DropGroup("treasure");
}

void ShamanTreasurePanelManager::Init(const ShamanTreasureEvent& event) {
  activeEvent = event;
  eventRemainingTimeText->RunTo(ShamanTreasureManager::OnTrustedClock(activeEvent.endDate));
  skin_ = The<ShamanTreasureSchedule>().GetEventSkin(activeEvent.id);
  DecorateSkinElements();
  // An empty chain has to stop here, as the boxes below read gifts by index. The countdown and the
  // skin are already in place.
  if (activeEvent.gifts.empty()) return LogError("there is nothing in the shaman's treasure");
  int32_t gift = ShamanTreasureManager::GetCurrentGiftIndex(activeEvent);
  // This is the order from top to bottom, which differs from the order of the enum. At gift 28 of
  // 30 the boxes show 28, 29 and 9.
  for (Paper colour : {Paper::Yellow, Paper::Purple, Paper::Orange}) {
    DecorateGift(gift, colour);
    gift = activeEvent.GetNextGiftIndex(gift, 1);
  }
  PutInPlace();
}

void ShamanTreasurePanelManager::DecorateSkinElements() {
  if (!skin_.eventBanner.empty()) eventBanner->sprite = skin_.eventBanner;
  lanterns->SetActive(!skin_.lantern.empty());
  if (skin_.lantern.empty()) return;
  for (auto& lantern : lanterns->Children()) lantern->Get<Image>()->sprite = skin_.lantern;
}

// Adds a box as the last child of the panel. The order of the calls matters: Init sets the gift,
// and the footers and the lock have to be known before SetBackgroundColor chooses the pictures.
ShamanTreasurePanelManager::Box& ShamanTreasurePanelManager::DecorateGift(int32_t gift, Paper colour) {
  auto& box = *The<Templates>().Make("monetisation/TreasureGift"_template, *giftsPanel).Get<Box>();
  box.Init(
      activeEvent.gifts[size_t(gift)], [this] { ClaimGift(); },
      [this, &box] {
        // Asked at the time of the click, because the first gift changes with each claim. If that
        // one rests, the hint says so instead of pointing to the lock.
        const auto& first = activeEvent.gifts[size_t(ShamanTreasureManager::GetCurrentGiftIndex(activeEvent))];
        box.ShowHint(first.IsFree() ? "txt_TreasureLocked" : "txt_TreasureAllRest");
      });
  box.secondBoxFooter = skin_.secondBoxFooter;
  box.thirdBoxFooter = skin_.thirdBoxFooter;
  box.SetLocked(colour != Paper::Yellow);
  box.SetBackgroundColor(colour);
  return box;
}

// Places count from the top, 0 to 2, and 3 while a new box is added. A place without a box throws.
Ref<ShamanTreasurePanelManager::Box> ShamanTreasurePanelManager::BoxAt(size_t place) const {
  return *giftsPanel->Children().at(place)->Get<Box>();
}

Vec2 ShamanTreasurePanelManager::PlaceOf(size_t place) {
  return {0, -step * float(place)};
}

void ShamanTreasurePanelManager::PutInPlace() {
  for (size_t place = 0; place < giftsPanel->Children().size(); place++) {
    giftsPanel->Children()[place]->place.position = PlaceOf(place);
  }
}

void ShamanTreasurePanelManager::ClaimGift() {
  if (isHiding) return;  // it would come unseen
  std::vector<Reward> rewards = The<ShamanTreasureManager>().ClaimGift(activeEvent);
  if (rewards.empty()) return;
  EnablePanel(false);
  BoxAt(0)->ClaimAnimation();
  The<PlayerNews>().stocksChanged.Raise();
  if (std::ranges::count(rewards, RewardKind::Card, &Reward::kind)) {
    // Waits until the last reward has risen: with three rewards, two gaps of 0.15 seconds plus the
    // time of one rise.
    RevealCards(Box::delayBetweenSpawns * double(rewards.size() - 1) + risingRewardSeconds);
  } else {
    Run(NextGift());
  }
}

// Whoever closes the panel meanwhile sees the cards all the same, once he is free.
void ShamanTreasurePanelManager::RevealCards(double after) {
  // Runs on UILoader, not on the panel, so it outlives it. The panel reference is checked before
  // each use for that reason.
  UILoader::Instance().After(after, [panel = Ref(*this)] {
    auto reveal = [panel] {
      The<CardSystemManager>().StartEarnedCardsAnimation([panel] {
        if (panel) panel->Run(panel->NextGift());
      });
    };
    panel && !panel->IsHiding() ? reveal() : UILoader::Instance().WhenFree(0, reveal);
  });
}

// Fades and unlocks the second box, shrinks the first, slides the column up by one step and adds a
// new third box. The waits follow the lengths of the tweens, so a changed duration has to fit
// both.
Routine ShamanTreasurePanelManager::NextGift() {
  constexpr float fading = .5f, sliding = .6f, growing = .5f, shrinking = .3f;
  Tweens& tweens = The<Tweens>();
  Vec2 nothing, whole{1, 1}, up{0, step}, rest = giftsPanel->place.position;
  co_await Seconds(.3);
  // The progress has already moved, so two steps from it give the gift for the new third box:
  // after claiming gift 5, the current one is 6 and the new box shows 8.
  int32_t next = activeEvent.GetNextGiftIndex(ShamanTreasureManager::GetCurrentGiftIndex(activeEvent), shown - 1);
  BoxAt(1)->FadeToColor(Paper::Yellow, fading);
  co_await Seconds(fading);
  BoxAt(1)->Unlock();
  co_await Seconds(1);
  tweens.ScaleTo(*BoxAt(0)->node, nothing, shrinking);
  co_await Seconds(shrinking);
  tweens.MoveBy(*giftsPanel, up, sliding).Eased(ease::OutBack);
  // Waits 0.1 of the 0.6 seconds of sliding, so that the new box finishes growing just as the
  // slide ends.
  co_await Seconds(sliding - growing);
  BoxAt(2)->FadeToColor(Paper::Purple, growing);
  Box& fresh = DecorateGift(next, Paper::Orange);
  // The old first box is still a child, so the new one is the fourth, at -1224. With the panel 408
  // higher, it appears where the third belongs.
  fresh.node->place.position = PlaceOf(shown);
  fresh.node->place.scale = nothing;
  tweens.ScaleTo(*fresh.node, whole, growing).Eased(ease::OutBack);
  co_await Seconds(growing);
  tweens.Cancel(*giftsPanel);
  // The panel jumps back by one step while the remaining boxes move up by one place. The two
  // cancel out, so nothing seems to move, and the next claim starts from the same position.
  giftsPanel->place.position = rest;
  // Has to be gone at once, as PutInPlace counts the children that are left.
  node->world.DestroyNow(*BoxAt(0)->node);
  PutInPlace();
  EnablePanel(true);
}

}  // namespace tumbro
