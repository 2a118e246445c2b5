#include "publisher/notifications/DesktopNotifications.h"

#include <dbus/dbus.h>
#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <thread>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "platform/scene/Services.h"

namespace tumbro {
namespace {

constexpr const char* fileName = "reminders.json";

struct Schedule {
  int32_t player = 0;  // the process of a game that still plays
  std::vector<LocalNotificationInfo> reminders;

  static Type Describe() {
    return Described<Schedule>("Schedule",
                               {Field("Player", &Schedule::player), Field("Reminders", &Schedule::reminders)});
  }
};

bool HasDesktop() {
  const char* runtime = std::getenv("XDG_RUNTIME_DIR");
  std::error_code error;
  return std::getenv("DBUS_SESSION_BUS_ADDRESS") ||
         (runtime && std::filesystem::exists(std::filesystem::path(runtime) / "bus", error));
}

Schedule ReadSchedule(const std::filesystem::path& folder) {
  std::string text;
  if (ReadFile(folder / fileName, text)) return {};
  try {
    return RecordFromJson<Schedule>(text, fileName);
  } catch (const BadRecord&) {
    return {};
  }
}

// "susssasa{sv}i", as the Desktop Notifications Specification has it.
void WriteNotification(DBusMessage* message, const LocalNotificationInfo& info) {
  const char *name = "Tumbro", *icon = "applications-games", *title = info.Title.c_str(), *text = info.Text.c_str();
  dbus_uint32_t replaces = 0;
  dbus_int32_t asTheDesktopLikes = -1;
  dbus_message_append_args(message, DBUS_TYPE_STRING, &name, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING, &icon,
                           DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
  DBusMessageIter end, list;
  dbus_message_iter_init_append(message, &end);
  for (const char* items : {"s", "{sv}"}) {  // actions and hints: none
    dbus_message_iter_open_container(&end, DBUS_TYPE_ARRAY, items, &list);
    dbus_message_iter_close_container(&end, &list);
  }
  dbus_message_iter_append_basic(&end, DBUS_TYPE_INT32, &asTheDesktopLikes);
}

}  // namespace

void DesktopNotifications::Schedule(const std::vector<LocalNotificationInfo>& reminders, Game game) {
  if (!HasDesktop()) return;
  tumbro::Schedule schedule{game == Game::Plays ? ::getpid() : 0, reminders};
  auto error = WriteWhole(The<Folders>().data / fileName, WriteJson(ValueOf(schedule)));
  if (error) return LogWarning("there will be no reminders: " + error.message());
  if (!reminders.empty()) LetSomebodyWait();
}

void DesktopNotifications::LetSomebodyWait() {
  if (waiter_ > 0 && ::waitpid(waiter_, nullptr, WNOHANG) == 0) return;  // it reads the file again by itself
  std::string folder = std::filesystem::absolute(The<Folders>().data);
  char name[] = "tumbro", option[] = "--remind";
  char* arguments[] = {name, option, folder.data(), nullptr};
  posix_spawnattr_t attributes;
  posix_spawn_file_actions_t files;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
  posix_spawn_file_actions_init(&files);
  for (int file : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) {
    posix_spawn_file_actions_addopen(&files, file, "/dev/null", O_RDWR, 0);
  }
  if (::posix_spawn(&waiter_, "/proc/self/exe", &files, &attributes, arguments, environ) != 0) waiter_ = 0;
  posix_spawn_file_actions_destroy(&files);
  posix_spawnattr_destroy(&attributes);
}

int ShowNotificationsWhenDue(const std::filesystem::path& folder) {
  constexpr auto pause = std::chrono::seconds(20);
  Services services;
  int lock = ::open((folder / "reminders.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
  if (lock < 0 || ::flock(lock, LOCK_EX | LOCK_NB) != 0) return 0;  // another one waits already
  for (DateTime before = DateTime::UtcNow();; std::this_thread::sleep_for(pause)) {
    Schedule schedule = ReadSchedule(folder);
    DateTime now = DateTime::UtcNow();
    const LocalNotificationInfo* due = nullptr;  // of several, after the device has slept, the last
    bool more = false;
    for (const LocalNotificationInfo& each : schedule.reminders) {
      DateTime time = each.FireTime.ToUtc();
      if (time > now) more = true;
      if (time > before && time <= now) due = &each;
    }
    bool plays = schedule.player > 0 && ::kill(schedule.player, 0) == 0;
    if (due && !plays) ShowNotification(*due);
    if (!more) return 0;
    before = now;
  }
}

bool ShowNotification(const LocalNotificationInfo& info) {
  constexpr const char *service = "org.freedesktop.Notifications", *path = "/org/freedesktop/Notifications";
  constexpr int milliseconds = 5000;
  DBusError error;
  dbus_error_init(&error);
  DBusConnection* bus = dbus_bus_get_private(DBUS_BUS_SESSION, &error);
  DBusMessage* answer = nullptr;
  if (bus) {
    dbus_connection_set_exit_on_disconnect(bus, false);
    DBusMessage* message = dbus_message_new_method_call(service, path, service, "Notify");
    WriteNotification(message, info);
    answer = dbus_connection_send_with_reply_and_block(bus, message, milliseconds, &error);
    dbus_message_unref(message);
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
  }
  dbus_error_free(&error);
  if (!answer) return false;
  dbus_message_unref(answer);
  return true;
}

}  // namespace tumbro
