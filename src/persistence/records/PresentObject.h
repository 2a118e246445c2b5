// What a present brick holds.
#pragma once
#include <array>
#include <cstdint>
#include <optional>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

enum class PresentObjectType : int32_t { Gem, Booster };
inline auto Names(PresentObjectType*) {
  return std::array{"Gem", "Booster"};
}

struct PresentObject {
  PresentObjectType presentObjectType = PresentObjectType::Gem;  // look here first
  int32_t gemAmount = 0;
  std::optional<BoosterName> boosterType;

  bool operator==(const PresentObject&) const = default;
  static Type Describe();
};

}  // namespace tumbro
