#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "shell/home/ThemeSwitcher.h"

namespace tumbro {

// A hand that leads to the first picture: to the activity tab, and there to the picture's puzzle button. It ends when
// the jigsaw's own hints are over.
class ActivityUITutorial final : public Component {
 public:
  static Type Describe();

  Ref<Node> HandClickObject;
  Ref<ThemeSwitcher> themes;

  static bool ActivityModeUnlocked();
  static void CheckHomeTutorial();  // in a new scene
  void Update() override;

 private:
  const Node* Target() const;
};

}  // namespace tumbro
