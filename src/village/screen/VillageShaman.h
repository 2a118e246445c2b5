#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class TribeElements;

// The shaman stands on the land, and walks after whoever looks at another part of it. He watches buildings grow, and
// rejoices with each in its own way.
class Shaman_tribe_Animation final : public Component {
 public:
  static Type Describe();

  void GetHappy(int happiness);  // -1: any way

  void Created() override;
  void LateUpdate() override;

 private:
  void Watch(const TribeElements&);
  void Face(bool left);
  void Follow(float view, float seconds);

  float atStart_ = 0;  // on the screen, as designed
  float at_ = 0;       // on the land
  float lastView_ = 0;
  float rested_ = 0;  // seconds since the view moved
};

}  // namespace tumbro
