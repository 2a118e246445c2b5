#pragma once
#include "platform/paint/Groups.h"
#include "platform/widgets/ScrollView.h"

namespace tumbro {

// A sign at a window's edge that is there as long as what it shows goes on beyond.
class MoreBeside final : public Component {
 public:
  static Type Describe();

  Ref<ScrollView> view;
  bool left = false;  // else at its right edge

  void LateUpdate() override;
};

}  // namespace tumbro
