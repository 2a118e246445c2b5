// The monster's face tells how the game stands.
#pragma once
#include <array>

#include "platform/base/Geometry.h"

namespace tumbro {

class Node;

// Stunned: it blinks and falls asleep. Once the helper spirit has sung it to sleep, it doesn't wake before the board is
// full.
enum class MonsterMood { Awake, Asleep, Stunned, Hungry, Feasting, Sated };
void ShowMonster(MonsterMood);
// Its eyes follow the node until that is gone.
void LetMonsterWatch(const Node&);
// Where they are, in the world. The cat sees with its mouse's eyes.
std::array<Vec2, 2> MonsterEyes();

}  // namespace tumbro
