#pragma once
#include "platform/base/Geometry.h"

namespace tumbro {

// The upright box around another one that the matrix may have turned.
inline Box Bounds(const Matrix& matrix, const Box& box) {
  Vec2 middle = matrix * box.Centre();
  float width = std::abs(box.Width()) / 2, height = std::abs(box.Height()) / 2;
  Vec2 half{std::abs(matrix.a) * width + std::abs(matrix.c) * height,
            std::abs(matrix.b) * width + std::abs(matrix.d) * height};
  return {middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y};
}

}  // namespace tumbro
