/*
 * Turns a pointer's touches into a press look, a sound and a click. The handlers drive look_, and
 * Inherit puts its state on what is drawn. Click runs the wired actions before the listeners, each
 * through the world's Guard.
 */
#include "platform/widgets/Button.h"

#include "platform/base/Services.h"
#include "platform/sound/Sounds.h"

namespace tumbro {

Type Button::Describe() {
  return Described<Button>(
      "Button",
      {Field("clicked", &Button::clicked), Field("sound", &Button::sound), Field("bySlide", &Button::bySlide)},
      {Operation("Click", &Button::Click)}, TypeOf<Touchable>());
}

void Button::Click() {
  // Copies: a listener may replace the lists, or destroy the button.
  auto wired = clicked;
  auto added = onClick;
  for (auto& action : wired) node->world.Guard(*this, "clicked", action);
  for (auto& listener : added) node->world.Guard(*this, "onClick", listener);
}

void Button::Pressed(const Pointer&) {
  look_.Press(*node);
  if (!sound.empty()) The<Sounds>().Play(sound);
}

void Button::Dragged(const Pointer& pointer) {
  // look_ ignores a repeated press or release, so this may run at every move.
  if (CoversNow(pointer.world) && !pointer.Slid()) {
    look_.Press(*node);
  } else {
    look_.Release(*node);
  }
}

void Button::Released(const Pointer& pointer, bool inside) {
  // Must come before Click, whose listeners may destroy the button.
  look_.Release(*node);
  if (inside || (bySlide && pointer.Slid())) Click();
}

void Button::Cancelled(const Pointer&) {
  look_.Release(*node);
}
void Button::BecameDisabled() {
  look_.Rest(*node);
}
void Button::Inherit(Look& look) {
  look_.Apply(*node, look);
}

}  // namespace tumbro
