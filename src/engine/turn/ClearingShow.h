#pragma once
#include <functional>
#include <string>

#include "engine/rules/Clearing.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class Node;

// Shows what a clearing did, pays what it earned and tells all who count along.
void ShowClearing(const ClearStep&);

// Puts an effect onto the board. Null when no board is shown.
Node* MakeEffect(const std::string& name, Vec2 position, float z, const std::function<void(Node&)>& fit = {});
// A light trembling and a flash round the brick.
void CastStoneEffect(const Node& brick);
// The pieces of a brick that vanishes.
void Burst(const Node& brick, int colour);

}  // namespace tumbro
