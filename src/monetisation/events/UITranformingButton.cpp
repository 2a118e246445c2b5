/*
 * Runs a button that either acts or shakes, and later turns into a tick. Click only passes the tap
 * on to onClick or disabledClick; the owner sets both and calls Animate itself when the deed is
 * done. From then on done_ stays set and further taps do nothing.
 */
#include "monetisation/events/UITranformingButton.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type UITranformingButton::Describe() {
  using B = UITranformingButton;
  return Described<B>("UITranformingButton",
                      {Field("beforeClickRect", &B::beforeClickRect), Field("afterClickRect", &B::afterClickRect),
                       Field("button", &B::button), Field("text", &B::text)});
}

void UITranformingButton::Created() {
  afterClickRect->node->SetActive(false);
  button->onClick = {[this] { Click(); }};
}

void UITranformingButton::SetLocked(bool locked) {
  constexpr Colour onGreen = Tone(0x1F5410), onWood = Tone(0x5A2A10);
  // A new button starts out locked, so it shakes until SetLocked(false) is called.
  isLocked_ = locked;
  button->node->Get<Image>()->sprite = locked ? "ui/button-wood"_picture : "ui/button-green"_picture;
  text->line = locked ? onWood : onGreen;
}

void UITranformingButton::Click() {
  constexpr float degrees = 5, seconds = .2f;
  if (done_) return;
  if (isLocked_) {
    The<Tweens>().ShakeRotation(*node, degrees, seconds);
    disabledClick();
  } else {
    onClick();
  }
}

void UITranformingButton::Animate() {
  constexpr float leaving = .2f, coming = .3f;
  // Set before the tweens start, so a second tap during the change can't run onClick again.
  done_ = true;
  Tweens& tweens = The<Tweens>();
  Node& before = *beforeClickRect->node;
  Node& after = *afterClickRect->node;
  after.SetActive(true);
  after.place.scale = {};
  afterClickRect->alpha = 0;
  tweens.FadeTo(before, 0, leaving).Eased(ease::InBack).OnComplete([&before] { before.SetActive(false); });
  tweens.ScaleTo(before, {}, leaving);
  tweens.FadeTo(after, 1, coming).Eased(ease::OutBack);
  // The tick fades in from the start but has no size until the old face is gone: it grows from .2
  // to .5 seconds, and the sound comes at .3.
  tweens.ScaleTo(after, {1, 1}, coming).Eased(ease::OutBack).Delayed(leaving);
  After(coming, [] { The<SoundTrigger>().PlayShamanTreasureAfterClaimTickAppear(); });
}

}  // namespace tumbro
