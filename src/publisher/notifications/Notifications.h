// Reminders that the device shows while the game is away. Without a device that can, there are none.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct LocalNotificationInfo {
  std::string Title, Text;
  int32_t Badge = 0;  // how many there are by then, for devices that count them
  DateTime FireTime;  // local

  static Type Describe();
};

class NotificationsBase {
 public:
  virtual ~NotificationsBase() = default;

  // In the place of all earlier ones. Those of a game that still plays when they are due aren't shown.
  enum class Game { Plays, IsAway };
  virtual void Schedule(const std::vector<LocalNotificationInfo>&, Game) {}
};

}  // namespace tumbro
