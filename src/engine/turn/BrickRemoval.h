// How bricks leave the board: cleared ones, those that boosters and spirits take, and lost ones.
#pragma once
#include <cstdint>

namespace tumbro {

class Node;
struct BoardEvent;

// A brick has been shown leaving: its node and its record go.
void ForgetBrick(int32_t brickId);

// Every power of the player's but a full row takes bricks this way. The rules lose the brick at once, and its goals,
// its gems and its present count as in a cleared row; it is seen until `DestroyTaken`, when the quests count it.
void TakeBrick(int32_t brickId);
void DestroyTaken(Node& brick);
void TakeAndDestroy(int32_t brickId);
// Only its cover goes: that may be a goal, too.
void TakeCover(int32_t brickId);
// Gone for nothing, with its present.
void LoseBrick(int32_t brickId);

// All that counts or pays for a brick or its cover, whichever power took it.
void Credit(const BoardEvent&);

}  // namespace tumbro
