// The shaman beside the board.
#pragma once
#include <cstdint>
#include <string>

namespace tumbro {

class ShamanRanking {
 public:
  virtual ~ShamanRanking() = default;

  virtual void DestroyBlock() {}  // uses the shaman's power
  virtual std::string MaskPicture() { return "masks/00-heartwood"; }  // the one that the player wears
  virtual bool UnlockNextShamanMask() { return false; }  // false: all are open
  virtual void UnlockedMask(int32_t /*index*/) {}        // and wears it
  virtual void WearMask() {}                             // the player has chosen another one
};

}  // namespace tumbro
