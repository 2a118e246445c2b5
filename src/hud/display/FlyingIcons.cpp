/*
 * Flies the HUD's icons to their targets and removes them afterwards. The combo icons,
 * BonusGemIcon and AnimatedGem set off by themselves as soon as they have started. A PresentIcon
 * waits for one of its Initiate calls, which dresses it through Begin and then lays out the flight
 * in fractions of the given seconds. Targets are found by node name at that moment, with a
 * fallback where the node may be missing, so a panel that moves later is not followed.
 */
#include "hud/display/FlyingIcons.h"

#include <algorithm>

#include "engine/turn/GameEngineTimeBased.h"
#include "hud/display/PresentBlockPanel.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/PresentObject.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr Vec2 small = {.4f, .4f};
constexpr Vec2 full = {1, 1};

Vec2 PlaceOf(std::string_view name, Vec2 otherwise) {
  Node* node = The<World>().Find(name);
  return node ? node->WorldPosition() : otherwise;
}

// So large that a picture on the board looks as it does in the gem counter.
Vec2 SizeInCounter() {
  constexpr float cell = 104;
  Node* counter = The<World>().Find("GemsIconInGame");
  if (!counter) return small;
  Matrix shown = counter->ToWorld();
  // The length of the x axis after the transform is the scale, whatever the rotation: a = .003 and
  // b = .004 give .005, and a size of .52.
  float size = Vec2{shown.a, shown.b}.Length() * cell;
  return {size, size};
}

// Dims at once and grows bright again. Of several that overlap, the last one wins.
void Flash(std::string_view panel) {
  constexpr std::string_view flash = "flash";
  Node* node = The<World>().Find(panel);
  auto* image = node ? node->Get<Image>() : nullptr;
  if (!image) return;
  // Cancels by name, so other tweens on the same image go on.
  The<Tweens>().Cancel(*image, flash);
  The<Tweens>().ValueTo(*image, .85f, 1, .4f, [image](float v) { image->colour = {v, v, v, 1}; }).Named(flash);
}

void FlyToPanel(Node& icon, std::string_view panel, std::function<void()> counted) {
  constexpr float flight = .5f;
  Tweens& tweens = The<Tweens>();
  Whim& whim = The<Whim>();
  // Without the panel the icon stays where it is and merely fades.
  Vec2 target = PlaceOf(panel, icon.WorldPosition());
  tweens.MoveToWorld(icon, target, flight).Eased(ease::InBack);
  // The fade ends between .4 and 1.2 seconds after the start, different for each icon, so the
  // panel counts them one by one and not all at once.
  float wait = whim.Range(.2f, .7f), fade = whim.Range(.2f, .5f);
  tweens.FadeTo(icon, 0, fade)
      .Delayed(wait)
      .OnStart([] { The<SoundTrigger>().PlayComboEffect1(); })
      .OnComplete([panel, counted = std::move(counted)] {
        if (counted) counted();
        Flash(panel);
      });
  // Waits for the longer of flight and fade, plus a little, so that `counted` has run before the
  // icon goes. With .2 and .2 the flight decides and the icon lasts .55 seconds; with .7 and .5 it
  // lasts 1.25.
  tweens.Wait(icon, std::max(flight, wait + fade) + .05f).OnComplete([&icon] { icon.world.Destroy(icon); });
}

Vec2 BottomTarget(const Reward& present) {
  constexpr Vec2 bottom = {3.5f, -2};
  auto booster = BoosterOf(present.kind);
  // Boosters fly to their own button, all else to the gem counter, and if that node is missing to
  // a point below the board.
  return PlaceOf(booster ? BoosterKinds::Of(*booster).button : "GemsIconInGame", bottom);
}

}  // namespace

void ComboScoreIcon::Started() {
  constexpr std::array pulses = {iOSFeedbackType::ImpactLight, iOSFeedbackType::ImpactMedium,
                                 iOSFeedbackType::ImpactHeavy};
  Whim& whim = The<Whim>();
  iOSFeedbackType pulse = whim.Pick(pulses);
  iOSHapticFeedback& haptics = iOSHapticFeedback::Instance();
  // Timed on the haptics and not on this icon, which may be gone before a wait of up to one second
  // is over.
  haptics.After(whim.Range(0.f, 1.f), [&haptics, pulse] { haptics.Trigger(pulse); });
  FlyToPanel(*node, "pnlScore", {});
}

void ComboTimeIcon::Started() {
  // The time is added when the icon has faded, not when the combo is made. If the clock no longer
  // exists by then, nothing is added.
  FlyToPanel(*node, "imgClock", [] {
    if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) clock->AddTime(1);
  });
}

void BonusGemIcon::Started() {
  // Has the counter's size from the start, so the flight needs no scaling.
  node->place.scale = SizeInCounter();
  Vec2 counter = PlaceOf("GemsIconInGame", node->WorldPosition());
  Fly(*node, {counter, 1.5f, ease::InSine});
}

void AnimatedGem::Started() {
  Whim& whim = The<Whim>();
  float seconds = whim.Range(2.4f, 2.7f);
  // Movement and fade share one curve and one duration, so the gem vanishes just as it reaches its
  // destination.
  auto path = whim.Below(2) ? ease::InCubic : ease::InQuart;
  The<Tweens>().MoveTo(*node, destination, seconds).Eased(path);
  The<Tweens>().FadeTo(*node, 0, seconds).Eased(path).OnComplete([this] { node->world.Destroy(*node); });
}

void PresentIcon::Begin(const Reward& present, float scale, float seconds) {
  auto booster = BoosterOf(present.kind);
  const Skin& skin = The<SkinManager>().GetCurrentSkin();
  node->Get<Image>()->sprite = booster ? skin.GetBoosterIcon(*booster, SkinBoosterIconType::NORMAL) : gem;
  node->place.scale = {scale, scale};
  // The icon's life ends here for every kind of flight. Tweens added by the callers must therefore
  // fit into `seconds`, delay included.
  The<Tweens>().Wait(*node, seconds).OnComplete([this] { node->world.Destroy(*node); });
}

void PresentIcon::InitiateFromBlockToPanel(const Reward& present, float seconds) {
  Begin(present, .4f, seconds);
  Tweens& tweens = The<Tweens>();
  // Of 3 seconds the first .9 take it to the middle of the board, where the sound plays. It rests
  // until 1.5 and reaches the panel at 3.
  tweens.MoveToWorld(*node, {3.5f, 4.5f}, .3f * seconds).Eased(ease::OutExpo).OnComplete([] {
    The<SoundTrigger>().PlayPresentBlockCleared();
  });
  Vec2 panel = The<PresentBlockPanel>().Position();
  tweens.MoveToWorld(*node, panel, .5f * seconds).Delayed(.5f * seconds).Eased(ease::OutCirc);
  // Growing and shrinking keep the same times as the two legs of the flight, so it is at full size
  // while it rests.
  tweens.ScaleTo(*node, full, .3f * seconds).Eased(ease::OutCirc);
  tweens.ScaleTo(*node, small, .5f * seconds).Delayed(.5f * seconds).Eased(ease::InOutQuad);
}

void PresentIcon::InitiateFromBlockToPopup(const Reward& present, float seconds) {
  Begin(present, .4f, seconds);
  The<Tweens>().MoveToWorld(*node, {3.5f, 4}, seconds).Eased(ease::OutExpo).OnComplete([] {
    The<SoundTrigger>().PlayPresentBlockCleared();
  });
  // Stays at full size at the end, since the popup takes over from there.
  The<Tweens>().ScaleTo(*node, full, seconds).Eased(ease::OutCirc);
}

void PresentIcon::InitiateFromPopupToPanel(const Reward& present, float seconds) {
  Begin(present, 1, seconds);
  Vec2 panel = The<PresentBlockPanel>().Position();
  // Rests for the first .4 of the time, then flies: with 3 seconds it leaves at 1.2 and arrives at
  // 3.
  The<Tweens>().MoveToWorld(*node, panel, .6f * seconds).Delayed(.4f * seconds).Eased(ease::OutCirc);
  The<Tweens>().ScaleTo(*node, small, .6f * seconds).Delayed(.4f * seconds).Eased(ease::InOutQuad);
}

void PresentIcon::ToBottomUI(const Reward& present, float scale, float seconds) {
  Begin(present, scale, seconds);
  The<Tweens>().MoveToWorld(*node, BottomTarget(present), seconds).Eased(ease::InQuad);
  // Grows during the first half and shrinks during the second, while the flight runs through both.
  The<Tweens>().ScaleTo(*node, full, .5f * seconds).Eased(ease::OutCubic);
  // A gem arrives as large as the one in the counter, a booster at the small size.
  Vec2 arrives = BoosterOf(present.kind) ? small : SizeInCounter();
  The<Tweens>().ScaleTo(*node, arrives, .5f * seconds).Delayed(.5f * seconds).Eased(ease::InCubic);
}

}  // namespace tumbro
