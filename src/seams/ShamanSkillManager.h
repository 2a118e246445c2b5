// Charges the shaman's power.
#pragma once
#include <array>
#include <cstdint>

namespace tumbro {

enum class ScepterType : int32_t { normal, golden };
// The texts stand in the enumerators' order, text 0 for normal and text 1 for golden, so a new
// scepter needs both.
inline auto Names(ScepterType*) {
  return std::array{"normal", "golden"};
}

class ShamanSkillManager {
 public:
  virtual ~ShamanSkillManager() = default;

  virtual void OnMovementEnd() {}
  virtual void ChooseScepter(ScepterType) {}
  virtual bool IsPowerReadyToUse() { return false; }
};

}  // namespace tumbro
