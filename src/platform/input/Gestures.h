// What one finger does in the scene behind the widgets: drags and taps, told to the thing it began on.
#pragma once
#include "platform/base/Describe.h"
#include "platform/input/Pointers.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct DragGesture {
  enum class Phase { Started, Updated, Ended, Failed };

  Phase phase = Phase::Started;
  Pointer finger;       // its place, its start and its way since the last message
  Ref<Node> selection;  // what it began on; may be empty
};

// For components of a node with a collider, or of the node that the `Gestures` are on, which hears of everything.
class GestureListener {
 public:
  virtual ~GestureListener() = default;
  virtual void FingerDown(const Pointer&) {}
  virtual void FingerUp(const Pointer&) {}
  virtual void Dragged(const DragGesture&) {}
  virtual void Tapped(const Pointer&) {}
};

// Nothing in the scene hears of fingers while this is off or its node inactive. What a finger holds then is let go, and
// its drag fails.
class Gestures final : public Component {
 public:
  static Type Describe();

  float dragRadius = .006f;     // a drag starts that far from the press, as a share of the screen's shorter side
  bool throughWidgets = false;  // also fingers that widgets answer

  const DragGesture* Drag() const { return dragging_ ? &drag_ : nullptr; }

  void BecameEnabled() override;
  void BecameDisabled() override;
  void Follow(const Pointers&);  // once a frame, after the widgets

 private:
  void Begin(const Pointer&);
  void End(const Pointer&);
  void Send(DragGesture::Phase);
  template <class F>
  void Tell(F&& message);

  DragGesture drag_;
  bool tracking_ = false;
  bool dragging_ = false;
};

}  // namespace tumbro
