/*
 * Removes bricks from the board at once but keeps their nodes, so that an animation can let them
 * burst later. TakeBricks hands out a list of LeavingBrick, and Vanish or BurstRow then use it up
 * at the pace of the caller. SendSwarm is independent of that list and only adds the flying swarm.
 */
#include "effects/LeavingBricks.h"

#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

bool IsNoPresent(const BrickFeature& record) {
  return record.brickType != BrickTypeEnum::Present;
}

std::vector<LeavingBrick> TakeBricks(int lowestRow, bool (*takes)(const BrickFeature&)) {
  const Board& board = The<GameData>().board;
  std::vector<LeavingBrick> taken;
  for (int row = lowestRow; row < board.boardMatrix.Rows(); row++) {
    for (int column = 0; column < BoardMatrix::columns; column++) {
      int32_t id = board.boardMatrix[row][column];
      const BrickFeature* record = id ? board.brickFeatures.Find(id) : nullptr;
      if (!record || !takes(*record)) continue;
      // The node, row and colour are collected before TakeBrick, because afterwards the board no
      // longer has the brick.
      taken.push_back({The<GameEngine>().FindBrick(id), row, record->brickColorId, {}});
      TakeBrick(id);
    }
  }
  return taken;
}

// Either Ref may be empty: a brick without a glow still bursts, and one whose node is gone is
// passed over.
void Vanish(LeavingBrick& leaving) {
  if (leaving.glow) leaving.glow->world.DestroyNow(*leaving.glow);
  if (!leaving.brick) return;
  Node& brick = *leaving.brick;
  Burst(brick, leaving.colour);
  DestroyTaken(brick);
}

// `row` is compared with the row noted when the brick was taken. The effect and the sound come
// even for a row without bricks.
void BurstRow(std::vector<LeavingBrick>& bricks, int row) {
  for (LeavingBrick& leaving : bricks) {
    if (leaving.row == row) Vanish(leaving);
  }
  MakeEffect(The<SkinManager>().GetCurrentSkin().GetRowDestroyEffect(), {3.5f, float(row)}, -3);
  The<SoundTrigger>().PlayMagicBlockRowDestroy();
}

Vec2 SendSwarm(float height) {
  constexpr float seconds = 6, to = -7;
  Vec2 from{11.5f, height};
  The<SoundTrigger>().PlayElderSpiritCeremony();
  Node* swarm = MakeEffect("effects/SpiritSwarm"_template, from, -6);
  // The start is returned even without a swarm, so bolts can still be shot from there.
  if (!swarm) return from;
  The<Tweens>().MoveTo(*swarm, {to, height}, seconds).Eased(ease::InSine).OnComplete([swarm] {
    swarm->world.Destroy(*swarm);
  });
  return from;
}

}  // namespace tumbro
