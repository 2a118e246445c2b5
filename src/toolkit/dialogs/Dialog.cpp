/*
 * Takes a modal window from being enabled to being destroyed. Enabling holds the board lock, sets
 * the start pose and plays the way in, whose end runs the start actions. Hiding plays the way out,
 * whose end releases the lock, runs the hide actions, leaves the loader's stack and destroys the
 * node. The two hiding flags, set as soon as hiding begins, keep these paths from crossing.
 */
#include "toolkit/dialogs/Dialog.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

// Names the tweens of this class, so that a cancel reaches these by name.
constexpr std::string_view motion = "Dialog";

}  // namespace

Type Dialog::Describe() {
  return Described<Dialog>(
      "Dialog",
      {Field("animationPart", &Dialog::animationPart), Field("animationType", &Dialog::animationType),
       Field("scaleFrom", &Dialog::scaleFrom), Field("scaleTo", &Dialog::scaleTo)},
      {Operation("Hide", &Dialog::Hide)});
}

Dialog& Dialog::AddOnHideCompleteAction(std::function<void()> action) {
  if (action) OnHideEndActionList.push_back(std::move(action));
  return *this;
}

Dialog& Dialog::SetOnHideCompleteAction(std::function<void()> action) {
  OnHideEndActionList.clear();
  return AddOnHideCompleteAction(std::move(action));
}

Dialog& Dialog::SetOnStartEndAction(std::function<void()> action) {
  OnStartEndActionList.clear();
  if (action) OnStartEndActionList.push_back(std::move(action));
  return *this;
}

void Dialog::BecameEnabled() {
  The<BoardLock>().Hold(*this);
  OnDialogEnabled();
  // The scale and move paths use the part without a check, so the dialog's own node stands in when
  // none was set.
  if (animationType != AnimationType::None && !animationPart) animationPart = node;
  if (animationType == AnimationType::Scale) animationPart->place.scale = scaleFrom;
  if (animationType == AnimationType::Move) animationPart->place.position.x = -1000;
  Show();
}

void Dialog::BecameDisabled() {
  OnDialogDisabled();
  The<BoardLock>().Release(*this);
}

void Dialog::Show() {
  The<SoundTrigger>().PlayPopupOpen();
  // Cleared here, so that a dialog shown again can be hidden again.
  isHiding = isClickedHide = false;
  switch (animationType) {
    case AnimationType::None:
      return After(0, [this] { StartEndActionRun(); });  // whoever pushed it may still add some
    case AnimationType::Scale:
      return ScaleAnimationIn();
    case AnimationType::Move:
      return MoveAnimationIn();
  }
}

void Dialog::Hide() {
  // A second call while it leaves would play the sound again and start another way out.
  if (isClickedHide) return;
  The<SoundTrigger>().PlayPopupClose();
  isClickedHide = isHiding = true;
  // A way in that is still under way would pull the same part in the other direction.
  if (animationPart) The<Tweens>().Cancel(*animationPart, motion);
  switch (animationType) {
    case AnimationType::None:
      return HideAndCleanUp();
    case AnimationType::Scale:
      return ScaleAnimationOut();
    case AnimationType::Move:
      return MoveAnimationOut();
  }
}

void Dialog::HideAndCleanUp() {
  // Once the node is doomed the hide actions have had their turn; another call mustn't run them
  // again.
  if (node->Doomed()) return;
  isHiding = true;
  // Released before the actions run, so that they no longer find the board held by this dialog.
  The<BoardLock>().Release(*this);
  for (size_t i = 0; i < OnHideEndActionList.size(); ++i) {  // an action may add others
    // A copy, because an action that adds another may make the vector move its elements while this
    // one runs.
    auto action = OnHideEndActionList[i];
    node->world.Guard(*this, "hide end action", action);
  }
  LeaveStack();
  node->world.Destroy(*node);
}

void Dialog::LeaveStack() {
  if (auto* canvas = node->GetInParents<UILoader>()) canvas->RemoveDialog(*this);
}

void Dialog::Destroyed() {  // perhaps without having been hidden
  LeaveStack();
}

void Dialog::StartEndActionRun() {
  node->world.Guard(*this, "start end action", [this] {
    // An action that hides the dialog ends the loop: those after it were meant for an open one.
    for (size_t i = 0; i < OnStartEndActionList.size() && !isHiding; ++i) {
      auto action = OnStartEndActionList[i];
      action();
    }
  });
}

// A dialog with a fade group comes out of the air instead of popping up.
void Dialog::Fade(float to, float seconds) {
  auto* group = node->Get<FadeGroup>();
  if (!group) return;
  // Only fading in resets the alpha. Fading out begins at the current value, so hiding halfway in
  // doesn't flash.
  if (to == 1) group->alpha = 0;
  The<Tweens>().Cancel(*this, motion);
  // Halfway through a fade from 1 to 0 the cubic has covered .5 * .5 * .5 = .125 of the way, so
  // alpha is still .875.
  Ease ease = to == 0 ? ease::InCubic : ease::Linear;  // whoever leaves is seen until it has moved
  The<Tweens>().To(*this, group->alpha, to, seconds).Eased(ease).Named(motion);
}

void Dialog::ScaleAnimationIn() {
  animationPart->place.scale = scaleFrom;
  Fade(1, .12f);
  The<Tweens>().ScaleTo(*animationPart, scaleTo, .3f).Eased(ease::OutBack).Named(motion).OnComplete([this] {
    StartEndActionRun();
  });
}

void Dialog::ScaleAnimationOut() {
  Fade(0, .3f);
  The<Tweens>().ScaleTo(*animationPart, scaleFrom, .3f).Eased(ease::InBack).Named(motion).OnComplete([this] {
    HideAndCleanUp();
  });
}

void Dialog::Slide(float from, float to, float seconds, Ease ease, std::function<void()> then) {
  The<Tweens>()
      .ValueTo(*animationPart, from, to, seconds, [this](float x) { animationPart->place.position.x = x; })
      .Eased(ease)
      .Named(motion)
      .OnComplete(std::move(then));
}

void Dialog::MoveAnimationIn() {
  Fade(1, .2f);
  Slide(-700, 0, .5f, ease::OutBack, [this] { StartEndActionRun(); });
}

void Dialog::MoveAnimationOut() {
  Fade(0, .3f);
  // Starts where the part is now, so that hiding during the way in doesn't make it jump.
  Slide(animationPart->place.position.x, -1000, .3f, ease::InBack, [this] { HideAndCleanUp(); });
}

}  // namespace tumbro
