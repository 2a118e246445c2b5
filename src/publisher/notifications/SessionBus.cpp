/*
 * Speaks to the user's desktop over the D-Bus session bus. The object owns one private connection
 * from construction to destruction; if none could be made, Show and Lasts return false, which ends
 * the caller's loop. Lasts serves both as the pause between two rounds and as the watch for the
 * end of the session.
 */
#include "publisher/notifications/SessionBus.h"

#include <dbus/dbus.h>

#include <cstdlib>
#include <filesystem>

namespace tumbro {
namespace {

// "susssasa{sv}i", as the Desktop Notifications Specification has it.
void WriteNotification(DBusMessage* message, const LocalNotificationInfo& info, const std::string& iconName) {
  const char *name = "Tumbro", *icon = iconName.c_str(), *title = info.Title.c_str(), *text = info.Text.c_str();
  dbus_uint32_t replaces = 0;
  dbus_int32_t asTheDesktopLikes = -1;
  // The order and types of all that is appended must match the signature above, or the receiver
  // will refuse the call.
  dbus_message_append_args(message, DBUS_TYPE_STRING, &name, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING, &icon,
                           DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
  DBusMessageIter end, list;
  // Starts behind the five arguments already there. The two empty arrays still have to be opened
  // and closed, as the signature counts them.
  dbus_message_iter_init_append(message, &end);
  for (const char* items : {"s", "{sv}"}) {  // actions and hints: none
    dbus_message_iter_open_container(&end, DBUS_TYPE_ARRAY, items, &list);
    dbus_message_iter_close_container(&end, &list);
  }
  dbus_message_iter_append_basic(&end, DBUS_TYPE_INT32, &asTheDesktopLikes);
}

}  // namespace

// Private, because a shared connection of libdbus must not be closed by its user, as the
// destructor does.
SessionBus::SessionBus() : bus_(dbus_bus_get_private(DBUS_BUS_SESSION, nullptr)) {
  // By default libdbus ends the process when the bus goes away; Lasts could then never report it.
  if (bus_) dbus_connection_set_exit_on_disconnect(bus_, false);
}

SessionBus::~SessionBus() {
  if (!bus_) return;
  dbus_connection_close(bus_);
  dbus_connection_unref(bus_);
}

bool SessionBus::Exists() {
  const char* runtime = std::getenv("XDG_RUNTIME_DIR");
  std::error_code error;
  return std::getenv("DBUS_SESSION_BUS_ADDRESS") ||
         (runtime && std::filesystem::exists(std::filesystem::path(runtime) / "bus", error));
}

bool SessionBus::Show(const LocalNotificationInfo& info, const std::string& icon) {
  constexpr const char *service = "org.freedesktop.Notifications", *path = "/org/freedesktop/Notifications";
  constexpr int milliseconds = 5000;
  if (!bus_) return false;
  DBusMessage* message = dbus_message_new_method_call(service, path, service, "Notify");
  WriteNotification(message, info, icon);
  // Blocks for up to five seconds. An error reply also gives null here, so a desktop that refuses
  // counts as not shown.
  DBusMessage* answer = dbus_connection_send_with_reply_and_block(bus_, message, milliseconds, nullptr);
  dbus_message_unref(message);
  if (answer) dbus_message_unref(answer);
  return answer;
}

bool SessionBus::Lasts(std::chrono::milliseconds time) {
  using Clock = std::chrono::steady_clock;
  auto end = Clock::now() + time;
  while (bus_ && dbus_connection_get_is_connected(bus_)) {
    // Rounded up, so that a rest of .4 milliseconds waits for 1 and not for 0, which would spin.
    auto left = std::chrono::ceil<std::chrono::milliseconds>(end - Clock::now());
    if (left.count() <= 0) return true;
    // Returns early when something arrives, hence the new reckoning in each round. What has
    // arrived is taken out and dropped, or it would pile up in the queue.
    dbus_connection_read_write(bus_, int(left.count()));
    while (DBusMessage* greeting = dbus_connection_pop_message(bus_)) dbus_message_unref(greeting);
  }
  return false;
}

}  // namespace tumbro
