#pragma once
#include "engine/rules/Moves.h"
#include "platform/input/Gestures.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Lets a finger slide this brick along its row: the player's only move. Disabled, the brick stays where it is.
class TBDragToMoveCustom final : public Component, public GestureListener {
 public:
  void DisableOtherObjects();  // they step back behind this brick

  void FingerDown(const Pointer&) override;
  void Dragged(const DragGesture&) override;
  void FingerUp(const Pointer&) override;
  void Update() override;
  void BecameDisabled() override;

 private:
  bool Grasp();
  void StartDrag();
  void Follow(float way);
  void Release(float way);
  bool MakeMove(int columns);
  void Cancel();  // the brick goes back
  void LetGo();
  void MoveTo(float x) { node->place.position.x = x; }
  void ShowFinger();

  bool grasped = false;   // a finger lies on it
  bool dragging = false;  // and has set out
  MoveSpace moveSpace;
  float selectedObjectStartPosition = 0;
  Ref<Node> createdGhost;
  Ref<Node> createdFinger;
};

}  // namespace tumbro
