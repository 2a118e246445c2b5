/*
 * Flips a two-state switch on release, swaps the node's sprite to match and then tells the
 * listeners. A direct write to `on` is noticed in `Inherit`, which swaps the sprite silently.
 */
#include "platform/widgets/Toggle.h"

#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "platform/sound/Sounds.h"

namespace tumbro {

Type Toggle::Describe() {
  return Described<Toggle>(
      "Toggle",
      {Field("on", &Toggle::on), Field("onSprite", &Toggle::onSprite), Field("offSprite", &Toggle::offSprite),
       Field("changed", &Toggle::changed), Field("sound", &Toggle::sound)},
      {Operation("Set", &Toggle::Set), Operation("Flip", &Toggle::Flip)}, TypeOf<Touchable>());
}

void Toggle::Set(bool wanted) {
  if (on == wanted) return;
  on = wanted;
  ShowState();
  // Copies, so that a listener may change the lists while the loops run.
  auto wired = changed;
  auto added = onChange;
  for (auto& action : wired) node->world.Guard(*this, "changed", action);
  for (auto& listener : added) node->world.Guard(*this, "onChange", [&] { listener(wanted); });
}

void Toggle::ShowState() {
  shown_ = on;
  if (auto* image = node->Get<Image>()) image->sprite = on ? onSprite : offSprite;
}

void Toggle::Pressed(const Pointer&) {
  look_.Press(*node);
  if (!sound.empty()) The<Sounds>().Play(sound);
}

// People also slide it to its other side.
void Toggle::Released(const Pointer& pointer, bool) {
  look_.Release(*node);
  if (CoversNow(pointer.world)) Flip();
}

void Toggle::Cancelled(const Pointer&) {
  look_.Release(*node);
}
void Toggle::BecameEnabled() {
  // Not left to `Inherit`: `shown_` begins as false, so a toggle that begins switched off would
  // look up to date there and not get its `offSprite`.
  ShowState();
}
void Toggle::BecameDisabled() {
  look_.Rest(*node);
}

void Toggle::Inherit(Look& look) {
  if (shown_ != on) ShowState();
  look_.Apply(*node, look);
}

}  // namespace tumbro
