// The monster's face tells how the game stands.
#pragma once

namespace tumbro {

class Node;

enum class MonsterMood { Awake, Asleep, Hungry, Feasting, Sated };
void ShowMonster(MonsterMood);
// Its eyes follow the node until that is gone.
void LetMonsterWatch(const Node&);

}  // namespace tumbro
