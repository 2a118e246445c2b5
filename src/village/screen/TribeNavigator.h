#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Two buttons that lead to the neighbouring tribes, as far as they are open.
class TribeNavigator final : public Component {
 public:
  static Type Describe();

  Ref<Node> next, previous;
  Ref<Label> nextNumber, previousNumber;

  void GotoNextTribe();
  void GotoPrevious();

  void Created() override;

 private:
  void Show();
};

}  // namespace tumbro
