// Cutting convex shapes.
#pragma once
#include <SDL2/SDL.h>

#include <algorithm>

#include "platform/base/Geometry.h"

namespace tumbro {

// Cuts a convex shape down to a box, in place, and finds the bounds of shapes. Each side of the
// box can add one corner, so a shape may come with at most this many and its array needs room for
// four more. New corners get their colour and picture coordinates mixed from the two ends of the
// edge that was cut.
inline constexpr size_t mostCorners = 12;

inline SDL_Vertex Between(const SDL_Vertex& a, const SDL_Vertex& b, float k) {
  auto part = [&](uint8_t from, uint8_t to) { return uint8_t(Mix(float(from), float(to), k) + .5f); };
  return {
      {Mix(a.position.x, b.position.x, k), Mix(a.position.y, b.position.y, k)},
      {part(a.color.r, b.color.r), part(a.color.g, b.color.g), part(a.color.b, b.color.b), part(a.color.a, b.color.a)},
      {Mix(a.tex_coord.x, b.tex_coord.x, k), Mix(a.tex_coord.y, b.tex_coord.y, k)}};
}

inline Vec2 PointOf(const SDL_Vertex& vertex) {
  return {vertex.position.x, vertex.position.y};
}

// Leaves what lies inside the box, cutting along its four sides in turn. There is room for mostCorners + 4.
template <class Vertex>
size_t Cut(Vertex* shape, size_t count, const Box& box) {
  Vertex cut[mostCorners + 4];
  for (int side = 0; side < 4 && count; ++side) {
    // How far inside the current side a corner lies, negative outside. With y downwards, as SDL
    // has it, `bottom` is the smaller y and so the upper edge on the screen.
    auto depth = [&](const Vertex& corner) {
      Vec2 at = PointOf(corner);
      if (side == 0) return at.x - box.left;
      if (side == 1) return box.right - at.x;
      if (side == 2) return at.y - box.bottom;
      return box.top - at.y;
    };
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
      const Vertex &here = shape[i], &next = shape[(i + 1) % count];
      float depthHere = depth(here), depthNext = depth(next);
      if (depthHere >= 0) cut[kept++] = here;
      // Only edges that cross the side get here, so the divisor is never 0. From depth 3 to -1 the
      // cut lies at 3 / 4 of the edge.
      if ((depthHere >= 0) != (depthNext >= 0)) cut[kept++] = Between(here, next, depthHere / (depthHere - depthNext));
    }
    count = kept;
    std::copy(cut, cut + count, shape);
  }
  return count;
}

inline Box BoxOf(const SDL_Rect& rect) {
  return {float(rect.x), float(rect.y), float(rect.x + rect.w), float(rect.y + rect.h)};
}

inline Box BoundsOf(const SDL_Vertex* shape, size_t count) {
  // Starts inside out, so that the first corner sets all four sides; without corners it stays that
  // way, with left beyond right.
  Box box{1e9f, 1e9f, -1e9f, -1e9f};
  for (size_t i = 0; i < count; ++i) {
    auto [x, y] = shape[i].position;
    box = {std::min(box.left, x), std::min(box.bottom, y), std::max(box.right, x), std::max(box.top, y)};
  }
  return box;
}

}  // namespace tumbro
