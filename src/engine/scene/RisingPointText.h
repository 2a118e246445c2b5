#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// A text that rises for a second and is gone: opaque at first, fading at the end.
class RisingPointText final : public Component {
 public:
  static Type Describe();

  float riseSpeed = 1;  // units a second
  float seconds = 1;
  float fadingFrom = .8f;  // share of the time

  void Setup(const std::string& text, const Colour& colour);
  void Created() override;
  void Update() override;

 private:
  float passed_ = 0;
  float alpha_ = 1;
};

}  // namespace tumbro
