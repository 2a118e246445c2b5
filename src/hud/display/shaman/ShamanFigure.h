#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The shaman beside the board, in the mask that the player has chosen.
class ShamanFigure final : public Component {
 public:
  static Type Describe();
  float pause = 8.2f;  // between the moments in which he may do something; 0: he is told what to do

  void WearMask();
  void SetShamanPowerActive();
  void SetShamanPowerPassive();
  bool TappedForPowerUsage();  // removes a brick, a long one if there is any; false: none, and the power stays ready

  void Created() override;
  void Started() override;

 private:
  int32_t ChooseBrick() const;  // 0: none
  void DestroyBlock(int32_t blockId);
  void LiveABit();
};

}  // namespace tumbro
