#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// An arrow that says: there is a building that you can upgrade now.
class AnnouncerRemark final : public Component {
 public:
  static constexpr int overall = -1;
  static Type Describe();

  int name_ = overall;  // or a tribe's id
  Ref<Node> newArrow;

  void Started() override;

 private:
  void Show();
};

}  // namespace tumbro
