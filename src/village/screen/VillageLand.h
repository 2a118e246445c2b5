// The land that a tribe lives on: fetches its pictures, lies in the middle of the world, and takes fingers that don't
// mean a building.
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/input/Touchable.h"
#include "platform/scene/Node.h"

namespace tumbro {

class VillageLand final : public Touchable {
 public:
  static constexpr float unit = 200;    // pixels of the land in one unit of the world
  static constexpr float margin = 180;  // the land goes on for that beyond both its ends

  static Type Describe();

  Ref<Node> far;     // moves slower than the rest
  Ref<Node> border;  // the camera marks the areas there that it keeps to

  void Created() override;
  void Started() override;
  void LateUpdate() override;
  void Destroyed() override;
  void Inherit(Look&) override;
  bool Covers(Vec2, const Look&) const override { return true; }
  bool WantsDrag(const Pointer&) const override { return true; }  // whoever looks round doesn't tap
  void Pressed(const Pointer&) override;
  bool Wheeled(float notches) override;

 private:
  void LiveABit();
  std::string pictures_;  // the group that only this land needs
  float farAt_ = 0;
};

}  // namespace tumbro
