// How far the player is with one jigsaw picture.
#pragma once
#include <array>
#include <cstdint>
#include <deque>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

enum class PuzzlePieceState : int32_t { NotPlaced, Placed };
inline auto Names(PuzzlePieceState*) {
  return std::array{"NotPlaced", "Placed"};
}

struct PuzzleSaveData {
  int32_t unlockedPieceNum = 0;  // levels won, and the next one to play
  int32_t totalPieceNum = 0;     // 0 until the picture is first shown
  std::vector<PuzzlePieceState> puzzlePieceStates;
  std::deque<bool> puzzleRewardReceived;  // by layer
  bool isCompleted = false;

  void ClearData();  // back to the start; what its layers have paid stays paid

  static Type Describe();
};

}  // namespace tumbro
