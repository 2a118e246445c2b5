#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

// On a button with an icon and words beside it: they stay close together and stand in the middle as one, however short
// the words are. The words' box says how long they may become.
class IconAndWords final : public Component {
 public:
  static Type Describe();

  Ref<Label> words;

  void BecameEnabled() override;
  void Inherit(Look&) override;
};

}  // namespace tumbro
