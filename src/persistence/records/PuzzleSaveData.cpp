#include "persistence/records/PuzzleSaveData.h"

namespace tumbro {

Type PuzzleSaveData::Describe() {
  return Described<PuzzleSaveData>("PuzzleSaveData",
                                   {Field("UnlockedPieceNum", &PuzzleSaveData::unlockedPieceNum),
                                    Field("TotalPieceNum", &PuzzleSaveData::totalPieceNum),
                                    Field("PuzzlePieceStates", &PuzzleSaveData::puzzlePieceStates).Array(),
                                    Field("PuzzleRewardReceived", &PuzzleSaveData::puzzleRewardReceived).Array(),
                                    Field("IsCompleted", &PuzzleSaveData::isCompleted)});
}

}  // namespace tumbro
