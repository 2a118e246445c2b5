#pragma once
#include "platform/base/Geometry.h"

namespace tumbro {

// What a track moves: a place, a scale, or a single number in x.
struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y = 0, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  operator Vec2() const { return {x, y}; }
  bool operator==(const Vec3&) const = default;
};

inline Vec3 Mix(const Vec3& a, const Vec3& b, float k) {
  return {Mix(a.x, b.x, k), Mix(a.y, b.y, k), Mix(a.z, b.z, k)};
}

}  // namespace tumbro
