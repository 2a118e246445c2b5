#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// An arrow that says: there is a building that you can upgrade now.
class AnnouncerRemark final : public Component {
 public:
  enum class TribeNames : int32_t { overall = -1 };  // in any tribe; else the tribe's id
  static Type Describe();

  TribeNames name_ = TribeNames::overall;
  Ref<Node> newArrow;

  void Started() override;

 private:
  void Show();
};
EnumNames<AnnouncerRemark::TribeNames> Names(AnnouncerRemark::TribeNames*);

}  // namespace tumbro
