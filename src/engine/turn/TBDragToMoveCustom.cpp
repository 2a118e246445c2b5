/*
 * Lets a finger slide a brick along its row and turns the way it went into a move by whole
 * columns. `Grasp` checks that the brick may move and measures the free cells, `StartDrag` adds
 * the ghost and finger, `Follow` moves the brick, and `Release` asks `GameLogic` for the move.
 * `Cancel` is the way out without a move. `grasped` and `dragging` tell how far it has come, and
 * `LetGo` clears both at either end.
 */
#include "engine/turn/TBDragToMoveCustom.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/hints/BlockInSuggestion.h"
#include "engine/scene/BrickDesign.h"
#include "engine/scene/BrickGhost.h"
#include "engine/scene/BrickGrip.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameLogic.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float tutorialGoal = 2.5f;  // the only place where the tutorial accepts its brick

int32_t IdOf(const Node& brick) {
  return std::stoi(brick.name);
}

// Halves go to the even neighbour.
float WholeCells(float way) {
  return std::nearbyint(way);
}

// Sticks to the cells when it is close to them.
float Snapped(float way) {
  constexpr float close = .1f;
  float whole = WholeCells(way);
  // A way of 1.95 becomes 2, one of 1.8 stays as it is.
  return std::abs(way - whole) < close ? whole : way;
}

void ShadeGround(float from, float to, float alpha) {
  constexpr float seconds = .2f;
  constexpr std::string_view shade = "shade";
  Node* ground = The<World>().Find("imgBgFon");
  auto* image = ground ? ground->Get<Image>() : nullptr;
  if (!image) return;
  // A shade that is still changing is stopped by its name, or two of them would paint the same
  // image in turn.
  The<Tweens>().Cancel(*image, shade);
  auto paint = [image, alpha](float v) { image->colour = {v, v, v, alpha}; };
  The<Tweens>().ValueTo(*image, from, to, seconds, paint).Named(shade);
}

constexpr float dimmed = .9f;

}  // namespace

void TBDragToMoveCustom::DisableOtherObjects() {
  if (grasped) ShadeGround(1, dimmed, .945f);
}

void TBDragToMoveCustom::FingerDown(const Pointer&) {
  if (!grasped) Grasp();
}

bool TBDragToMoveCustom::Grasp() {
  // Nothing is changed before all the checks have passed, so a refused grasp needs no cleaning up.
  if (!The<BoardLock>().MayMove() || The<AnimTimingManager>().AnimationInProgress()) return false;
  int32_t brickId = IdOf(*node);
  if (The<GameData>().board.HeldByVines(brickId)) return false;
  if (auto* hint = node->Get<BlockInSuggestion>()) hint->EndAnimation();
  const Board& board = The<GameData>().board;
  Cell cell = board.FindBrick(brickId);
  if (!cell.Exists()) {
    LogError("Could not find the given object id : " + node->name);
    return false;
  }
  int length = BrickLengthOf(brickId);
  // Measured once and used until the brick is let go, which holds as long as the board doesn't
  // change meanwhile.
  moveSpace = rules::GetMoveSpace(board.boardMatrix, cell, length);
  selectedObjectStartPosition = BrickX(cell.column, length);
  grasped = true;
  if (auto* grip = SingletonManager::Get<BrickGrip>()) grip->Take(*node, moveSpace.left, moveSpace.right);
  if (The<GameData>().dimMode) DisableOtherObjects();
  The<SoundTrigger>().PlayBlockLifted();
  return true;
}

void TBDragToMoveCustom::Dragged(const DragGesture& drag) {
  if (!The<BoardLock>().FingersReach()) return;  // `Update` takes the brick back
  float way = drag.finger.world.x - drag.finger.worldStart.x;
  switch (drag.phase) {
    case DragGesture::Phase::Started:
      StartDrag();
      return Follow(way);
    case DragGesture::Phase::Updated:
      return Follow(way);
    case DragGesture::Phase::Ended:
      return Release(way);
    case DragGesture::Phase::Failed:
      return Cancel();
  }
}

void TBDragToMoveCustom::StartDrag() {
  // Must be asked before `StartAnim` below, whose entry for this finger would count as well.
  if (The<AnimTimingManager>().AnimationInProgress()) return Cancel();  // the board got busy under the finger
  // Usually `FingerDown` has grasped the brick already. If it was refused then, the drag gets a
  // second try.
  if (!grasped && !Grasp()) return;
  dragging = true;
  createdGhost = MakeGhost(*node);
  if (The<GameData>().fingerMode) {
    createdFinger = The<Templates>().Make("engine/shamanFinger"_template, *node->Parent());
  }
  // While the finger is listed as an animation, `Main::TakeTurn` waits, and the board stays as
  // `moveSpace` has found it.
  The<AnimTimingManager>().StartAnim({IdOf(*node), AnimTypeEnum::FingerMove}, node);
}

void TBDragToMoveCustom::Follow(float way) {
  if (!dragging) return;
  // With 2 free cells to the right, a way of 2.7 puts the brick 2 cells along, and the .7 beyond
  // goes to the grip as strain.
  float free = std::clamp(Snapped(way), -float(moveSpace.left), float(moveSpace.right));
  MoveTo(selectedObjectStartPosition + free);
  ShowFinger();
  if (auto* grip = SingletonManager::Get<BrickGrip>()) grip->Strain(way - free);
}

void TBDragToMoveCustom::ShowFinger() {
  constexpr float below = 1.3f;
  if (createdFinger) createdFinger->place.position = node->place.position - Vec2{0, below};
}

void TBDragToMoveCustom::Release(float way) {
  if (!dragging) return;
  // A way of 1.6 counts as 2 columns if there is room, one of -.4 as none.
  int columns = int(std::clamp(WholeCells(way), -float(moveSpace.left), float(moveSpace.right)));
  LetGo();
  // The brick goes home before the move is tried, so a refused one leaves it there.
  MoveTo(selectedObjectStartPosition);
  if (columns == 0) {
    The<SoundTrigger>().PlayBlockNoMove();
  } else if (MakeMove(columns)) {
    MoveTo(selectedObjectStartPosition + float(columns));
    The<SoundTrigger>().PlayBlockReleased();
  }
}

bool TBDragToMoveCustom::MakeMove(int columns) {
  // In the tutorial a brick that starts at .5 may go 2 columns, to 2.5; a single column ends at
  // 1.5 and is refused. Outside the tutorial this has no effect.
  bool astray = selectedObjectStartPosition + float(columns) != tutorialGoal;
  if (The<GameData>().tutorialMode && astray) return false;
  return The<GameLogic>().ObjectDragged(IdOf(*node), columns);
}

void TBDragToMoveCustom::FingerUp(const Pointer&) {
  // Ends a touch that never became a drag. After `Release` the brick is no longer grasped, and
  // nothing happens.
  if (grasped) Cancel();
}

// A game that stops takes the brick out of the finger; so does a board that moves before the drag has begun.
void TBDragToMoveCustom::Update() {
  if (!grasped) return;
  // Once the drag runs, its own entry counts as an animation, so that check is made only before.
  if (!The<BoardLock>().FingersReach() || (!dragging && The<AnimTimingManager>().AnimationInProgress())) Cancel();
}

void TBDragToMoveCustom::BecameDisabled() {
  if (dragging) LogWarning("The drag of brick " + node->name + " ends: it can't be moved any more");
  Cancel();
}

void TBDragToMoveCustom::Cancel() {
  // Harmless when nothing is held: both flags are false then, and neither line acts.
  if (dragging) MoveTo(selectedObjectStartPosition);
  if (grasped) LetGo();
}

void TBDragToMoveCustom::LetGo() {
  if (auto* grip = SingletonManager::Get<BrickGrip>()) grip->Release();
  for (const Ref<Node>& shown : {createdGhost, createdFinger}) {
    if (shown) shown->world.Destroy(*shown);
  }
  // Needs `dragging` as it was, so the flags are cleared last.
  if (dragging) The<AnimTimingManager>().StopAnim({IdOf(*node), AnimTypeEnum::FingerMove});
  if (The<GameData>().dimMode) ShadeGround(dimmed, 1, 1);
  grasped = dragging = false;
}

}  // namespace tumbro
