// Reminders on a desktop: a message bus of its own, with a notification service that writes down what it is told.
#include "publisher/notifications/DesktopNotifications.h"

#include <dbus/dbus.h>

#include <atomic>
#include <cstdlib>

#include "platform/files/ScratchFolder.h"
#include "platform/network/TestServer.h"

namespace tumbro {
namespace {

class Desktop {
 public:
  Desktop() {
    FILE* output = ::popen("dbus-daemon --session --nosyslog --fork --print-address=1 --print-pid=1", "r");
    char address[500] = "";
    if (!output || std::fscanf(output, "%499s %d", address, &daemon_) != 2) return;
    ::pclose(output);
    ::setenv("DBUS_SESSION_BUS_ADDRESS", address, 1);
    bus_ = dbus_bus_get_private(DBUS_BUS_SESSION, nullptr);
    dbus_connection_set_exit_on_disconnect(bus_, false);
  }
  ~Desktop() {
    over_ = true;
    if (thread_.joinable()) thread_.join();
    if (bus_) {
      dbus_connection_close(bus_);
      dbus_connection_unref(bus_);
    }
    if (daemon_ > 0) ::kill(daemon_, SIGTERM);
    ::unsetenv("DBUS_SESSION_BUS_ADDRESS");
  }
  bool Stands() const { return bus_; }
  void Serve() {
    dbus_bus_request_name(bus_, "org.freedesktop.Notifications", 0, nullptr);
    thread_ = std::thread([this] {
      while (!over_ && dbus_connection_read_write(bus_, 20)) {
        while (DBusMessage* message = dbus_connection_pop_message(bus_)) Answer(message);
      }
    });
  }

  std::string shown;  // read it after the answer

 private:
  void Answer(DBusMessage* message) {
    if (dbus_message_is_method_call(message, "org.freedesktop.Notifications", "Notify")) {
      EXPECT_STREQ(dbus_message_get_signature(message), "susssasa{sv}i");
      const char *name, *icon, *title, *text;
      dbus_uint32_t id;
      dbus_message_get_args(message, nullptr, DBUS_TYPE_STRING, &name, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &icon,
                            DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
      shown += std::string(title) + ": " + text + '\n';
      DBusMessage* answer = dbus_message_new_method_return(message);
      dbus_message_append_args(answer, DBUS_TYPE_UINT32, &++id, DBUS_TYPE_INVALID);
      dbus_connection_send(bus_, answer, nullptr);
      dbus_connection_flush(bus_);
      dbus_message_unref(answer);
    }
    dbus_message_unref(message);
  }

  int daemon_ = 0;
  DBusConnection* bus_ = nullptr;
  std::atomic<bool> over_ = false;
  std::thread thread_;
};

TEST(Desktop, ShowsAReminderOrNothingHappens) {
  LocalNotificationInfo reminder{.Title = "Tumbro", .Text = "Schau, was im Tal los war!"};
  Desktop desktop;
  if (!desktop.Stands()) GTEST_SKIP() << "there is no message bus to try this with";
  EXPECT_FALSE(ShowNotification(reminder));  // nobody serves
  desktop.Serve();
  EXPECT_TRUE(ShowNotification(reminder));
  EXPECT_EQ(desktop.shown, "Tumbro: Schau, was im Tal los war!\n");
}

}  // namespace
}  // namespace tumbro
