// Boards drawn as text: a letter is a brick, a dot an empty cell, the top line the highest row.
#pragma once
#include <string>
#include <vector>

#include "engine/rules/Board.h"

namespace tumbro {

// Builds a real Board from a drawing and draws it again, so tests can name bricks by letter
// instead of id. A run of one letter becomes one brick, so two bricks side by side need different
// letters, and a letter used twice finds only its first brick.
class BoardPicture {
 public:
  Board board;

  explicit BoardPicture(const std::vector<std::string>& lines, GameModeEnum mode = GameModeEnum::Normal) {
    board.Reset(mode);
    // With two lines, the first goes to row 1 and the last to row 0. Ids are therefore given from
    // the top line down.
    for (size_t i = 0; i < lines.size(); i++) AddRow(int(lines.size() - 1 - i), lines[i]);
  }

  int32_t Id(char letter) const {
    for (const auto& [id, name] : letters_) {
      if (name == letter) return id;
    }
    return 0;
  }
  char Letter(int32_t id) const {
    for (const auto& [known, name] : letters_) {
      if (known == id) return name;
    }
    return '.';
  }
  // The letter must belong to a brick that still has its record, because the found pointer is
  // dereferenced at once.
  BrickFeature& operator[](char letter) { return *board.brickFeatures.Find(Id(letter)); }

  // The lowest `rows` rows, drawn.
  std::vector<std::string> Lines(int rows) const {
    std::vector<std::string> lines(rows);
    for (int row = 0; row < rows; row++) {
      for (int column = 0; column < BoardMatrix::columns; column++) {
        lines[rows - 1 - row] += Letter(board.boardMatrix[row][column]);
      }
    }
    return lines;
  }

 private:
  void AddRow(int row, const std::string& line) {
    for (size_t column = 0; column < line.size();) {
      char letter = line[column];
      size_t end = line.find_first_not_of(letter, column);
      if (end == std::string::npos) end = line.size();
      if (letter != '.') {
        int32_t id = board.TakeBrickId(int(end - column));
        board.PlaceBrick(row, int(column), {.brickId = id});
        letters_.push_back({id, letter});
      }
      column = end;
    }
  }

  // Entries stay after a brick has left the board, so events about removed bricks can still be
  // turned into letters.
  std::vector<std::pair<int32_t, char>> letters_;
};

using Lines = std::vector<std::string>;

}  // namespace tumbro
