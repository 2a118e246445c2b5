// Knows when the guide to the activity mode is due: a few times in all, once a day, and only when nothing else is open
// and no game runs.
#pragma once
#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"

namespace tumbro {

class DialogManager {
 public:
  static constexpr const char* panelActivityGuide = "UIPrefabs/pnlActivityGuide";  // without it none is due

  void Init();

  bool ActivityGuideNeedShow() const;
  bool ShowActivityGuideDialog();  // true: it comes as soon as nothing is open

 private:
  void ShowDueGuide();

  bool _activityGuideNeedShow = false;
  Ref<Node> _pnlActivityGuide;
};

}  // namespace tumbro
