// Knows when the guide to the activity mode is due: a few times in all, once a day, and only when nothing else is open
// and no game runs.
#pragma once
#include "platform/base/Ref.h"
#include "platform/scene/Node.h"

namespace tumbro {

class ActivityGuide {
 public:
  static constexpr const char* panel = "UIPrefabs/pnlActivityGuide";  // without it none is due

  void Init();

  bool IsDue() const;
  bool ShowWhenFree();  // true: it comes as soon as nothing is open

 private:
  void ShowDue();

  bool waits_ = false;
  Ref<Node> shown_;
};

}  // namespace tumbro
