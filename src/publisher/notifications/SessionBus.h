// The desktop that this user is logged in to, while he is.
#pragma once
#include <chrono>

#include "publisher/notifications/Notifications.h"

struct DBusConnection;

namespace tumbro {

class SessionBus {
 public:
  SessionBus();
  ~SessionBus();
  SessionBus(const SessionBus&) = delete;

  static bool Exists();

  // False when nobody shows notifications, or not yet: desktops start their parts one after another.
  bool Show(const LocalNotificationInfo&, const std::string& icon);
  bool Lasts(std::chrono::milliseconds);  // false at once when the session ends meanwhile

 private:
  DBusConnection* bus_;
};

}  // namespace tumbro
