// The board on the screen: makes the bricks that the rules put there, and queues the movements that show what they did.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/levels/NewRows.h"
#include "engine/rules/Clearing.h"
#include "engine/rules/Falling.h"
#include "platform/scene/Node.h"

namespace tumbro {

class GameEngine {
 public:
  Ref<Node> bricks;        // holds them; a cell is one unit, row 0 and column 0 are at its origin
  Ref<Node> boardMonster;  // shows the next row

  // Null for one that isn't shown. It may be shown still while its cells are empty already.
  Node* FindBrick(int32_t brickId) const;
  Node* CreateBrickInScene(const Brick&);

  // Each does one step of the turn and queues what is seen of it. False when there was nothing to do.
  bool FallFreeBricks();
  bool DestroyBricks();
  void CreateRowWithNextRow();

  void CreateNextVirtualRow();
  void ShowNextRow();             // anew, in the present skin
  void CreateRowsForSavedGame();  // also after a change of the skin: bricks on their way out stay as they are
  void ShowStartingRows();        // those that a level has just laid
  void RemoveAllBricks();

  // The charger sets off one brick.
  void RemoveOneBlowingBrick(int32_t brickId);

  void FindDominantColorOnBoard();
  void IdleAnimateOneBlock();

 private:
  void MoveRowsUp_View();
  void ShowBirdFlights();
  void DropDisplacedBricks();

  std::vector<BrickFall> falls_;
  ClearStep step_;
  RowPush push_;
  std::vector<Ref<Node>> nextBrickTips_;
};

}  // namespace tumbro
