// Reminders on a desktop: a message bus of its own, with a notification service that writes down what it is told.
#include "publisher/notifications/DesktopNotifications.h"

#include <dbus/dbus.h>

#include <atomic>
#include <cstdlib>
#include <fstream>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/network/TestServer.h"
#include "publisher/notifications/LoginEntry.h"
#include "publisher/notifications/SessionBus.h"

namespace tumbro {
namespace {

// Starts a bus daemon, points the environment at it and, once Serve is called, answers
// notifications from a thread of its own. If the daemon does not start, bus_ stays null and Stands
// says so.
class Desktop {
 public:
  Desktop() {
    // The daemon goes into the background after printing its address and process id, so the pipe
    // can be closed while it runs on. The id is kept to end it later.
    FILE* output = ::popen("dbus-daemon --session --nosyslog --fork --print-address=1 --print-pid=1", "r");
    char address[500] = "";
    if (!output || std::fscanf(output, "%499s %d", address, &daemon_) != 2) return;
    ::pclose(output);
    ::setenv("DBUS_SESSION_BUS_ADDRESS", address, 1);
    // A shared connection must not be closed by its user, while a private one can be, as the
    // destructor does.
    bus_ = dbus_bus_get_private(DBUS_BUS_SESSION, nullptr);
    // By default the library ends the whole process when such a connection is lost.
    dbus_connection_set_exit_on_disconnect(bus_, false);
  }
  ~Desktop() {
    // The thread uses the connection, so it is stopped and joined before the connection is closed.
    // Without Serve there is no thread to join.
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
    // The name is taken before the thread starts, so whoever calls after Serve returns finds an
    // owner for it.
    dbus_bus_request_name(bus_, "org.freedesktop.Notifications", 0, nullptr);
    thread_ = std::thread([this] {
      // Each read waits at most 20 milliseconds, which bounds how long the destructor waits for
      // the thread to see the flag.
      while (!over_ && dbus_connection_read_write(bus_, 20)) {
        while (DBusMessage* message = dbus_connection_pop_message(bus_)) Answer(message);
      }
    });
  }

  std::string shown;  // read it after the answer

 private:
  void Answer(DBusMessage* message) {
    if (dbus_message_is_method_call(message, "org.freedesktop.Notifications", "Notify")) {
      // The full signature is checked here because only the first five arguments are fetched
      // below; actions, hints and the timeout are left unread.
      EXPECT_STREQ(dbus_message_get_signature(message), "susssasa{sv}i");
      const char *name, *icon, *title, *text;
      dbus_uint32_t id;
      dbus_message_get_args(message, nullptr, DBUS_TYPE_STRING, &name, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &icon,
                            DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
      // The text is written before the answer is sent, so a caller who has the answer can read it
      // without a lock.
      shown += std::string(title) + ": " + text + '\n';
      DBusMessage* answer = dbus_message_new_method_return(message);
      // A new notification comes with id 0, and the id given back must not be zero, so 0 becomes
      // 1.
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

// The bus is one for the whole process, and so is this test.
struct DesktopTest : testing::Test {
  ScratchFolder player, home;
  Services services;
  DesktopNotifications notifications{"/bin/true"};  // nobody waits in this session

  void SetUp() override {
    ::setenv("XDG_CONFIG_HOME", home.path.c_str(), 1);
    The<Folders>().data = player.path;
    // A lock file left from a day ago must not keep reminders from being shown.
    auto yesterday = std::filesystem::file_time_type::clock::now() - std::chrono::hours(24);
    std::ofstream(player.path / "reminders.lock");
    std::filesystem::last_write_time(player.path / "reminders.lock", yesterday);
  }
  void TearDown() override { ::unsetenv("XDG_CONFIG_HOME"); }

  // Seconds count from now, and a negative number is a reminder already missed. The number is also
  // the text, so the output tells which one was shown.
  void Plan(std::initializer_list<int> seconds) {
    std::vector<LocalNotificationInfo> plan;
    for (int each : seconds) plan.push_back({"Tumbro", std::to_string(each), 1, DateTime::Now().AddSeconds(each)});
    notifications.Schedule(plan, NotificationsBase::Game::Plays);  // it was killed
  }
  bool NextLoginStartsUs() const {
    // A missing folder sets the error code and gives the end iterator, so it counts as having no
    // entry.
    std::error_code none;
    return std::filesystem::directory_iterator(home.path / "autostart", none) != std::filesystem::directory_iterator();
  }
};

TEST_F(DesktopTest, ShowsRemindersAlsoAfterTheNextLogin) {
  LocalNotificationInfo reminder{.Title = "Tumbro", .Text = "Schau, was im Tal los war!"};
  Desktop desktop;
  if (!desktop.Stands()) GTEST_SKIP() << "there is no message bus to try this with";
  SessionBus bus;
  EXPECT_FALSE(bus.Show(reminder, "")) << "nobody serves";
  desktop.Serve();
  EXPECT_TRUE(bus.Show(reminder, ""));
  EXPECT_EQ(std::exchange(desktop.shown, ""), "Tumbro: Schau, was im Tal los war!\n");

  // The latest of the three stands in the middle, so taking simply the first or the last of the
  // plan would fail.
  Plan({-7200, -3600, -5400});
  EXPECT_TRUE(NextLoginStartsUs());
  EXPECT_EQ(ShowNotificationsWhenDue(player.path), 0);
  EXPECT_EQ(desktop.shown, "Tumbro: -3600\n") << "only the last that was missed";
  EXPECT_FALSE(NextLoginStartsUs());
  EXPECT_EQ(ShowNotificationsWhenDue(player.path), 0);
  EXPECT_EQ(desktop.shown, "Tumbro: -3600\n") << "once is enough";
  Plan({3600});
  EXPECT_TRUE(NextLoginStartsUs());
  // An empty plan must also take back the login entry that the plan before it made.
  Plan({});
  EXPECT_FALSE(NextLoginStartsUs());
}

TEST_F(DesktopTest, AnEntryStandsAnyNameAndTheUsersChoice) {
  LoginEntry entry("/a \"b\" 5%");
  entry.Put("/bin/true", "icon");
  auto path = std::filesystem::directory_iterator(home.path / "autostart")->path();
  std::string text;
  ASSERT_FALSE(ReadFile(path, text));
  // A quote is escaped for the command line and its backslash once more for the file, hence two
  // backslashes. A percent sign is doubled because a single one starts a field code.
  EXPECT_NE(text.find(R"(Exec="/bin/true" --remind "/a \\"b\\" 5%%")"), text.npos) << text;
  std::ofstream(path, std::ios::app) << "Hidden=true\n";  // as desktops do when he turns it off
  entry.Put("/bin/true", "icon");
  // Neither writing the entry again nor removing it may lose the user's line, or the reminders he
  // turned off would come back.
  entry.Remove();
  ASSERT_FALSE(ReadFile(path, text));
  EXPECT_NE(text.find("Hidden"), text.npos);
}

}  // namespace
}  // namespace tumbro
