#pragma once
#include "platform/base/Ref.h"

namespace tumbro {

class FadeGroup;
class Node;
class Visible;

// Sets how opaque a node is: as one with its fade group, else its picture or text.
class AlphaHolder {
 public:
  AlphaHolder() = default;
  explicit AlphaHolder(Node& owner);
  void SetAlpha(float alpha);

 private:
  Ref<FadeGroup> group_;
  Ref<Visible> visible_;
};

}  // namespace tumbro
