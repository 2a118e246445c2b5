// What a present brick holds, as the files of games have it.
#pragma once
#include <array>
#include <cstdint>
#include <optional>

#include "platform/base/Describe.h"

namespace tumbro {

enum class BoosterName : int32_t;
struct Reward;

enum class PresentObjectType : int32_t { Gem, Booster };
inline auto Names(PresentObjectType*) {
  return std::array{"Gem", "Booster"};
}

struct PresentObject {
  PresentObjectType presentObjectType = PresentObjectType::Gem;  // look here first
  int32_t gemAmount = 0;
  std::optional<BoosterName> boosterType;

  PresentObject() = default;
  PresentObject(const Reward&);
  operator Reward() const;

  bool operator==(const PresentObject&) const = default;
  static Type Describe();
};

}  // namespace tumbro
