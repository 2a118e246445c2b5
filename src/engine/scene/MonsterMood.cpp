/*
 * Turns the game's moods into clips of the monster's rig, found through the BoardLife in the
 * world. What plays at the moment matters too: a sleeper wakes before it is awake, and a full
 * mouth swallows first. Without a board or monster the calls do nothing, and the eyes are given as
 * zeros.
 */
#include "engine/scene/MonsterMood.h"

#include "engine/scene/BoardLife.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

BoardLife* Life() {
  return The<World>().FindComponent<BoardLife>(true);  // it rests while a dialog keeps fingers from the board
}

// Only a sleeper plays "wake", with "awake" queued behind it; otherwise "awake" starts directly.
void Wake(Rig& monster) {
  if (!monster.IsPlaying("sleep")) {
    monster.Play("awake");
    return;
  }
  monster.Play("wake");
  monster.Queue("awake");
}

}  // namespace

void ShowMonster(MonsterMood mood) {
  BoardLife* life = Life();
  Rig* monster = life ? life->monster.Get() : nullptr;
  if (!monster) return;
  // While the spirit's reward is active, a call to be awake means sleep.
  if (mood == MonsterMood::Awake && The<GameData>().now.helperSpiritRewardActive) mood = MonsterMood::Asleep;
  // Has to be read before a new clip replaces "feast".
  bool mouthFull = monster->IsPlaying("feast");
  // No mood inherits the worry; Awake lays it on again if the board still frightens.
  monster->StopOverlay("worried");
  switch (mood) {
    case MonsterMood::Awake:
      Wake(*monster);
      if (life->Frightened()) monster->Overlay("worried");
      break;
    case MonsterMood::Asleep:
      monster->Play("sleep");
      break;
    case MonsterMood::Stunned:
      monster->Play("stunned");
      monster->Queue("sleep");
      break;
    case MonsterMood::Hungry:
      monster->Play("hungry");
      // Swallowing runs over the hungry clip here, while Sated plays it as a clip of its own and
      // queues "sated" behind.
      if (mouthFull) monster->Overlay("swallow");
      break;
    case MonsterMood::Feasting:
      monster->Play("feast");
      break;
    case MonsterMood::Sated:
      if (!mouthFull) {
        monster->Play("sated");
        break;
      }
      monster->Play("swallow");
      monster->Queue("sated");
      break;
  }
}

void LetMonsterWatch(const Node& node) {
  if (BoardLife* life = Life()) life->Watch(node);
}

std::array<Vec2, 2> MonsterEyes() {
  BoardLife* life = Life();
  Rig* monster = life ? life->monster.Get() : nullptr;
  if (!monster) return {};
  // A rig whose mouse has no picture uses the points on its own eyes.
  if (monster->PartNamed("mouse").picture.empty()) {
    return {monster->ToWorld("eyes", {392, -262}), monster->ToWorld("eyes", {688, -262})};
  }
  return {monster->ToWorld("mouse", {830, -214}), monster->ToWorld("mouse", {866, -214})};
}

}  // namespace tumbro
