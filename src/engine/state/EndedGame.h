// A game that is over, can't go on another day, and hasn't been paid yet: what its results need to know.
#pragma once
#include <cstdint>
#include <optional>

#include "engine/rules/Board.h"
#include "persistence/records/PresentObject.h"

namespace tumbro {

struct EndedGame {
  GameModeEnum mode = GameModeEnum::Normal;
  int32_t level = 1, score = 0, shamo = 0;
  std::optional<PresentObject> present;  // off the board, and still offered

  bool operator==(const EndedGame&) const = default;
  static Type Describe();
};

}  // namespace tumbro
