// Full rows and blasts leave the board. Every step tells, in order, what the player should see of it.
#pragma once
#include <vector>

#include "engine/rules/Blasts.h"
#include "engine/rules/Board.h"

namespace tumbro {

class Random;

struct BoardEvent {
  enum class Kind {
    RowCleared,      // row; value: the combo multiplier, shown when above 1
    FeatureRemoved,  // feature: what the brick lost; it may stay
    Scored,          // row, column: leftmost cell; value: points
    GemEarned,       // a Bonus brick pays
    PresentEarned,   // a Present brick pays
    Thunder,         // a bolt from sourceBrick to the brick, `delay` seconds later
    RowScored,       // score and level are up to date
    BrickRemoved,  // sourceBrick: whose blast took it, 0 for none; feature: what it still carried in an activity level
  };
  Kind kind;
  int32_t brickId = 0;
  int row = 0, column = 0;
  int value = 0;
  int32_t sourceBrick = 0;
  BrickThemeTypeEnum feature = BrickThemeTypeEnum::Normal;
  float delay = 0;
};

// Raises the level when the score has reached the next one. Asked after every scored row, so that the next row of the
// same step already counts for the new level.
class LevelRules {
 public:
  virtual ~LevelRules() = default;
  virtual void CheckLevelUp(Board&) {}
};

// What one step did, and its working sets. Use the same one again and again: it stops allocating soon.
struct ClearStep {
  std::vector<BoardEvent> events;
  int rowsCleared = 0;

  std::vector<BlownNeighbor> blownNeighborsToBeRemoved;
  std::vector<int32_t> brickListInRow;            // leave without a blast
  std::vector<int32_t> brickIdFeaturesProcessed;  // lost their feature
  std::vector<int32_t> stoneBrickToBeRemoved;     // lose their stone and stay

  void Begin();
};

namespace rules {

// Whether a row would go if the board's bricks lay like this.
bool RowFull(const Board&, const BoardMatrix&, int row);

// What a brick pays as it leaves, and that it does. Each power that takes bricks says it this way, once for each.
void TellRemoval(const Board&, int32_t brickId, int32_t sourceBrick, std::vector<BoardEvent>& events);

// Clears every full row, or only the birds that have landed. False when there was nothing to clear. Records of removed
// bricks stay until the removal has been shown: call `ForgetRemovedBricks` or `Board::RemoveBrick` then.
bool DestroyBricks(Board&, ClearStep&, LevelRules&);

// The charger sets off one brick, which then blasts as a Blowing brick does. Bricks with a cover lose only that.
// False when the brick isn't on the board.
bool RemoveOneBlowingBrick(Board&, int32_t brickId, ClearStep&, LevelRules&);

void ForgetRemovedBricks(Board&, const ClearStep&);

// The colour with the most cells of Normal bricks; the lowest id wins a tie.
int FindDominantColorOnBoard(const Board&);

// A random cell on top of a column's bricks; none on an empty board.
Cell FindBirdBrickLandingPoint(const BoardMatrix&, Random&);

}  // namespace rules
}  // namespace tumbro
