// The table "WorldMap": where the tribes lie, and the stepping stones between them.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

struct MapStone {
  Vec2 place;
  float turn = 0;
  int32_t kind = 1;

  static Type Describe();
};

struct MapTribe {
  int32_t id = 0;
  Vec2 place;
  std::vector<MapStone> path;  // from the tribe before, in that order

  static Type Describe();
};

class WorldMap {
 public:
  void Init();

  std::vector<MapTribe> tribes;

  static Type Describe();
};

}  // namespace tumbro
