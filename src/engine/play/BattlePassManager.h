// The season.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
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
  virtual std::optional<bool> IsSeasonFinished(int32_t /*season*/) { return {}; }  // none: nobody knows the time yet
  virtual std::string QuestLengthSymbol() { return {}; }  // the picture of the length quest's icon
  virtual ScepterType WhatIsTheScepter() { return ScepterType::normal; }
};

}  // namespace tumbro
