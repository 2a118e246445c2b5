// What the save layer and the wallet need to know of the game that is being played. The game itself provides it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "persistence/records/GameInProgress.h"

namespace tumbro {

class RunningGame {
 public:
  virtual ~RunningGame() = default;

  // Nothing when this game can't go on another day: none runs, its end is decided, or it isn't a classic one.
  // The quests have put their state into it.
  virtual std::optional<GameInProgress> Snapshot() { return {}; }
  virtual void NoteSaved(int32_t /*brickIdCounter*/) {}  // the next save waits for a newer brick
  // What its board has earned since it was saved last. It's paid when the board is saved, or when the game ends.
  virtual void PayEarnings() {}

  virtual int32_t CurrentScore() { return 0; }
  virtual std::string TakeShamoCacheAmount() { return {}; }  // the village's amounts, kept aside while the game ran

  // The player's records are others now, and the loader scene comes next: it leads back to where the player was.
  virtual void TakeNewRecords() {}
};

}  // namespace tumbro
