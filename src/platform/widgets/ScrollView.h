#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "platform/input/Touchable.h"

namespace tumbro {

// A window on something larger. Takes a drag over from the widgets inside it; rolls on when let go, gives way at the
// ends. With `pages`, it comes to rest with one of the content's children in the middle.
class ScrollView final : public Touchable {
 public:
  static Type Describe();

  Ref<Node> content;  // empty: the first child
  bool horizontal = false, vertical = true;
  bool inertia = true;
  bool elastic = true;
  bool pages = false;
  int page = 0;                                        // the first one shown; `ShowPage` changes it later
  std::vector<Action> pageChanged;                     // wired in templates
  std::vector<std::function<void(int)>> onPageChange;  // added in code

  // x: 0 where reading begins to 1; y: 1 top to 0 bottom. An elastic view eases back from places outside.
  Vec2 Position() const;
  void SetPosition(Vec2);
  void SetVertical(float y) { SetPosition({Position().x, y}); }
  void SetHorizontal(float x) { SetPosition({x, Position().y}); }
  void ShowPage(int);    // glides there
  void JumpToPage(int);  // is there
  int PageCount() const;

  void Stop();   // stands still, also under a finger that goes on dragging
  void LetGo();  // the finger drags it no longer
  bool Moving() const { return held_ || !resting_; }

  void Pressed(const Pointer&) override;
  void Dragged(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override;
  bool WantsDrag(const Pointer&) const override;
  bool WantsPress(const Pointer&) const override;
  bool Wheeled(float notches) override;
  void BecameEnabled() override;
  void BecameDisabled() override;
  void Update() override;
  void Inherit(Look&) override;

 private:
  enum Direction { Across, Upright };
  struct Span {  // along one axis: the view, and the content in it
    float viewLow, viewSize, low, size;
    float Excess() const { return size - viewSize; }
    float Position(Direction) const;
    float LowAt(float position, Direction) const;
    float Rest(Direction) const;  // the nearest place where the content may stay
  };
  struct Axis {
    float velocity = 0;         // of the content, local units a second
    float dragged = 0;          // this frame
    float wanted = 0;           // where the finger has pulled the content's low end, beyond all limits
    std::optional<float> goal;  // glides there
  };

  static float Beginning(Direction);
  Node* Content() const;
  Span Along(Direction) const;
  bool Scrolls(Direction direction) const { return direction == Upright ? vertical : horizontal; }
  Direction PageDirection() const { return horizontal ? Across : Upright; }
  void MoveTo(Direction, float low);
  void Pull(Direction, float way);
  bool Step(Direction, float seconds);
  void Place(Vec2 position);
  void PickPage();
  void ChangePage(int);
  void EndDrag();
  float LowFor(int page) const;
  std::vector<Node*> Pages() const;
  void Begin();

  Axis axes_[2];
  bool held_ = false;
  bool resting_ = false;
  std::optional<Vec2> start_ = Vec2{0, 1};  // until the first frame, when all sizes are known
  Vec2 grip_;                               // the finger's last place, in local units
  Vec2 seenPosition_, seenSize_;
};

}  // namespace tumbro
