#pragma once
#include <vector>

#include "platform/scene/Component.h"
#include "publisher/notifications/Notifications.h"

namespace tumbro {

// Plans the reminders anew whenever the player leaves.
class NotificationHandle final : public Component {
 public:
  static void Begin();
  static std::vector<LocalNotificationInfo> Plan(DateTime now);

  void Started() override;
  void Paused(bool) override;
  void Quitting() override;
};

}  // namespace tumbro
