// Shows how much the player owns of what a finished layer brings, as long as that is on its way.
#pragma once
#include "persistence/records/RewardKind.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

class LayerPurse final : public Component {
 public:
  static Type Describe();

  Ref<Image> icon;
  Ref<Label> number;

  void Open(RewardKind, int32_t amount);  // it has been paid already
  void Receive();                         // it has arrived

 private:
  int32_t shown_ = 0, owned_ = 0;
  int coming_ = 0;  // a quick player has finished the next layer meanwhile
};

}  // namespace tumbro
