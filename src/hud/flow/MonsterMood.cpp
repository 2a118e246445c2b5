/*
 * Turns a mood into an animation of the monster on the board, and does nothing while there is no
 * board or no monster on it.
 */
#include "hud/flow/MonsterMood.h"

#include "engine/scene/BoardLife.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

void ShowMonster(MonsterMood mood) {
  auto* life = The<World>().FindComponent<BoardLife>(true);  // it rests while a dialog keeps fingers from the board
  Rig* monster = life ? life->monster.Get() : nullptr;
  if (!monster) return;
  if (mood == MonsterMood::Asleep) {
    monster->Play("sleep");
  } else if (mood == MonsterMood::Hungry) {
    monster->Play("hungry");
  } else if (monster->IsPlaying("sleep")) {
    // Waking is played just for a sleeper, then runs on into awake.
    monster->Play("wake");
    monster->Queue("awake");
  } else {
    monster->Play("awake");
  }
}

}  // namespace tumbro
