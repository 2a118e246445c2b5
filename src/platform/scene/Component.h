// What a node can do. Components get their callbacks from the world, in the order in which they were created.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Ref.h"
#include "platform/scene/Routine.h"

namespace tumbro {

class Node;
class Painter;
class World;
struct Look;

class Component : public Object {
 public:
  Node* node = nullptr;  // set before any callback

  bool Running() const { return running_; }  // enabled, on a node that is active in the tree
  bool Enabled() const { return wanted_; }
  void SetEnabled(bool on);

  // Runs at once up to its first wait; ends when the node is deactivated or this component destroyed.
  void Run(Routine);
  void StopRoutines();

  // Delayed calls survive deactivation, not destruction. A name lets them be cancelled.
  void After(double seconds, std::function<void()>, std::string_view name = {});
  void Every(double seconds, std::function<void()>, std::string_view name = {});
  void CancelCalls(std::string_view name);
  void CancelAllCalls();
  bool HasCall(std::string_view name) const;

  virtual void Created() {}
  virtual void BecameEnabled() {}
  virtual void Started() {}  // once, on the frame after creation
  virtual void Update() { callbacks_ &= ~updates; }
  virtual void LateUpdate() { callbacks_ &= ~lateUpdates; }
  virtual void BecameDisabled() {}
  virtual void Destroyed() {}

  virtual void Paused(bool) {}
  virtual void Focused(bool) {}
  virtual void Quitting() {}

  // Changes what this node and everything below it inherits: alpha, tint, clipping, sorting.
  virtual void Inherit(Look&) { callbacks_ &= ~inherits; }
  virtual void Paint(Painter&, const Look&) { callbacks_ &= ~paints; }

 private:
  friend World;
  friend Node;
  friend class TreeWalk;

  // A callback that no class overrides is asked once: its empty version takes its bit away.
  static constexpr uint8_t updates = 1, lateUpdates = 2, inherits = 4, paints = 8;
  uint8_t callbacks_ = updates | lateUpdates | inherits | paints;
  bool wanted_ = true;
  bool created_ = false;
  bool running_ = false;
  bool started_ = false;
  bool gone_ = false;
};

}  // namespace tumbro
