/*
 * Rolls a snowball along above the board to the target's column, drops it there, and freezes a
 * brick that it touches. ExecuteAnimation takes nothing but the x of the target, so the drop goes
 * ahead even if that brick has left by then. Drop follows after one second, and SnowBallFalling
 * passes sensor contacts on to Meet, which decides whether a brick can freeze. The frost goes into
 * the brick's record first, then into the save, and last onto its look.
 */
#include "effects/AnimWinterBlockFreezer.h"

#include "engine/scene/BrickFeatureLook.h"
#include "engine/state/GameData.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "persistence/IOManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/input/Colliders.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float timeSnowBallRolling = 1, timeSnowBallFalling = .5f;
constexpr float above = 11, below = -5;
constexpr float boardMiddle = 3.5f;

void Drop(float x) {
  Node* ball = MakeEffect("effects/FreezeSnowBallFalling"_template, {x, above}, -5);
  if (!ball) return;
  The<Tweens>().MoveTo(*ball, {x, below}, timeSnowBallFalling).OnComplete([ball] { ball->world.Destroy(*ball); });
}

// The turn was saved before. A board that rests may be left at once, or lie under a dialog for long.
void SaveFrost() {
  Main* main = SingletonManager::Get<Main>();
  if (main && main->gameIdle) {
    The<IOManager>().SaveGameProgress();
  } else {
    The<GameData>().now.brickIdCounter_LastSave = -1;  // again when it rests
  }
}

}  // namespace

void AnimWinterBlockFreezer::ExecuteAnimation() {
  Main* main = SingletonManager::Get<Main>();
  if (!targetBrickGameObject_ || !main) return;
  float x = targetBrickGameObject_->WorldPosition().x;
  // The ball comes from the farther side, so that it rolls a good way: for x = 5 it starts at 0,
  // for x = 2 at 7.5.
  bool fromLeft = x >= boardMiddle;
  The<SoundTrigger>().PlayWindStorm();
  MakeEffect("effects/SnowStorm"_template, {boardMiddle, above}, -5,
             [=](Node& storm) { storm.place.scale.x = fromLeft ? 1 : -1; });

  Node* ball = MakeEffect("effects/FreezeSnowballRolling"_template, {fromLeft ? 0 : 7.5f, above}, -5);
  if (!ball) return;
  Tweens& tweens = The<Tweens>();
  tweens.MoveTo(*ball, {x, above}, timeSnowBallRolling).OnComplete([ball] { ball->world.Destroy(*ball); });
  tweens.ScaleTo(*ball, {1, 1}, timeSnowBallRolling);
  tweens.RotateBy(*ball, fromLeft ? -330 : 330, timeSnowBallRolling);
  main->After(timeSnowBallRolling, [x] { Drop(x); });
}

Type SnowBallFalling::Describe() {
  return Described<SnowBallFalling>("SnowBallFalling", {});
}

void SnowBallFalling::Created() {
  node->Get<ContactSensor>()->began.push_back([this](const Contact& contact) {
    // A ball that has frozen something is doomed but may still report contacts. The check keeps it
    // from freezing a second brick.
    if (contact.other && !node->Doomed()) Meet(*contact.other->node);
  });
}

// Each early return leaves the ball falling, so a brick further down can still be hit. The brick's
// name must be its id in digits.
void SnowBallFalling::Meet(Node& brick) {
  int32_t id = std::stoi(brick.name);
  Board& board = The<GameData>().board;
  BrickFeature* record = board.brickFeatures.Find(id);
  if (!record || !board.FindBrick(id).Exists()) return;  // on its way out
  bool special = record->brickType == BrickTypeEnum::Blowing || record->brickType == BrickTypeEnum::Present;
  if (special || record->brickThemeType == BrickThemeTypeEnum::Frozen) return;
  // Set before SaveFrost, which may write the game at once.
  record->brickThemeType = BrickThemeTypeEnum::Frozen;
  SaveFrost();
  The<SoundTrigger>().PlaySnowBallHitImpact();
  MakeEffect("effects/FreezeBlockHitIceEffect"_template, brick.place.position, -5);
  PutOnFeature(brick, BrickThemeTypeEnum::Frozen, BrickLengthOf(id), The<SkinManager>().GetCurrentSkin().Id());
  node->world.Destroy(*node);
}

}  // namespace tumbro
