#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Everything that shows which brick a finger has: it rises and shines, arrows say where it can go, its columns light
// up. Whoever rules the drag moves the brick's node and tells this when it begins and ends.
class BrickGrip final : public Component {
 public:
  static Type Describe();

  Ref<Image> guide;  // the light over its columns

  void Take(Node& brick, int freeLeft, int freeRight);
  // How far the finger pulls beyond what stops the brick, in cells: right is positive.
  void Strain(float cells);
  void Release();
  float LastX() const { return before_; }  // where the brick was that it held last
  Node* Held() const { return brick_.Get(); }

  void Update() override;

 private:
  void LookAhead(float way);
  void Light(bool on);

  Ref<Node> brick_;
  Ref<Node> shine_;
  float leftmost_ = 0, rightmost_ = 0;
  float before_ = 0;  // where it was seen last
  float depth_ = 0;   // its own z, given back when let go
};

}  // namespace tumbro
