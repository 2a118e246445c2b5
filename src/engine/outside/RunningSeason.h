// What the board, the shaman and his masks ask of the seasons.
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

class RunningSeason {
 public:
  virtual ~RunningSeason() = default;

  virtual bool IsThereAny() { return false; }             // also not while the time isn't known
  virtual std::string QuestLengthSymbol() { return {}; }  // the picture of the length quest's icon
  virtual ScepterType WhatIsTheScepter() { return ScepterType::normal; }

  // The season that has this mask, running or not; -1: none, and the price stays.
  virtual int32_t GetPriceOfMaskAndItsSeasonId(int32_t /*mask*/, int32_t& /*price*/) { return -1; }
  virtual std::optional<bool> IsSeasonFinished(int32_t /*season*/) { return {}; }  // none: nobody knows the time yet
};

}  // namespace tumbro
