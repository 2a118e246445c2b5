/*
 * Makes bricks from queued slots or set-up text, puts them on the board and records in a RowPush
 * what came and what went. A queued row takes two calls: CreateNextVirtualRow settles lengths,
 * columns and colours in a list, and CreateRowWithNextRow later lifts the matrix and lays that
 * same list in row 0. Starting rows go through ReadSetupLine into CreateRow, which replaces one
 * row and lifts nothing. CreateRowsForSavedGame works the other way, from matrix and records back
 * to a list of bricks.
 */
#include "engine/levels/NewRows.h"

#include <algorithm>

#include "engine/levels/BlockGroups.h"
#include "engine/rules/Clearing.h"
#include "platform/base/Describe.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

constexpr int bonusOdds = 299;  // one Normal brick in so many

int DrawColour(const ColorProbabilityTable& colours, Random& random) {
  return random.Pick(colours);
}

Brick ClassicBrick(const Board& board, int length, const ColorProbabilityTable& colours, Random& random) {
  Brick brick;
  // A gap keeps the default length of 1, by which the caller moves on one column.
  if (length == 0) {
    brick.brickType = BrickTypeEnum::Empty;
    return brick;
  }
  brick.brickLength = length;
  brick.colorId = DrawColour(colours, random);
  // The draw runs from 1 to 100, so a probability of 0 never gives a blowing brick and 100 always
  // does.
  bool blowing = ProbabilityBlowingLevel(board.currentLevel, length) >= random.Range(1, 101);
  brick.brickType = blowing ? BrickTypeEnum::Blowing : BrickTypeEnum::Normal;
  return brick;
}

Brick ActivityBrick(Board& board, ActivityBrickCode code, const ColorProbabilityTable& colours, Random& random) {
  Brick brick;
  brick.brickType = code.BrickType();
  if (brick.IsGap()) return brick;
  brick.brickLength = code.length;
  // The code holds the colour id plus one: 3 means colour 2, and 0 leaves the colour to the draw.
  brick.colorId = code.colour != 0 ? code.colour - 1 : DrawColour(colours, random);
  brick.featureType = code.FeatureType();
  brick.skinId = code.skin;
  brick.brickName = board.TakeBrickId(code.length);
  return brick;
}

BrickTypeEnum DrawGift(const Brick& brick, PresentRules& presents, Random& random) {
  // One of 299 equally likely values makes a bonus. It is tried first, so a present can only come
  // from the other 298, and the rules are asked only for bricks of length 1 or 2.
  if (random.Range(1, bonusOdds + 1) == 2) return BrickTypeEnum::Bonus;
  if (brick.brickLength <= 2 && presents.IsEligibleToCreatePresentBlock()) return BrickTypeEnum::Present;
  return brick.brickType;
}

void Place(Board& board, const Brick& brick) {
  board.PlaceBrick(brick.yPosition, brick.xPosition,
                   {brick.brickName, brick.brickType, brick.colorId, brick.featureType, brick.skinId});
}

// A bird that finds no place to land stays where it is.
void BirdFlyToLandingPoint(Board& board, const Brick& bird, Random& random, RowPush& push) {
  Cell landing = rules::FindBirdBrickLandingPoint(board.boardMatrix, random);
  if (!landing.Exists()) return;
  // The bird already lies in row 0 and covers a single cell, as the caller checks, so clearing one
  // cell lifts all of it. Its id and record stay the same.
  board.boardMatrix[0][bird.xPosition] = 0;
  board.boardMatrix[landing.row][landing.column] = bird.brickName;
  push.birdFlights.push_back({bird.brickName, bird.xPosition, landing});
}

bool ReadSetupBrick(std::string_view value, Brick& brick) {
  if (value == "0") {
    brick.brickType = BrickTypeEnum::Empty;
    return true;
  }
  // The length is one digit from 1 to 4. An "x" is refused here, so it may stand only under a
  // brick, where nothing reads it.
  if (value.empty() || value[0] < '1' || value[0] > '4') return false;
  brick.brickLength = value[0] - '0';
  return value.size() == 1 || TypeOf<BrickTypeEnum>()->Parse(&brick.brickType, value.substr(1));
}

}  // namespace

void RowPush::Clear() {
  displacedBricks.clear();
  presentDisplaced = false;
  bricks.clear();
  birdFlights.clear();
}

namespace rules {

void CreateNextVirtualRow(Board& board, const RowDescription& row, const ColorProbabilityTable& colours, Random& random,
                          std::vector<Brick>& nextBrickList) {
  nextBrickList.clear();
  int column = 0;
  for (int32_t slot : row) {
    Brick brick = board.IsActivity() ? ActivityBrick(board, ActivityBrickCode(slot), colours, random)
                                     : ClassicBrick(board, slot, colours, random);
    brick.xPosition = column;
    column += brick.brickLength;
    nextBrickList.push_back(brick);
  }
}

void CreateRowWithNextRow(Board& board, std::span<const Brick> nextBrickList, PresentRules& presents, Random& random,
                          RowPush& push) {
  push.Clear();
  // Has to come first: it empties row 0 for the new bricks.
  MoveRowsUp(board, push.displacedBricks);
  for (Brick brick : nextBrickList) {
    if (brick.IsGap()) continue;
    if (!board.IsActivity()) {
      // Works on a copy of the previewed brick, so the gift shows in the push but not in the
      // preview list. Blowing bricks keep their kind.
      if (brick.brickType == BrickTypeEnum::Normal) brick.brickType = DrawGift(brick, presents, random);
      brick.brickName = board.TakeBrickId(brick.brickLength);
    }
    Place(board, brick);
    // Recorded before the bird flies, so the push shows it where it came up.
    push.bricks.push_back(brick);
    bool flies = brick.featureType == BrickThemeTypeEnum::Bird && brick.brickLength == 1;
    if (flies) BirdFlyToLandingPoint(board, brick, random, push);
  }
}

void MoveRowsUp(Board& board, std::vector<int32_t>& displacedBricks) {
  BoardMatrix& matrix = board.boardMatrix;
  int top = matrix.Rows() - 1;
  for (int column = 0; column < BoardMatrix::columns; column++) {
    int32_t id = matrix[top][column];
    if (id == 0) continue;
    displacedBricks.push_back(id);
    // Takes away all cells of the brick, so its other columns read 0 afterwards and the id is
    // listed once.
    board.RemoveBrick(id);
  }
  // Source and target overlap by all but one row. Copying from the end moves each row before it is
  // overwritten; from the front, row 0 would spread upwards.
  std::copy_backward(matrix[0], matrix[top], matrix[top] + BoardMatrix::columns);
  std::fill_n(matrix[0], BoardMatrix::columns, 0);
}

bool ReadSetupLine(std::string_view indexValues, std::vector<Brick>& bricks) {
  bricks.clear();
  std::vector<std::string_view> values;
  // The bound includes the size, so a trailing comma yields one more, empty value, and an empty
  // line yields one value too.
  for (size_t start = 0; start <= indexValues.size();) {
    size_t comma = std::min(indexValues.find(',', start), indexValues.size());
    values.push_back(indexValues.substr(start, comma - start));
    start = comma + 1;
  }
  if (values.size() != BoardMatrix::columns) return false;
  for (int column = 0; column < BoardMatrix::columns;) {
    Brick brick;
    if (!ReadSetupBrick(values[column], brick)) return false;
    brick.xPosition = column;
    column += brick.brickLength;
    if (!brick.IsGap()) bricks.push_back(brick);
    // Catches a brick that starts on the board but reaches past its right edge. The list already
    // holds it then, so it is of use only when the result is true.
    if (column > BoardMatrix::columns) return false;
  }
  return true;
}

void CreateRow(Board& board, std::string_view indexValues, int row, const ColorProbabilityTable& colours,
               Random& random, RowPush& push) {
  std::vector<Brick> bricks;
  // The line is read before the row is touched: a bad one leaves board and push as they were.
  if (row >= board.boardMatrix.Rows() || !ReadSetupLine(indexValues, bricks)) {
    LogError("a starting row can't lie on the board: " + std::string(indexValues));
    return;
  }
  for (int column = 0; column < BoardMatrix::columns; column++) {
    int32_t id = board.boardMatrix[row][column];
    if (id == 0) continue;
    const BrickFeature* record = board.brickFeatures.Find(id);
    // The record must be read before RemoveBrick drops it. The flag is only ever raised here, so
    // it carries over from one starting row to the next.
    push.presentDisplaced |= record && record->brickType == BrickTypeEnum::Present;
    push.displacedBricks.push_back(id);
    board.RemoveBrick(id);
  }
  for (Brick& brick : bricks) {
    brick.colorId = DrawColour(colours, random);
    brick.brickName = board.TakeBrickId(brick.brickLength);
    brick.yPosition = row;
    Place(board, brick);
    push.bricks.push_back(brick);
  }
}

std::vector<Brick> CreateRowsForSavedGame(Board& board) {
  std::vector<Brick> bricks;
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    for (int column = 0; column < BoardMatrix::columns;) {
      int32_t id = board.boardMatrix[row][column];
      if (id == 0) {
        column++;
        continue;
      }
      if (!board.brickFeatures.Find(id)) {
        LogError("CreateRowsForSavedGame: BrickFeature null for id : " + std::to_string(id));
        // Leaves a default record behind, so that the second Find below has something to return.
        board.brickFeatures.Add({.brickId = id});
      }
      const BrickFeature& record = *board.brickFeatures.Find(id);
      bricks.push_back({BrickLengthOf(id), record.brickColorId, record.brickType, record.brickThemeType, record.skinId,
                        id, column, row});
      // Steps over the whole brick, so each is listed once, at its leftmost column.
      column += BrickLengthOf(id);
    }
  }
  return bricks;
}

}  // namespace rules
}  // namespace tumbro
