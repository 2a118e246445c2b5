#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Rows of a list that a button brings in.
class MoreRows final : public Component {
 public:
  static Type Describe();

  Ref<Node> moreButton;
  std::vector<Ref<Node>> others;
  bool toTheEnd = false;  // the list goes to them

  void MoreButtonOnClick();
};

}  // namespace tumbro
