/*
 * Holds both sides of the desktop reminders. In the game, Schedule writes the plan to a file and
 * makes sure that a process with --remind is waiting; ShowNotificationsWhenDue is the loop of that
 * process, which reads the plan anew in each round. They share nothing but the player's folder,
 * where the lock file picks a single waiter and its time records what is done with.
 */
#include "publisher/notifications/DesktopNotifications.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>

#include "platform/application/FolderLock.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "publisher/notifications/LoginEntry.h"
#include "publisher/notifications/SessionBus.h"

namespace tumbro {
namespace {

constexpr const char* fileName = "reminders.json";

struct Schedule {
  bool plays = false;  // the game, unless it has ended without a word
  std::vector<LocalNotificationInfo> reminders;

  static Type Describe() {
    return Described<Schedule>("Schedule",
                               {Field("Plays", &Schedule::plays), Field("Reminders", &Schedule::reminders)});
  }
};

// A missing or unreadable file counts as an empty plan, with which the waiting process ends.
Schedule ReadSchedule(const std::filesystem::path& folder) {
  std::string text;
  if (ReadFile(folder / fileName, text)) return {};
  try {
    return RecordFromJson<Schedule>(text, fileName);
  } catch (const BadRecord&) {
    return {};
  }
}

std::filesystem::path Icon() {
  return The<Folders>().built / "icon.png";
}

// Held by the one who waits. The file's time tells until when all reminders are done with.
class Waiting {
 public:
  // The lock is tried without blocking, so a second process learns at once that it isn't the
  // first. It goes when the file is closed, also if the process dies. `first_` needs `file_`,
  // which must stay declared before it.
  explicit Waiting(const std::filesystem::path& folder)
      : file_(::open((folder / "reminders.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0666)),
        first_(file_ >= 0 && ::flock(file_, LOCK_EX | LOCK_NB) == 0) {}
  ~Waiting() {
    if (file_ >= 0) ::close(file_);
  }
  Waiting(const Waiting&) = delete;

  bool Possible() const { return file_ >= 0; }
  bool First() const { return first_; }
  // A lock file just created bears the present time, so reminders due before that are taken as
  // done.
  DateTime Done() const {
    struct stat file {};
    ::fstat(file_, &file);
    return DateTime::Utc(double(file.st_mtim.tv_sec));
  }
  void DoneUntil(DateTime time) {
    // Rounded up because Done reads whole seconds. A reminder of 12:00:00.4 is stored as 12:00:01
    // and is over; as 12:00:00 it would be shown again in the next round.
    auto seconds = std::chrono::ceil<std::chrono::seconds>(time.ToMoment().time_since_epoch());
    timespec both[] = {{seconds.count(), 0}, {seconds.count(), 0}};
    ::futimens(file_, both);
  }

 private:
  int file_;
  bool first_;
};

}  // namespace

DesktopNotifications::DesktopNotifications(std::filesystem::path program) : program_(std::move(program)) {}

void DesktopNotifications::Schedule(const std::vector<LocalNotificationInfo>& reminders, Game game) {
  if (!SessionBus::Exists()) return;
  const std::filesystem::path& folder = The<Folders>().data;
  tumbro::Schedule schedule{game == Game::Plays, reminders};
  // An empty plan is written too, so that a process already waiting finds nothing left and ends.
  auto error = WriteWhole(folder / fileName, WriteJson(ValueOf(schedule)));
  if (error) return LogWarning("there will be no reminders: " + error.message());
  if (reminders.empty()) return LoginEntry(folder).Remove();
  LoginEntry(folder).Put(program_, Icon());
  LetSomebodyWait();
}

void DesktopNotifications::LetSomebodyWait() {
  // Zero means that the child still runs. If it has ended, this call also clears it away, and a
  // new one is started below.
  if (waiter_ > 0 && ::waitpid(waiter_, nullptr, WNOHANG) == 0) return;  // it reads the file again by itself
  std::string folder = std::filesystem::absolute(The<Folders>().data);
  char name[] = "tumbro", option[] = "--remind";
  char* arguments[] = {name, option, folder.data(), nullptr};
  posix_spawnattr_t attributes;
  posix_spawn_file_actions_t files;
  posix_spawnattr_init(&attributes);
  // In a session of its own it isn't hung up together with the terminal that the game was started
  // from.
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);
  posix_spawn_file_actions_init(&files);
  for (int file : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) {
    posix_spawn_file_actions_addopen(&files, file, "/dev/null", O_RDWR, 0);
  }
  // After a failure the next Schedule tries again.
  if (::posix_spawn(&waiter_, program_.c_str(), &files, &attributes, arguments, environ) != 0) waiter_ = 0;
  posix_spawn_file_actions_destroy(&files);
  posix_spawnattr_destroy(&attributes);
}

int ShowNotificationsWhenDue(const std::filesystem::path& folder) {
  constexpr auto pause = std::chrono::seconds(20);
  Services services;
  SessionBus desktop;
  Waiting waiting(folder);
  // If the lock file can't be opened at all, the process goes on without it.
  if (waiting.Possible() && !waiting.First()) return 0;
  do {
    Schedule schedule = ReadSchedule(folder);
    DateTime done = waiting.Done(), now = DateTime::UtcNow();
    const LocalNotificationInfo* due = nullptr;  // of several, after the device was off, the last
    bool more = false;
    for (const LocalNotificationInfo& each : schedule.reminders) {
      DateTime time = each.FireTime.ToUtc();
      if (time > now) more = true;
      // Picks the latest time after `done` and not after `now`. With reminders for Tuesday and
      // Thursday and the device off until Friday, Thursday's is shown, and Tuesday's then lies
      // before `done`.
      if (time > done && time <= now && (!due || each.FireTime > due->FireTime)) due = &each;
    }
    // The flag stays true after a game that ended without a word, so IsPlayedWith has to agree.
    bool plays = schedule.plays && IsPlayedWith(folder);
    // A reminder that falls due during play isn't shown but is marked as done; one that the
    // desktop didn't take is tried again in the next round.
    bool waits = due && !plays && !desktop.Show(*due, Icon());
    if (due && !waits) waiting.DoneUntil(due->FireTime);
    if (!more && !waits) {
      LoginEntry(folder).Remove();
      return 0;
    }
  } while (desktop.Lasts(pause));
  // The session has ended. The login entry stays, so the next login goes on with the rest.
  return 0;
}

}  // namespace tumbro
