/*
 * Takes bricks and covers out of two places that have to agree, the board's records and the nodes
 * on the screen. A removal is described by board events, and `Credit` turns them into gems,
 * presents or news of cleared targets. `TakeBrick` credits and drops the record at once but leaves
 * the node standing for `DestroyTaken`. `ForgetBrick` and `LoseBrick` credit nothing.
 */
#include "engine/turn/BrickRemoval.h"

#include "engine/GameNews.h"
#include "engine/levels/ActivityTargets.h"
#include "engine/rules/Clearing.h"
#include "engine/scene/BoardLife.h"
#include "engine/scene/BrickDesign.h"
#include "engine/scene/BrickFeatureLook.h"
#include "engine/scene/BrickIntermediateLayer.h"
#include "engine/state/GameData.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/ScoreManager.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

// The node is needed for its position, which goes out with each target. A brick without a node
// therefore reports no targets.
void NotifyActivity(const BoardEvent& event) {
  Node* node = The<GameEngine>().FindBrick(event.brickId);
  if (!node) return;
  for (const Brick& target : TargetsClearedBy(event, The<GameData>().board)) {
    The<GameNews>().targetCleared.Raise(target, node->place.position);
  }
}

}  // namespace

void Credit(const BoardEvent& event) {
  switch (event.kind) {
    case BoardEvent::Kind::GemEarned:
      The<ScoreManager>().SetEarnedGem(event.brickId);
      return The<SoundTrigger>().PlayGemsEarned();
    case BoardEvent::Kind::PresentEarned:
      return The<ScoreManager>().SetEarnedPresentBlock(event.brickId);
    case BoardEvent::Kind::FeatureRemoved:
    case BoardEvent::Kind::BrickRemoved:
      return NotifyActivity(event);
    // `ShowClearing` passes its rows, scores and bolts through here as well, and they earn
    // nothing.
    default:
      return;
  }
}

void ForgetBrick(int32_t brickId) {
  Board& board = The<GameData>().board;
  if (Node* brick = The<GameEngine>().FindBrick(brickId)) {
    brick->Get<BrickIntermediateLayer>()->GettingDestroyed();
    // Read before `RemoveBrick` below, which takes the record away. Without a record the brick
    // bursts in colour 0.
    const BrickFeature* record = board.brickFeatures.Find(brickId);
    int colour = record ? record->brickColorId : 0;
    Burst(*brick, colour);
    auto* life = The<World>().FindComponent<BoardLife>();
    if (life) life->Feed(*brick, "effects/shard-" + ColourName(colour) + "-1");
    brick->world.Destroy(*brick);
  }
  // Stands outside the check for the node, so that the record goes even when the brick isn't
  // shown.
  board.RemoveBrick(brickId);
}

void TakeBrick(int32_t brickId) {
  Board& board = The<GameData>().board;
  std::vector<BoardEvent> events;
  rules::TellRemoval(board, brickId, 0, events);
  // Credited while the brick is still on the board, because the search for targets is given that
  // board.
  for (const BoardEvent& event : events) Credit(event);
  board.RemoveBrick(brickId);
}

void TakeCover(int32_t brickId) {
  BrickFeature* record = The<GameData>().board.brickFeatures.Find(brickId);
  if (!record || !record->HasCover()) return;
  // The event keeps its own copy of the cover, which is still needed when the node is stripped.
  BoardEvent event = {.kind = BoardEvent::Kind::FeatureRemoved, .brickId = brickId, .feature = record->brickThemeType};
  Credit(event);
  if (Node* brick = The<GameEngine>().FindBrick(brickId)) TakeOffFeature(*brick, event.feature);
  record->brickThemeType = BrickThemeTypeEnum::Normal;
}

void LoseBrick(int32_t brickId) {
  GameData& game = The<GameData>();
  // The type has to be read before the removal, or the present could no longer be recognised.
  const BrickFeature* record = game.board.brickFeatures.Find(brickId);
  if (record && record->brickType == BrickTypeEnum::Present) game.now.currentPresentObject.reset();
  game.board.RemoveBrick(brickId);
}

void DestroyTaken(Node& brick) {
  brick.Get<BrickIntermediateLayer>()->GettingDestroyed();
  brick.world.DestroyNow(brick);
}

void TakeAndDestroy(int32_t brickId) {
  // Looked up before the removal and tested again after it, because crediting raises news in
  // between.
  Ref<Node> brick = The<GameEngine>().FindBrick(brickId);
  TakeBrick(brickId);
  if (brick) DestroyTaken(*brick);
}

}  // namespace tumbro
