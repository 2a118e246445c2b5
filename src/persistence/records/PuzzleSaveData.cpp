/*
 * Describes the stored progress of one jigsaw and can set it back to the start.
 */
#include "persistence/records/PuzzleSaveData.h"

#include <algorithm>

namespace tumbro {

Type PuzzleSaveData::Describe() {
  return Described<PuzzleSaveData>("PuzzleSaveData",
                                   {Field("UnlockedPieceNum", &PuzzleSaveData::unlockedPieceNum),
                                    Field("TotalPieceNum", &PuzzleSaveData::totalPieceNum),
                                    Field("PuzzlePieceStates", &PuzzleSaveData::puzzlePieceStates).Array(),
                                    Field("PuzzleRewardReceived", &PuzzleSaveData::puzzleRewardReceived).Array(),
                                    Field("IsCompleted", &PuzzleSaveData::isCompleted)});
}

// Refills the states in place, so their number still fits `totalPieceNum`, which stays as well.
// `puzzleRewardReceived` is left alone, so that a replay doesn't forget which layers have paid.
void PuzzleSaveData::ClearData() {
  unlockedPieceNum = 0;
  isCompleted = false;
  std::ranges::fill(puzzlePieceStates, PuzzlePieceState::NotPlaced);
}

}  // namespace tumbro
