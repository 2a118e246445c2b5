/*
 * Shows a booster figure crossing the board and coming back, then takes the bricks off.
 * ExecuteAnimation starts the tweens and sets a timer for 6.5 seconds; an entry in
 * AnimTimingManager stands for that whole time, until the timer sweeps the board, removes the
 * entry and destroys the figure.
 */
#include "effects/AnimCleanBoard.h"

#include "effects/BoosterFigures.h"
#include "effects/BoosterUse.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr float duckAnimationTime = 6;
constexpr float growth = 3.5f, growing = .8f;

void Sweep() {
  BrickFeatureList bricks = The<GameData>().board.brickFeatures;  // a copy, for they go one by one
  for (const BrickFeature& record : bricks) TakeAndDestroy(record.brickId);
}

}  // namespace

void AnimCleanBoard::ExecuteAnimation() {
  constexpr auto entry = AnimTypeEnum::BoosterCleanBoard;
  Main* main = SingletonManager::Get<Main>();
  // Checked before the entry is added, for without the timer nothing here would remove it.
  if (!main) return;
  Ref<Node> runner = SetOut(BoosterName::CleanBoard);
  The<AnimTimingManager>().AddBoosterAnimation(entry);
  main->After(duckAnimationTime + .5f, [runner] {
    Sweep();
    The<AnimTimingManager>().RemoveBoosterAnimation(entry);
    if (runner) runner->world.Destroy(*runner);
  });

  Tweens& tweens = The<Tweens>();
  Vec2 start = runner->place.position;
  tweens.MoveAlong(*runner, {start, {7.5f, 3}, {-.2f, 3}, {-.2f, 6}, {7.5f, 6}}, duckAnimationTime);
  tweens.ScaleTo(*runner, runner->place.scale * growth, growing);
  if (auto* smasher = runner->Get<SmasherPrefab>()) smasher->figure->Play("hit");
  // The turn comes at 3.6 seconds, well after the growth has ended at .8, so that tween can't
  // overwrite the mirrored scale.
  tweens.Wait(*runner, .6f * duckAnimationTime).OnComplete([runner] { runner->place.scale.x *= -1; });
  for (const BrickFeature& record : The<GameData>().board.brickFeatures) {
    Node* brick = The<GameEngine>().FindBrick(record.brickId);
    if (!brick) continue;
    // Starts at 4.5 seconds; the shaken brick is only hidden, and its record stays until Sweep.
    tweens.ShakePosition(*brick, {.4f, 0}, 1).Delayed(duckAnimationTime - 1.5f).OnComplete([brick] {
      brick->SetActive(false);
    });
  }
}

}  // namespace tumbro
