// One picture and how far the player is with it. What is placed, earned and finished is on the disk at once.
#pragma once
#include <memory>
#include <optional>

#include "activity/jigsaw/PuzzleArt.h"

namespace tumbro {

class PuzzleProgress {
 public:
  explicit PuzzleProgress(std::shared_ptr<const PuzzleArt>);

  const PuzzleArt& Art() const { return *art_; }
  PuzzleSaveData& SaveData() const;

  // Pieces are counted from 0, layer by layer.
  const std::string& NameOf(int piece) const;
  int LayerOf(int piece) const;
  int FirstOf(int layer) const;  // its first piece; that of the layer after the last is the number of pieces

  bool IsPlaced(int piece) const;
  bool IsLocked(int piece) const;  // not won yet
  int CompletedPieceNum() const;
  int ReadyToPlace() const;  // won or free, and not placed
  int CurrentLayer() const;  // the first with a piece to place; the number of layers when there is none
  bool IsCompleted() const { return SaveData().isCompleted; }
  std::optional<Reward> PrizeOf(int layer) const;  // none, or paid already: empty

  // With the last piece of a layer its reward is paid, and with the last one of all the picture is finished. False, and
  // nothing happens: it can't be placed now.
  bool Place(int piece);
  void CompleteIfDone();  // a picture whose last piece was placed by an older game

 private:
  void ReceiveReward(int layer);

  std::shared_ptr<const PuzzleArt> art_;
};

}  // namespace tumbro
