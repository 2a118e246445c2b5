// Reminders on a desktop. No desktop keeps them for later, so a small process of the game's own program waits for their
// time and asks the desktop's notification service to show them. It ends after the last one, or with the session.
#pragma once
#include <sys/types.h>

#include <filesystem>

#include "publisher/notifications/Notifications.h"

namespace tumbro {

class DesktopNotifications final : public NotificationsBase {
 public:
  void Schedule(const std::vector<LocalNotificationInfo>&, Game) override;

 private:
  void LetSomebodyWait();

  pid_t waiter_ = 0;
};

// That process. `folder` is the player's.
int ShowNotificationsWhenDue(const std::filesystem::path& folder);

// False when there is no such service.
bool ShowNotification(const LocalNotificationInfo&);

}  // namespace tumbro
