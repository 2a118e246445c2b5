#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// For panels that open anywhere: over the board they stand below the monster's head, which stays in the light.
class HeadInLight final : public Component {
 public:
  static Type Describe() {
    return Described<HeadInLight>("HeadInLight",
                                  {Field("panel", &HeadInLight::panel), Field("shade", &HeadInLight::shade)});
  }

  Ref<Node> panel;
  Ref<Image> shade;

  void Created() override;
};

}  // namespace tumbro
