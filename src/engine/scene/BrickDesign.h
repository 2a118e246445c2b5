// What a brick looks like, and how one is made: a single template dressed in the pictures of its skin.
#pragma once
#include <array>
#include <string>

#include "platform/base/Geometry.h"

namespace tumbro {

class Node;

struct BrickDesign {
  enum class Kind { Plain, Bonus, Blowing, Present, Bird };

  Kind kind = Kind::Plain;
  int colour = 0;  // 0 to 4
  int length = 1;  // in cells, 1 to 4
  int skin = 0;    // 0 classic, 1 cat, 2 activity

  std::string Picture() const;
  // Between the middle of the brick and that of an eye, in art pixels, y up.
  std::array<Vec2, 2> Eyes() const;
  float EyeScale() const;
  Vec2 Mouth() const;  // measured likewise
};
inline auto Names(BrickDesign::Kind*) {
  return std::array{"Plain", "Bonus", "Blowing", "Present", "Bird"};
}

// A picture as a skin draws it. What it doesn't draw anew is the classic one.
std::string SkinPicture(int skin, const std::string& classic);
// The same for those of the bricks: "icon-vine", "eye-up-blue".
std::string BrickPicture(int skin, const std::string& name);
std::string ColourName(int colour);  // as pictures call it

// A part of the board's monster, or of another figure, in that skin, by its name in the rig and its classic picture.
// Empty: it has none.
std::string MonsterPicture(int skin, const std::string& part, const std::string& classic);

// Where a brick of that length stands when its leftmost cell is in this column.
inline float BrickX(int column, int length) {
  return float(column) + float(length - 1) * .5f;
}

// The brick's horizontal scale is its length, so what hangs on it undoes that with `1 / length`.
Node& MakeBrick(const BrickDesign&, Node& parent, Vec2 position);

// Lies over a brick: "stone", "vine" or "ice".
Node& MakeBrickFeature(const std::string& feature, int length, int skin, Node& brick);

// A sleeping brick of the coming row, for the monster's pouch. `column` is its leftmost.
Node& MakeNextBrick(int length, int column, int skin, Node& boardMonster);

}  // namespace tumbro
