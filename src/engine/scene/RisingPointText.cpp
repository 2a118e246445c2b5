/*
 * Moves a label upwards, fades it towards the end of its time and then destroys its node.
 */
#include "engine/scene/RisingPointText.h"

#include <algorithm>

#include "platform/paint/Label.h"

namespace tumbro {

Type RisingPointText::Describe() {
  return Described<RisingPointText>(
      "RisingPointText", {Field("riseSpeed", &RisingPointText::riseSpeed), Field("seconds", &RisingPointText::seconds),
                          Field("fadingFrom", &RisingPointText::fadingFrom)});
}

void RisingPointText::Setup(const std::string& text, const Colour& colour) {
  auto* label = node->Get<Label>();
  label->text = text;
  label->colour = colour;
  // Update computes the label's alpha from this value each frame, so a new colour's alpha must be
  // kept here too.
  alpha_ = colour.a;
}

void RisingPointText::Created() {
  alpha_ = node->Get<Label>()->colour.a;
}

void RisingPointText::Update() {
  float delta = node->world.clock.delta;
  passed_ += delta;
  node->place.position.y += riseSpeed * delta;
  float share = passed_ / seconds;
  // With `fadingFrom` at .8, the text is full until 80% of its time and half gone at 90%. A value
  // of 1 would divide by zero.
  node->Get<Label>()->colour.a = alpha_ * std::clamp((1 - share) / (1 - fadingFrom), 0.f, 1.f);
  if (share >= 1) node->world.Destroy(*node);
}

}  // namespace tumbro
