#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// A picture that explains the shamo, as the player's language reads it. Languages without one of their own have the
// Latin one.
class shamoExplanationLanguageHandler final : public Component {
 public:
  static Type Describe();

  Ref<Node> chinese, traditionalChinese, japanese, arabic, Korean, russian, latinLanguages;

  void Created() override;
};

}  // namespace tumbro
