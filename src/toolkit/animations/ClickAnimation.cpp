/*
 * Shrinks a node while it is pressed, lets it spring back, and tells clicks from presses that
 * slide off. Pressed runs part1 so that it stays down; Released and Leave run part2. isDragged
 * holds from the press until the release or the leaving, so a press that has left can't click any
 * more.
 */
#include "toolkit/animations/ClickAnimation.h"

#include <algorithm>

#include "platform/scene/World.h"

namespace tumbro {

Type OnClicked_ScaleAnimation::Describe() {
  using O = OnClicked_ScaleAnimation;
  return Described<O>(
      "OnClicked_ScaleAnimation",
      {Field("effect", &O::effect), Field("timeToDecreaseTheScale", &O::timeToDecreaseTheScale),
       Field("timeToIncreaseTheScale", &O::timeToIncreaseTheScale), Field("ScaleUpTuner", &O::ScaleUpTuner)},
      {}, TypeOf<BaseAnimation>());
}

TWEEN& OnClicked_ScaleAnimation::Tween() {
  // Made on first use, so neither part needs a Started before it.
  if (!tween) Initialize(*node);
  return *tween;
}

void OnClicked_ScaleAnimation::part1_OnClickAnimation(bool independent, float FixedDuration) {
  float seconds = FixedDuration == -1 ? timeToDecreaseTheScale : FixedDuration;
  OnFinish back;
  // Left empty for an independent press: the node stays at effect until part2 is called.
  if (!independent) back = [this] { part2_OnClickAnimation(); };
  Tween().Initialize("OnClickpart1", node->place.scale, Vec2{effect, effect}, seconds, ScaleOf(*node),
                     independent ? Pattern::backOut : Pattern::powerOut, false, false, 2, back);
}

void OnClicked_ScaleAnimation::part2_OnClickAnimation() {
  float remaining = Tween().GetHowMuchTimeIsRemained(0);
  // A quick tap: with .1 seconds left the press is run again in .05, not .01, and comes back here
  // as it finishes. Otherwise it would spring back from a scale that had hardly changed.
  if (remaining > 0) return part1_OnClickAnimation(false, std::max(remaining / 10, .05f));
  Tween().Initialize("OnClickPart2", node->place.scale, Vec2{1, 1}, timeToIncreaseTheScale, ScaleOf(*node),
                     Pattern::elasticOut, false, false, ScaleUpTuner);
}

Type Button_Click_3Level::Describe() {
  using B = Button_Click_3Level;
  return Described<B>("Button_Click_3Level",
                      {Field("OnClick", &B::OnClick), Field("OnDraggedChanged", &B::OnDraggedChanged),
                       Field("myScaleAnimation", &B::myScaleAnimation)},
                      {}, TypeOf<Touchable>());
}

void Button_Click_3Level::SetDragged(bool dragged) {
  // A copy, so an action may change the list during the loop. The flag follows after them: they
  // still see the old IsDragged().
  auto told = OnDraggedChanged;
  for (auto& action : told) node->world.Guard(*this, "OnDraggedChanged", action);
  isDragged = dragged;
}

void Button_Click_3Level::Pressed(const Pointer&) {
  if (myScaleAnimation) myScaleAnimation->part1_OnClickAnimation(true);
  SetDragged(true);
}

void Button_Click_3Level::Dragged(const Pointer& pointer) {
  if (!CoversNow(pointer.world)) Leave();
}

void Button_Click_3Level::Released(const Pointer&, bool inside) {
  if (!isDragged) return;
  if (!inside) return Leave();
  if (myScaleAnimation) myScaleAnimation->part2_OnClickAnimation();
  SetDragged(false);
  // Both lists are copied before the first action runs: what an action adds is heard from the next
  // click on.
  auto wired = OnClick;
  auto added = clicked;
  for (auto& action : wired) node->world.Guard(*this, "OnClick", action);
  for (auto& listener : added) node->world.Guard(*this, "clicked", listener);
}

void Button_Click_3Level::Leave() {
  if (!isDragged) return;
  SetDragged(false);
  if (myScaleAnimation) myScaleAnimation->part2_OnClickAnimation();
}

}  // namespace tumbro
