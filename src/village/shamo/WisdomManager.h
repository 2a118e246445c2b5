// Wisdom, which pays totems of the old kind. Nothing in the game earns any: what a player's record holds is kept.
#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/base/Event.h"

namespace tumbro {

class WisdomManager {
 public:
  Event<float> changed;  // by how much

  float Wisdom() const;
  int32_t Whole() const;  // as it is shown and reported
  bool CheckWisdomAvailable(int32_t amount) const { return Wisdom() >= float(amount); }

  // In the village's record, in memory: the caller saves it together with what it has paid for.
  void SetWisdom(float);
  void AddWisdom(float amount) { SetWisdom(Wisdom() + amount); }
  void UseWisdom(int32_t amount) { AddWisdom(-float(amount)); }

  static Type Describe();
};

}  // namespace tumbro
