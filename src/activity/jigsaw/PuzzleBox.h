// The tray under the picture. Its pieces are drawn upwards out of it; any other drag rolls the tray if it is full.
#pragma once
#include <functional>

#include "activity/jigsaw/PuzzlePicture.h"
#include "platform/base/Event.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Image.h"
#include "platform/widgets/ScrollView.h"

namespace tumbro {

class PuzzleBox;

// A slot of the tray.
class PuzzleContainer final : public Touchable {
 public:
  static Type Describe();

  Ref<Image> PuzzleImage;
  Ref<Node> padlock;
  Ref<PuzzleBox> box;
  int puzzleId = 0;
  bool IsLocked = false;

  void Init(PuzzleBox&, const PuzzleProgress&, int piece);
  void Collapse(bool away) { away_ = away; }

  void Pressed(const Pointer&) override;
  void Dragged(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override;
  bool WantsDrag(const Pointer&) const override;
  void Update() override;

 private:
  float _originWidth = 0;
  float _containerAnimAmount = 0;  // 1: closed, its piece is in the player's hand
  bool away_ = false;
};

class PuzzleBox final : public Component {
 public:
  static Type Describe();
  static constexpr float steepest = 60;  // degrees from straight up

  Ref<ScrollView> PuzzleScroll;
  Ref<Image> SelectingPuzzleImage;  // follows the finger
  Ref<Image> shadow;                // of that, on the picture
  Ref<PuzzlePicture> picture;       // pieces out of the tray are as large as there
  Vec2 SelectingPuzzleStartOffset{0, 90};

  Event<PuzzleContainer&> OnPuzzleContainerStartDrag, OnPuzzleContainerEndDrag;

  // The pieces of the layer that aren't placed.
  void UnlockLayerPuzzlePiece(const PuzzleProgress&, int layer);

  PuzzleContainer* SlotOf(int piece) const;  // null when it isn't there

  PuzzleContainer* Dragged() const { return dragged_.Get(); }  // null: no piece is in the player's hand
  std::function<void()> letGo;  // the finger leaves the piece: the last moment to place it
  Vec2 DraggedAt() const { return SelectingPuzzleImage->node->WorldPosition(); }
  void TakeAway(const Node& place);  // the piece in the hand has found its place

  void StartDrag(PuzzleContainer&, const Pointer&);
  void Follow(const Pointer&);
  void CancelCurrentSelect();  // it goes back to its slot
  void Update() override;

 private:
  void Land();
  void LeanInto(Vec2 way);  // art pixels
  void CastShadow();
  float FitIn(const PuzzleContainer&) const;

  Ref<PuzzleContainer> dragged_, returning_;
  Vec2 grip_;  // from where the finger took the piece to its middle; in the world, as the next
  Vec2 _selectingPuzzleMoveTarget;
};

}  // namespace tumbro
