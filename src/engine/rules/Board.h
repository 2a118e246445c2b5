// One game's board as the rules see it: cells, bricks and counters, and nothing of the scene. Copies are cheap, so
// bots and tests run as many boards side by side as they like.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/rules/BrickFeature.h"
#include "engine/rules/Constants.h"

namespace tumbro {

enum class GameModeEnum : int32_t { TimeBased = 0, Normal = 1, MoveBased = 2, Activity = 3, Puzzle = 4 };
inline auto Names(GameModeEnum*) {
  return std::array{"TimeBased", "Normal", "MoveBased", "Activity", "Puzzle"};
}

enum class LevelOver { ByOverflow, ByTime };
inline auto Names(LevelOver*) {
  return std::array{"ByOverflow", "ByTime"};
}

enum class Revival { Declined, Refilling };
inline auto Names(Revival*) {
  return std::array{"Declined", "Refilling"};
}

// Row 0 is the bottom row, column 0 the leftmost. A cell holds the id of the brick that covers it, or 0.
class BoardMatrix {
 public:
  static constexpr int columns = Constants::boardWidth;

  explicit BoardMatrix(int rows = Constants::boardHeight) : cells_(rows * columns) {}

  int Rows() const { return int(cells_.size()) / columns; }
  int32_t* operator[](int row) { return cells_.data() + row * columns; }
  const int32_t* operator[](int row) const { return cells_.data() + row * columns; }

  // New rows are empty and lie on top; cells keep their places.
  void Resize(int rows) { cells_.resize(rows * columns); }
  void Clear() { cells_.assign(cells_.size(), 0); }

  // Without branches: the rules ask this of every row all the time.
  bool RowEmpty(int row) const { return EmptyCells(row) == columns; }
  bool RowFilled(int row) const { return EmptyCells(row) == 0; }
  int EmptyCells(int row) const {
    const int32_t* cells = (*this)[row];
    int count = 0;
    for (int column = 0; column < columns; column++) count += cells[column] == 0;
    return count;
  }
  bool operator==(const BoardMatrix&) const = default;

 private:
  std::vector<int32_t> cells_;
};

struct Cell {
  int row = -1, column = -1;

  bool Exists() const { return row >= 0; }
  bool operator==(const Cell&) const = default;
};

struct Board {
  BoardMatrix boardMatrix;
  BrickFeatureList brickFeatures;  // may outlive a brick's cells until its removal has been shown
  int32_t brickIdCounter = 0;

  GameModeEnum gameMode = GameModeEnum::Normal;
  bool enableOverflow = false;  // an activity board that grows instead of overflowing

  int32_t currentScore = 0;
  int32_t currentLevel = 1;            // multiplies every cleared row's points
  int32_t currentBonusMultiplier = 0;  // 0 after a move, then 1, 2, 4, 8, 12, 16, … per cleared row
  int32_t revivalsUsedInThisGame = 0;

  std::optional<LevelOver> levelOver;  // unset while the game runs
  std::optional<Revival> revival;
  bool allowCreateRow = false;  // a new row may rise
  bool newMoveMadeForWinter = false;
  int32_t topBlock = 0;  // highest row with a brick when the danger zone was last checked

  std::vector<int32_t> birdBrickListToBeRemove;  // landed on row 0, leave at the next clearing step

  // An empty board for a new game of that mode.
  void Reset(GameModeEnum mode, bool overflowAllowed = false);
  bool IsActivity() const { return gameMode == GameModeEnum::Activity; }

  // An id for the next brick of that length.
  int32_t TakeBrickId(int length) { return brickIdCounter++ * 4 + length; }
  // The record's id says how many cells from `column` on the brick covers.
  void PlaceBrick(int row, int column, const BrickFeature& record);
  // The one way a brick leaves at once: its cells, its record and whatever waits for it.
  void RemoveBrick(int32_t brickId);

  // The brick's leftmost cell.
  Cell FindBrick(int32_t brickId) const;
  // Nobody can move it.
  bool HeldByVines(int32_t brickId) const;
  // Empties the cells of one row that hold the brick.
  void ClearCells(int row, int32_t brickId);

  void IncreaseBoardMatrixHeight() { boardMatrix.Resize(boardMatrix.Rows() + Constants::boardHeight); }

  // Rows cleared by the present move, less one.
  int GetComboCount() const;

  // The cells in decimal for error reports, top row first.
  std::string PrintMatrix() const;

  // Says what is wrong with a board that came from outside; empty when all is well.
  std::string FindFault() const;
};

}  // namespace tumbro
