// Bricks that spirits take from the upper rows: gone for the rules and from the saved game, but still to be seen.
#pragma once
#include <vector>

#include "platform/scene/Node.h"

namespace tumbro {

struct BrickFeature;

struct LeavingBrick {
  Ref<Node> brick;
  int row, colour;
  Ref<Node> glow;
};

std::vector<LeavingBrick> TakeBricks(int lowestRow, bool (*takes)(const BrickFeature&));
bool IsNoPresent(const BrickFeature&);
void Vanish(LeavingBrick&);
void BurstRow(std::vector<LeavingBrick>&, int row);
// The spirit's friends fly in 6 seconds from right to left. Gives the place from which they come.
Vec2 SendSwarm(float height);

}  // namespace tumbro
