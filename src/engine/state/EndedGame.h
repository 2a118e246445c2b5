// A game that is over, can't go on another day, and hasn't been paid yet: what its results need to know.
#pragma once
#include <cstdint>

#include "engine/rules/Board.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct EndedGame {
  GameModeEnum mode = GameModeEnum::Normal;
  int32_t level = 1, score = 0, shamo = 0;

  bool operator==(const EndedGame&) const = default;
  static Type Describe();
};

}  // namespace tumbro
