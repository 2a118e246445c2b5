/*
 * Decides by chance whether a move freezes a brick, then picks one at random and queues the
 * snowball animation that goes for it.
 */
#include "engine/turn/WinterUtility.h"

#include <vector>

#include "engine/outside/BoardEffects.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"

namespace tumbro {

bool WinterUtility::DecideForFrozenBlock() {
  Board& board = The<GameData>().board;
  // Reading the flag also clears it, so a second question after the same move is answered with no.
  if (!std::exchange(board.newMoveMadeForWinter, false)) return false;
  // Level 10 gives 10 * 3 + 20 = 50, level 19 gives 77, and from level 20 on it stays at 80.
  int chance = board.currentLevel >= 20 ? 80 : board.currentLevel * 3 + 20;
  int draw = The<Random>().Below(100);
  return board.topBlock < 9 && chance >= draw;
}

void WinterUtility::FreezeOneBlock() {
  std::vector<Node*> candidates;
  for (const BrickFeature& record : The<GameData>().board.brickFeatures) {
    bool special = record.brickType == BrickTypeEnum::Blowing || record.brickType == BrickTypeEnum::Present;
    if (special || record.brickThemeType == BrickThemeTypeEnum::Frozen) continue;
    // A record whose brick has no node is passed over, so the list holds only bricks that can be
    // animated.
    if (Node* brick = The<GameEngine>().FindBrick(record.brickId)) candidates.push_back(brick);
  }
  if (candidates.empty()) return LogError("FreezeOneBlock selectedGameObject null ");
  Node* brick = The<Random>().Pick(candidates);
  if (auto snowball = The<BoardEffects>().AnimWinterBlockFreezer(brick)) The<AnimManager>().Enqueue(snowball);
}

}  // namespace tumbro
