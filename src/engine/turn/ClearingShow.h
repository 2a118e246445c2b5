#pragma once
#include <functional>
#include <string>

#include "engine/rules/Clearing.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class Node;

// Shows what a clearing did, pays what it earned and tells all who count along.
void ShowClearing(const ClearStep&);

// A brick has been shown leaving: its node and its record go.
void ForgetBrick(int32_t brickId);

// Every other power of the player's takes bricks this way. The rules lose the brick at once, and its goals, its gems
// and its present count as in a cleared row; it is seen until `DestroyTaken`, when the quests count it.
void TakeBrick(int32_t brickId);
void DestroyTaken(Node& brick);
void TakeAndDestroy(int32_t brickId);
// Only its cover goes: that may be a goal, too.
void TakeCover(int32_t brickId);
// Gone for nothing, with its present.
void LoseBrick(int32_t brickId);

// Puts an effect onto the board. Null when no board is shown.
Node* MakeEffect(const std::string& name, Vec2 position, float z, const std::function<void(Node&)>& fit = {});
// A light trembling and a flash round the brick.
void CastStoneEffect(const Node& brick);
// The pieces of a brick that vanishes.
void Burst(const Node& brick, int colour);

}  // namespace tumbro
