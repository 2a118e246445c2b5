/*
 * Tells what is placed, locked and still to be paid in one picture, and places pieces by its
 * rules. No progress is kept here: each question goes to the record through SaveData. Place checks
 * a piece, marks it, pays for the layers this finishes, completes the picture if it was the last,
 * and saves.
 */
#include "activity/jigsaw/PuzzleProgress.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "platform/base/Services.h"

namespace tumbro {

using State = PuzzlePieceState;

PuzzleProgress::PuzzleProgress(std::shared_ptr<const PuzzleArt> art) : art_(std::move(art)) {
  // Called only so that the record is checked against the picture from the start.
  SaveData();
}

// The record may be another one since the last time: the cloud's, or that of a new player.
PuzzleSaveData& PuzzleProgress::SaveData() const {
  PuzzleSaveData& saved = The<GameData>().GetPuzzleSaveDataByID(art_->puzzleArtID);
  art_->CheckSaveData(saved);
  return saved;
}

// With layers of 4, 6 and 10 pieces, layer 2 begins at 10, and 3 gives 20, the number of pieces.
int PuzzleProgress::FirstOf(int layer) const {
  int first = 0;
  for (int i = 0; i < layer; ++i) first += int(art_->layers[i].size());
  return first;
}

// The piece must be below the number of pieces, or the loop runs past the last layer.
int PuzzleProgress::LayerOf(int piece) const {
  int layer = 0;
  while (piece >= FirstOf(layer + 1)) ++layer;
  return layer;
}

const std::string& PuzzleProgress::NameOf(int piece) const {
  int layer = LayerOf(piece);
  return art_->layers[layer][piece - FirstOf(layer)];
}

bool PuzzleProgress::IsPlaced(int piece) const {
  return SaveData().puzzlePieceStates[piece] == State::Placed;
}

bool PuzzleProgress::IsLocked(int piece) const {
  // With 3 free and 2 won, pieces 0 to 4 are open and 5 is the first locked one.
  return piece >= SaveData().unlockedPieceNum + art_->freePieceNum;
}

int PuzzleProgress::CompletedPieceNum() const {
  return int(std::ranges::count(SaveData().puzzlePieceStates, State::Placed));
}

int PuzzleProgress::ReadyToPlace() const {
  // The limit keeps surplus wins from counting: with 20 pieces, 3 free, 19 won and 18 placed, 2
  // are ready and not 4.
  return std::min(art_->freePieceNum + SaveData().unlockedPieceNum, art_->PieceNum()) - CompletedPieceNum();
}

int PuzzleProgress::CurrentLayer() const {
  const auto& states = SaveData().puzzlePieceStates;
  auto missing = std::ranges::find(states, State::NotPlaced);
  return missing == states.end() ? int(art_->layers.size()) : LayerOf(int(missing - states.begin()));
}

std::optional<Reward> PuzzleProgress::PrizeOf(int layer) const {
  if (layer >= int(art_->prizes.size()) || SaveData().puzzleRewardReceived[layer]) return {};
  return art_->prizes[layer];
}

bool PuzzleProgress::Place(int piece) {
  // Taken before the piece is marked, so that the loop below sees which layers the mark has
  // finished.
  int layer = CurrentLayer();
  if (IsPlaced(piece) || IsLocked(piece) || LayerOf(piece) != layer) return false;
  // Lives until the method returns, so the mark, the prizes and the completion all fall within it.
  AllOrNothing whole;
  SaveData().puzzlePieceStates[piece] = State::Placed;
  for (; layer < CurrentLayer(); ++layer) ReceiveReward(layer);  // a newer picture may have shorter layers
  CompleteIfDone();
  SavePlayer();
  return true;
}

void PuzzleProgress::ReceiveReward(int layer) {
  auto prize = PrizeOf(layer);
  if (!prize) return;
  // Marked before the grant, so a second call finds no prize. A prize of 0 is marked too, but
  // nothing is granted.
  SaveData().puzzleRewardReceived[layer] = true;
  if (prize->amount > 0) Grant({*prize});
}

void PuzzleProgress::CompleteIfDone() {
  PuzzleSaveData& saved = SaveData();
  // Once completed, further calls do nothing, so the completion is logged once per record.
  if (saved.isCompleted || CurrentLayer() < int(art_->layers.size())) return;
  saved.isCompleted = true;
  SavePlayer();
  The<DORevora>().LogActivityPuzzleFullFill(art_->puzzleArtID);
}

}  // namespace tumbro
