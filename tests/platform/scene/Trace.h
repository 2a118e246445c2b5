// A component that writes down what happens to it.
#pragma once
#include <functional>
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/World.h"

namespace tumbro {

// All tracers share one static string, so a single comparison shows the order of callbacks across
// nodes.
struct Tracer : Component {
  static inline std::string trace;

  std::string id;
  bool updates = false;
  std::function<void()> onDestroyed;

  Tracer() = default;
  explicit Tracer(std::string name) : id(std::move(name)) {}
  static Type Describe() {
    return Described<Tracer>("Tracer", {Field("id", &Tracer::id), Field("updates", &Tracer::updates)});
  }

  // An entry is the id, the event and a space: id "a" and ":on" give "a:on ".
  void Say(std::string_view what) { trace += id + std::string(what) + ' '; }
  void Created() override { Say(":created"); }
  void BecameEnabled() override { Say(":on"); }
  void Started() override { Say(":started"); }
  void Update() override {
    // Silent unless asked, so that frames don't fill the trace.
    if (updates) Say(":update");
  }
  void LateUpdate() override {
    if (updates) Say(":late");
  }
  void BecameDisabled() override { Say(":off"); }
  void Destroyed() override {
    Say(":destroyed");
    // Runs after the entry is written, so whatever it adds to the trace follows ":destroyed".
    if (onDestroyed) onDestroyed();
  }
  void Paused(bool on) override { Say(on ? ":paused" : ":resumed"); }
  void Quitting() override { Say(":quitting"); }
};

inline std::string TakeTrace() {
  // Leaves the trace empty, so each call returns only what came since the last.
  return std::exchange(Tracer::trace, {});
}

}  // namespace tumbro
