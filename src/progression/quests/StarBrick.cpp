/*
 * Dresses the brick that carries a quest pack, and passes its world position to Quests::Initiate
 * when it is destroyed.
 */
#include "progression/quests/StarBrick.h"

#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/scene/Node.h"
#include "progression/quests/Quests.h"

namespace tumbro {

Type StarBrick::Describe() {
  return Described<StarBrick>("QuestBrick", {Field("picture", &StarBrick::picture)});
}

void StarBrick::Initialize(int length) {
  node->place.position = {};
  // Only the width is divided by the length: at length 4 the scale is 0.25 across and 1 upwards.
  node->place.scale = {1 / float(length), 1};
  bool classic = Player().selectedSkinIndex == 0;
  if (length == 1) {
    picture->sprite = classic ? "quests/brick-1"_picture : "quests/brick-cat-1"_picture;
  } else {
    picture->sprite = classic ? "quests/brick-2"_picture : "quests/brick-cat-2"_picture;
  }
}

void StarBrick::OnGettingDestroy() {
  The<Quests>().Initiate(node->WorldPosition());
}

}  // namespace tumbro
