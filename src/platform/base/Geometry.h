// Points, colours, boxes and the matrices that place things in the world. y grows upwards.
#pragma once
#include <algorithm>
#include <cmath>

namespace tumbro {

struct Vec2 {
  float x = 0, y = 0;

  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  // Multiplies each axis by itself, as for a scale; it is no dot product.
  Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  Vec2 operator*(float k) const { return {x * k, y * k}; }
  Vec2 operator/(float k) const { return {x / k, y / k}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  bool operator==(const Vec2&) const = default;
  float Length() const { return std::hypot(x, y); }
};

struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  Colour operator*(const Colour& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  bool operator==(const Colour&) const = default;
  Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
// Takes red from the top, then green and blue: 0xFF8000 gives r 1, g 128/255 (about 0.5), b 0, and
// alpha is 1. Bits above the lowest 24 would push red past 1.
constexpr Colour Tone(uint32_t rgb) {
  return {float(rgb >> 16) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
}

// `k` isn't clamped: from 10 to 20, 0.5 gives 15 and 1.5 gives 25.
inline float Mix(float a, float b, float k) {
  return a + (b - a) * k;
}
inline Vec2 Mix(Vec2 a, Vec2 b, float k) {
  return {Mix(a.x, b.x, k), Mix(a.y, b.y, k)};
}
inline Colour Mix(const Colour& a, const Colour& b, float k) {
  return {Mix(a.r, b.r, k), Mix(a.g, b.g, k), Mix(a.b, b.b, k), Mix(a.a, b.a, k)};
}

struct Box {
  float left = 0, bottom = 0, right = 0, top = 0;

  float Width() const { return right - left; }
  float Height() const { return top - bottom; }
  Vec2 Centre() const { return {(left + right) / 2, (bottom + top) / 2}; }
  // All four edges count as inside, so two boxes that touch both hold the points of their common
  // edge.
  bool Contains(Vec2 p) const { return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top; }
  // Boxes that lie apart give a reversed box, not an empty one at zero: 0 to 1 with 2 to 3 gives
  // left 2 and right 1, a width of -1. `Contains` is then false for every point.
  Box Intersection(const Box& o) const {
    return {std::max(left, o.left), std::max(bottom, o.bottom), std::min(right, o.right), std::min(top, o.top)};
  }
  bool operator==(const Box&) const = default;
};

// x' = a·x + c·y + x, y' = b·x + d·y + y
struct Matrix {
  float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

  Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
  // The product applies `m` first and then this one, so a parent stands on the left of its child.
  Matrix operator*(const Matrix& m) const {
    return {a * m.a + c * m.b, b * m.a + d * m.b,     a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.x + c * m.y + x, b * m.x + d * m.y + y};
  }
  Matrix Inverse() const {
    float k = a * d - b * c;
    k = k == 0 ? 0 : 1 / k;  // something scaled to nothing holds no point
    // Undoes the move as well: for scale 2 at x = 10, `k` is 1/4, so a is 0.5 and x is -5, and 14
    // goes back to 2. With `k` 0 every point lands on the origin.
    return {d * k, -b * k, -c * k, a * k, (c * y - d * x) * k, (b * x - a * y) * k};
  }
  // How long one local unit is in the outer space.
  float ScaleX() const { return std::hypot(a, b); }
  float ScaleY() const { return std::hypot(c, d); }
  // Reads the direction of the local x axis, between -180 and 180. A mirrored x axis counts as a
  // turn: scale -1 without rotation reads 180.
  float Degrees() const { return std::atan2(b, a) * 57.29577951f; }
};

// Degrees turn anticlockwise.
inline Matrix Placed(Vec2 position, float degrees, Vec2 scale) {
  // Without a turn there is no need for sine and cosine, and the scale stays exact.
  if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
  float cosine = std::cos(degrees * .01745329252f);
  float sine = std::sin(degrees * .01745329252f);
  // Scales first, then turns, then moves: with 90 degrees and scale (2, 1), the point (1, 0) lands
  // 2 above `position`.
  return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position.x, position.y};
}

}  // namespace tumbro
