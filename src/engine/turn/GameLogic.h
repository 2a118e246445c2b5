// The rules between the player's move and the turn loop, with all who need to know of them.
#pragma once
#include <cstdint>

namespace tumbro {

class GameLogic {
 public:
  // The player's move by whole columns. False when the way isn't free: nothing has changed then.
  bool ObjectDragged(int32_t brickId, int columns);

  int RowsToKeep() const;
  void CheckNthRow(int row);  // allows a new row when this one is empty
  void ManageDangerZone();
  bool CanReviveInThisGame() const;

 private:
  void ClearTopRow();
};

}  // namespace tumbro
