#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Leads from the home screen to the cards, and tells how many of them are new.
class CardCollectionSystemHomeButton final : public Component {
 public:
  static Type Describe();

  Ref<Node> notificationIcon;
  Ref<Label> notificationCountText;

  void UpdateNotifications();
  void OnButtonClick();
  void OnTestButtonSpawnCardsClick();  // these two for developers
  void OnTestResetCardsButtonClick();

  void Started() override;
};

}  // namespace tumbro
