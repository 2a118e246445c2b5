/*
 * Follows one finger at a time through the scene and tells listeners on two nodes: the one it came
 * down on and the one this component sits on. `Follow` picks a finger that has just begun, `Begin`
 * notes what lies under it, `Send` reports each stage of a drag, and `End` tells of a tap or the
 * drag's end, then of the release. `drag_` keeps the finger and its selection in between.
 */
#include "platform/input/Gestures.h"

#include <algorithm>
#include <utility>

#include "platform/base/Services.h"
#include "platform/input/Colliders.h"
#include "platform/paint/Screen.h"
#include "platform/scene/World.h"

namespace tumbro {

Type Gestures::Describe() {
  return Described<Gestures>(
      "Gestures", {Field("dragRadius", &Gestures::dragRadius), Field("throughWidgets", &Gestures::throughWidgets)});
}

void Gestures::BecameEnabled() {
  The<Pointers>().Enter(*this);
}

template <class F>
void Gestures::Tell(F&& message) {
  auto tell = [&](Node* to) {
    if (!to || to->Doomed()) return;
    std::vector<Ref<Component>> components;  // a listener may add some or destroy itself
    for (auto& component : to->Components()) components.push_back(component.get());
    for (auto& component : components) {
      auto* listener = dynamic_cast<GestureListener*>(component.Get());
      if (listener && component->Running()) to->world.Guard(*component, "gesture", [&] { message(*listener); });
    }
  };
  Ref<Node> selection = drag_.selection;
  tell(selection.Get());
  // When the finger began on this very node, it hears each message once.
  if (selection.Get() != node) tell(node);
}

void Gestures::BecameDisabled() {
  // Cleared before anybody is told, so a listener that causes this again brings no second
  // `FingerUp`.
  bool held = std::exchange(tracking_, false);
  if (dragging_) Send(DragGesture::Phase::Failed);
  if (held) Tell([&](GestureListener& listener) { listener.FingerUp(drag_.finger); });
}

void Gestures::Send(DragGesture::Phase phase) {
  drag_.phase = phase;
  // Set before the listeners hear of it: one that switches this off during `Started` gets a
  // `Failed`, one that does so during `Ended` doesn't.
  dragging_ = phase == DragGesture::Phase::Started || phase == DragGesture::Phase::Updated;
  DragGesture now = drag_;  // a listener may switch this off, which sends another
  Tell([&](GestureListener& listener) { listener.Dragged(now); });
}

void Gestures::Follow(const Pointers& pointers) {
  if (!tracking_) {
    for (const Pointer& pointer : pointers.All()) {
      // Only a fresh press is picked up, not a finger that was down already while another was
      // followed.
      if (pointer.phase != Pointer::Phase::Began || (pointer.taken && !throughWidgets)) continue;
      Begin(pointer);
      return;
    }
    return;
  }
  const Pointer* finger = pointers.Find(drag_.finger.id);
  if (!finger) {
    BecameDisabled();
    return;
  }
  drag_.finger = *finger;
  // On a screen of 1080 by 1920, .006 makes about 6.5 pixels.
  float far = dragRadius * std::min(The<Screen>().width, The<Screen>().height);
  if (dragging_ && finger->phase == Pointer::Phase::Moved) {
    Send(DragGesture::Phase::Updated);
  } else if (!dragging_ && (finger->position - finger->start).Length() > far) {
    // A finger released beyond the radius in this same frame gets `Started` here and `Ended` right
    // after, and is no tap.
    Send(DragGesture::Phase::Started);
  }
  // A listener may have switched this off during `Send`, and then `FingerUp` has been told
  // already.
  if (tracking_ && !finger->Down()) End(*finger);
}

void Gestures::Begin(const Pointer& finger) {
  Collider* under = The<Colliders>().At(finger.world);
  drag_ = {DragGesture::Phase::Started, finger, under ? under->node : nullptr};
  tracking_ = true;
  Tell([&](GestureListener& listener) { listener.FingerDown(finger); });
}

void Gestures::End(const Pointer& finger) {
  tracking_ = false;
  bool whole = finger.phase == Pointer::Phase::Ended;
  // Decided before `Send`, which clears `dragging_`.
  bool tap = whole && !dragging_;
  if (dragging_) Send(whole ? DragGesture::Phase::Ended : DragGesture::Phase::Failed);
  if (tap) Tell([&](GestureListener& listener) { listener.Tapped(finger); });
  Tell([&](GestureListener& listener) { listener.FingerUp(finger); });
}

}  // namespace tumbro
