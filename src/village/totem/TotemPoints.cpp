/*
 * Shows wisdom arriving at a totem. A gain makes an icon and a floating number; the icon rises,
 * waits and flies to the totem, and a little later the bar appears above the roof and fills. These
 * steps are tied together by their delays alone, so a change to one means checking the others. The
 * bar fades by itself, and a new gain starts its time again.
 */
#include "village/totem/TotemPoints.h"

#include <algorithm>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "village/buildings/TribeElements.h"
#include "village/screen/VisualPart.h"
#include "village/shamo/WisdomManager.h"

namespace tumbro {

Type TotemPointBar::Describe() {
  return Described<TotemPointBar>("TotemPointBar",
                                  {Field("cg", &TotemPointBar::cg), Field("barCurrent", &TotemPointBar::barCurrent)});
}

void TotemPointBar::Created() {
  cg->alpha = 0;
}

void TotemPointBar::InitBar(int32_t currentAmount, int32_t addedAmount, int32_t maxAmount, int level, int maxLevel) {
  constexpr std::string_view fading = "FadeOut";
  constexpr float filling = .7f;
  Tweens& tweens = The<Tweens>();
  // An earlier gain's fade, waiting or running, would hide the bar too soon.
  CancelCalls(fading);
  tweens.Cancel(*cg);
  tweens.Cancel(*barCurrent);
  cg->alpha = 1;
  After(
      2, [this] { FadeOut(); }, fading);
  node->place.scale = {.8f, .8f};
  tweens.ScaleTo(*node, {1, 1}, .1f).Eased(ease::OutBack);
  // At the last level, or with more than the price, the bar is full at once, without rolling.
  if (level == maxLevel || currentAmount + addedAmount > maxAmount) return barCurrent->SetNormalised(1);
  float whole = float(std::max(1, maxAmount));
  barCurrent->SetNormalised(float(currentAmount) / whole);
  // With 30 before, 20 added and a price of 100, it rolls from .3 to .5.
  tweens.To(*barCurrent, barCurrent->value, float(currentAmount + addedAmount) / whole, filling).Eased(ease::InQuad);
}

void TotemPointBar::FadeOut() {
  The<Tweens>().To(*cg, cg->alpha, 0, .2f);
}

Type TotemHitReciever::Describe() {
  return Described<TotemHitReciever>("TotemHitReciever", {}, {}, TypeOf<HitReciever>());
}

void TotemHitReciever::OnReceive(Vec2) {
  constexpr float lean = 5, seconds = .5f;
  auto* building = node->GetInParents<VisualPart>();
  if (building) The<Tweens>().PunchRotation(*building->permanentSprite->node, lean, seconds);
}

Type HarvestIcon::Describe() {
  return Described<HarvestIcon>("HarvestIcon", {}, {}, TypeOf<HitAnimator>());
}

void HarvestIcon::Started() {
  constexpr float growing = .6f, waiting = .9f, rise = 200;
  The<Tweens>().ScaleTo(*node, node->place.scale * 2, growing).Eased(ease::OutCubic);
  The<Tweens>().MoveBy(*node, {0, rise}, growing).Eased(ease::OutSine);
  // By now the icon has grown and hung still for .3 seconds. Its destination must be set before
  // this; GenerateHarvestIcons does so right after making it.
  After(waiting, [this] { Move(Pattern::powerIn); });
}

Type HarvestAnimator::Describe() {
  return Described<HarvestAnimator>("HarvestAnimator",
                                    {Field("totem", &HarvestAnimator::totem), Field("bar", &HarvestAnimator::bar)});
}

void HarvestAnimator::Created() {
  The<WisdomManager>().changed.Add(*this, [this](float added) {
    // Spending comes as a negative difference and is passed over, like gains below one.
    if (added >= 1) GenerateHarvestIcons(int32_t(added));
  });
}

void HarvestAnimator::GenerateHarvestIcons(int32_t amount) {
  // Counted from the making of the icon, which sets out at .9, so the bar comes .4 seconds after
  // that.
  constexpr float landing = 1.3f, above = 60;
  Node& icon = The<Templates>().Make("village/WisdomPoint"_template, *node);
  icon.Get<HarvestIcon>()->destination = totem;
  ShowFloatingText(amount, icon.place.position);
  After(landing, [this, amount] {
    const TribeElements& building = *node->GetInParents<TribeElements>();
    bar->node->place.position.y = building.node->Get<VisualPart>()->Roof() + above;
    int32_t now = The<WisdomManager>().Whole();
    // The amount before the gain is worked out backwards: 50 now and 20 gained start the bar at
    // 30.
    bar->InitBar(now - amount, amount, building.upgradeManager.Cost(), building.GetCurrentLevel(), lastLevel);
  });
}

void HarvestAnimator::ShowFloatingText(int32_t amount, Vec2 origin) {
  constexpr float rise = 100, seconds = 1;
  Node& text = The<Templates>().Make("village/WisdomText"_template, *node);
  text.place.position = origin;
  text.Get<Label>()->SetText("+" + ShownNumber(amount));
  The<Tweens>().MoveBy(text, {0, rise}, seconds);
  // The fade fills the last .3 of the second in which the text rises. Each gain makes its own
  // text, so it is destroyed at the end.
  The<Tweens>().FadeTo(text, 0, .3f).Delayed(seconds - .3f).OnComplete([&text] { text.world.Destroy(text); });
}

}  // namespace tumbro
