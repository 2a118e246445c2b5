// In a language that reads from right to left, whatever is read on a canvas stands the other way round: icons right of
// their words, lists and bars from the right. The board stays, and so do pictures made of several parts.
#pragma once
#include <functional>
#include <set>
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct Mirroring {
  std::set<std::string, std::less<>> pictures;  // those that point or have a side: they turn round, too

  static bool Concerns(const Node&);
  static float Sign(const Node& node) { return Concerns(node) ? -1 : 1; }  // for places that code gives to it
  static void Apply(Node& top);                                            // to what a template has just made
};

// On a drawing some parts of which can be read or pressed: all stay where they were drawn, also what is added later.
struct KeepSides final : Component {
  static Type Describe() { return Described<KeepSides>("KeepSides", {}); }
};

}  // namespace tumbro
