// The game on the board, for the save files.
#pragma once
#include "persistence/RunningGame.h"

namespace tumbro {

class PlayedGame final : public RunningGame {
 public:
  std::optional<GameInProgress> Snapshot() override;
  void PayEarnings() override;
  void NoteSaved(int32_t brickIdCounter) override;
  int32_t CurrentScore() override;
  std::string TakeShamoCacheAmount() override;
  void TakeNewRecords() override;
};

}  // namespace tumbro
