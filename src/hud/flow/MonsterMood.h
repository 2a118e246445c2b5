// The monster's face tells how the game stands.
#pragma once

namespace tumbro {

enum class MonsterMood { Awake, Asleep, Hungry };
void ShowMonster(MonsterMood);

}  // namespace tumbro
