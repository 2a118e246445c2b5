// The season.
#pragma once
#include <array>
#include <cstdint>
#include <string>

namespace tumbro {

enum class ScepterType : int32_t { normal, golden };
inline auto Names(ScepterType*) {
  return std::array{"normal", "golden"};
}

class BattlePassManager {
 public:
  virtual ~BattlePassManager() = default;

  virtual bool HasCurrentTime() { return false; }
  virtual bool IsThereAnyBattlePass() { return false; }
  virtual std::string QuestLengthSymbol() { return {}; }  // the picture of the length quest's icon
  virtual ScepterType WhatIsTheScepter() { return ScepterType::normal; }
};

}  // namespace tumbro
