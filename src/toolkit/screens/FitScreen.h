#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Makes a window on a list as high as the list, as long as the screen has room for it. What is longer scrolls.
class FitScreen final : public Component {
 public:
  static Type Describe();

  Ref<Node> content;
  float others = 0;     // the height that the screen needs for all else
  bool glides = false;  // when the list grows

  void BecameEnabled() override { Fit(1); }
  void Update() override;

 private:
  void Fit(float share);  // of the way to its new height
};

}  // namespace tumbro
