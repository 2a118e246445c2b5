// Reminders on a desktop. No desktop keeps them for later, so a small process of the game's own program waits for their
// time and asks the desktop to show them. It ends after the last one, or with the session; while there are any, the
// next login starts it again.
#pragma once
#include <sys/types.h>

#include <filesystem>

#include "publisher/notifications/Notifications.h"

namespace tumbro {

class DesktopNotifications final : public NotificationsBase {
 public:
  explicit DesktopNotifications(std::filesystem::path program);

  void Schedule(const std::vector<LocalNotificationInfo>&, Game) override;

 private:
  void LetSomebodyWait();

  std::filesystem::path program_;
  pid_t waiter_ = 0;
};

// That process: no window, and nothing of the player's in use but one file of its own. `folder` is the player's.
int ShowNotificationsWhenDue(const std::filesystem::path& folder);

}  // namespace tumbro
