// Turns queued rows into bricks: previews the next one, pushes it in from below, lays a level's starting rows.
#pragma once
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/levels/RowDescription.h"
#include "engine/rules/Board.h"

namespace tumbro {

class Random;

// A brick that comes onto the board, or a gap beside it.
struct Brick {
  int brickLength = 1;
  int colorId = 0;
  BrickTypeEnum brickType = BrickTypeEnum::Normal;  // Empty: a gap
  BrickThemeTypeEnum featureType = BrickThemeTypeEnum::Normal;
  int skinId = 0;         // activity bricks only
  int32_t brickName = 0;  // its id, once it has one
  int xPosition = 0;      // leftmost column
  int yPosition = 0;

  bool IsGap() const { return brickType == BrickTypeEnum::Empty; }
  bool operator==(const Brick&) const = default;
};

// Whether a new brick may carry a present.
class PresentRules {
 public:
  virtual ~PresentRules() = default;
  virtual bool IsEligibleToCreatePresentBlock() { return false; }
};

struct BirdFlight {
  int32_t brickId;
  int fromColumn;  // in row 0
  Cell landing;
};

// What changed when rows came onto the board.
struct RowPush {
  std::vector<int32_t> displacedBricks;  // gone for good: cells, record and all
  bool presentDisplaced = false;         // by starting rows
  std::vector<Brick> bricks;             // new, where they appear; birds fly on from there
  std::vector<BirdFlight> birdFlights;

  void Clear();
};

// Colour ids, each as often as its weight.
using ColorProbabilityTable = std::vector<int32_t>;

// What every row is until the first tutorial has been played.
inline constexpr std::string_view tutorialRow = "100311";

namespace rules {

// Draws colours and kinds. Activity bricks get their ids here, classic ones when they are pushed.
void CreateNextVirtualRow(Board&, const RowDescription&, const ColorProbabilityTable&, Random&,
                          std::vector<Brick>& nextBrickList);

// The board rises by a row and the previewed one takes row 0.
void CreateRowWithNextRow(Board&, std::span<const Brick> nextBrickList, PresentRules&, Random&, RowPush&);

// Bricks of the top row fall off the board.
void MoveRowsUp(Board&, std::vector<int32_t>& displacedBricks);

// One line of a level's set-up, such as "3Blowing,x,x,0,1,0,2,x": each brick begins with its length and may name its
// kind; cells under it are not read. False when such a line can't lie on the board.
bool ReadSetupLine(std::string_view indexValues, std::vector<Brick>& bricks);

// Lays a set-up line over whatever the row held. Adds to the push.
void CreateRow(Board&, std::string_view indexValues, int row, const ColorProbabilityTable&, Random&, RowPush&);

// Every brick of the board, from the bottom left. One that lacks its record gets a plain one.
std::vector<Brick> CreateRowsForSavedGame(Board&);

}  // namespace rules
}  // namespace tumbro
