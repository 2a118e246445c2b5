/*
 * Turns a finger's place along the node into a value between two ends, and mirrors that value in a
 * bar and a knob. A press or drag becomes a share of the width, `SetNormalised` mixes it into a
 * value, and `Set` limits it, redraws and then tells the listeners. A value written straight to
 * the field is noticed in `Inherit`, which redraws without telling anybody.
 */
#include "platform/widgets/Slider.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Image.h"

namespace tumbro {

Type Slider::Describe() {
  return Described<Slider>(
      "Slider",
      {Field("value", &Slider::value), Field("minimum", &Slider::minimum), Field("maximum", &Slider::maximum),
       Field("whole", &Slider::whole), Field("fill", &Slider::fill), Field("handle", &Slider::handle),
       Field("changed", &Slider::changed)},
      {Operation("Set", &Slider::Set), Operation("SetNormalised", &Slider::SetNormalised)}, TypeOf<Touchable>());
}

float Slider::Value() const {
  // `minimum` may be the larger one, but `clamp` needs its lower bound first.
  float inside = std::clamp(value, std::min(minimum, maximum), std::max(minimum, maximum));
  return whole ? std::nearbyint(inside) : inside;
}

void Slider::Set(float wanted) {
  float before = Value();
  value = wanted;
  // Stored as it counts: with ends 0 and 10, a wish for 12 becomes 10, and a second one tells
  // nobody.
  value = Value();
  Show();
  if (value == before) return;
  // Copies, so that a listener may change the lists, or call `Set` again, while the loops run.
  auto wired = changed;
  auto added = onChange;
  float now = value;
  for (auto& action : wired) node->world.Guard(*this, "changed", action);
  for (auto& listener : added) node->world.Guard(*this, "onChange", [&] { listener(now); });
}

void Slider::Dragged(const Pointer& pointer) {
  Box box = Node::LocalBox(node->Extent(), node->place.pivot);
  if (box.Width() <= 0) return;
  float x = (node->ToWorld().Inverse() * pointer.world).x;
  float share = std::clamp((x - box.left) / box.Width(), 0.f, 1.f);
  SetNormalised(The<Texts>().RightToLeft() ? 1 - share : share);
}

bool Slider::WantsDrag(const Pointer& pointer) const {
  Vec2 way = pointer.position - pointer.start;
  return std::abs(way.x) >= std::abs(way.y);
}

void Slider::Inherit(Look&) {
  if (shown_ != Normalised()) Show();
}

void Slider::Show() {
  shown_ = Normalised();
  float beginning = The<Texts>().RightToLeft() ? 1 : 0;
  // Right to left, a share of 0.3 puts the knob at 0.7 and the bar from 0.7 to 1.
  float at = std::abs(beginning - shown_);
  if (Node* bar = fill.Get()) {
    auto* image = bar->Get<Image>();
    if (image && (image->mode == Image::Mode::Linear || image->mode == Image::Mode::Radial)) {
      image->fill = shown_;
    } else {
      bar->place.anchorMin.x = std::min(beginning, at);
      bar->place.anchorMax.x = std::max(beginning, at);
    }
  }
  if (Node* knob = handle.Get()) knob->place.anchorMin.x = knob->place.anchorMax.x = at;
}

}  // namespace tumbro
