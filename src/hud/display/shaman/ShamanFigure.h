#pragma once
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// The shaman beside the board, in the mask that the player has chosen.
class ShamanFigure final : public Component {
 public:
  static Type Describe();

  void WearMask();
  void SetShamanPowerActive();
  void SetShamanPowerPassive();
  void TappedForPowerUsage();  // removes a brick, a long one if there is any
  void DestroyBlock(int32_t blockId);

  void Created() override;
  void BecameEnabled() override;

 private:
  void LiveABit();
};

// The picture of that mask; masks that nobody has drawn show as the first.
std::string MaskPicture(int32_t maskIndex);
void WearMask(Rig& shaman, int32_t maskIndex);

}  // namespace tumbro
