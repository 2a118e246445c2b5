#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

// On a button: its icon keeps close to its words, and both together stand in the middle, however long the words are.
class IconAndWords final : public Component {
 public:
  static Type Describe();

  Ref<Node> icon;
  std::vector<Ref<Label>> words;  // one below the other, or one in place of the other
  float gap = 22;

  void LateUpdate() override;
};

}  // namespace tumbro
