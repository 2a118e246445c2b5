// Knows every dialog and panel that is open, in whatever scene, and when the guide to the activity mode is due: a few
// times in all, once a day, and only when nothing else is open.
#pragma once
#include <vector>

#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"

namespace tumbro {

class DialogManager {
 public:
  void Init();

  // Dialogs do this themselves. What is destroyed or switched off doesn't count.
  void AddDialog(Node&);
  void RemoveDialog(const Node&);
  int CurrentDialogCount() const;

  bool ActivityGuideNeedShow() const;
  bool ShowActivityGuideDialog();  // true: it comes as soon as nothing is open

 private:
  void ShowDueGuide();

  std::vector<Ref<Node>> _currentExistDialogList;
  bool _activityGuideNeedShow = false;
  Ref<Node> _pnlActivityGuide;
};

}  // namespace tumbro
