/*
 * Writes what the game logs into one text file per run and sends the files of earlier runs to a
 * store. At the start it lists the earlier files, opens its own and only then begins to listen to
 * the log. If a store is set, a routine waits for the player's consent and sends the earlier files
 * one after another, where each answer starts the next. Deleting the account empties the current
 * file and removes the rest.
 */
#include "publisher/logs/LogFiles.h"

#include <algorithm>
#include <map>

#include "persistence/Consent.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Device.h"
#include "platform/base/Services.h"
#include "platform/base/StackTrace.h"
#include "platform/files/Folders.h"
#include "platform/network/Http.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

constexpr const char* product = "Tumbro";
constexpr const char* unknownUser = "unknownuser";
constexpr const char* errorBegins = "┌──────────────────────────────────ERROR──────────────────────────────────┐";
constexpr const char* errorEnds = "└─────────────────────────────────────────────────────────────────────────┘";

// A server chose it: it must be able to stand in names and headers.
std::string UserId() {
  // Without an id the placeholder is used, the same word that stands in the names of the local
  // files.
  const std::string& id = Player().trelmGMUserId;
  return id.empty() ? unknownUser : UtilityTumbro::MyEscapeURL(id);
}

// Nobody is known yet when a run begins, and what lies here needn't say whose it is.
std::string FileName() {
  DateTime now = DateTime::Now();
  // The first 19 characters reach up to the seconds. Colons can't stand in file names everywhere,
  // so 2026-01-31T12:00:00 becomes 2026-01-31-12-00-00.
  std::string time = now.ToText().substr(0, 19);  // 2026-01-31T12:00:00
  for (char& sign : time) {
    if (sign == 'T' || sign == ':') sign = '-';
  }
  return std::string(product) + '_' + The<Device>().Platform() + '_' + Device::version + '_' + unknownUser + '_' +
         time + ".txt";
}

std::string NameInStore(std::string name) {
  // The placeholder is swapped for the id at upload, when the player is known. For an id of 42, a
  // name with _unknownuser_ in it goes out with _42_; a name without the placeholder is left as it
  // is.
  size_t user = name.find(unknownUser);
  return user == name.npos ? name : name.replace(user, std::string_view(unknownUser).size(), UserId());
}

}  // namespace

void LogFiles::Begin() {
  const DeploymentSettings& settings = The<DeploymentSettings>();
  // Either a store or the wish to keep logs is enough to write them.
  if (settings.LogStoreUrl.empty() && !settings.KeepLogs) return;
  The<World>().Kept().Add("LogFiles").Add<LogFiles>();
}

void LogFiles::Created() {
  std::filesystem::path folder = The<Folders>().data / "Log";
  std::error_code error;
  RemoveLinks(folder);
  std::filesystem::create_directories(folder, error);
  // Listed before the run's own file is opened, so that it isn't taken for an earlier one. A
  // folder that can't be read gives an empty list, not an exception.
  for (auto& entry : std::filesystem::directory_iterator(folder, error)) {
    if (entry.path().extension() == ".txt") earlier_.push_back(entry.path());
  }
  own_ = folder / FileName();
  std::erase(earlier_, own_);  // of a run in this very second
  if (!The<DeploymentSettings>().KeepLogs) DropOldest();
  // Append mode sends each write to the present end of the file. Otherwise the first write after
  // Forget has cut it to zero would land at the old position and leave a gap before it.
  file_.open(own_, std::ios::app);  // other threads write, even while it's emptied
  if (!file_) LogWarning("there will be no log of this run: can't write " + own_.string());
  The<PlayerNews>().accountDeleting.Add(*this, [this] { Forget(); });
  // From here on messages reach the file, so it has to be opened first.
  listener_ = std::make_unique<LogListener>([this](LogLevel level, std::string_view text) { Write(level, text); });
  if (earlier_.empty() || The<DeploymentSettings>().LogStoreUrl.empty()) return;
  Run(Upload());
}

// The store may never answer, or the player never agree.
void LogFiles::DropOldest() {
  // The run's own file isn't in the list and doesn't count. With 23 earlier files the three oldest
  // are removed.
  constexpr size_t most = 20;
  std::error_code ignored;
  std::map<std::filesystem::path, std::filesystem::file_time_type> times;
  // The times are read once before sorting, as the order must not shift between two comparisons. A
  // file whose time can't be read gets the smallest value and is among the first to go.
  for (auto& path : earlier_) times[path] = std::filesystem::last_write_time(path, ignored);
  std::sort(earlier_.begin(), earlier_.end(), [&](auto& a, auto& b) { return times[a] < times[b]; });
  for (; earlier_.size() > most; earlier_.pop_front()) std::filesystem::remove(earlier_.front(), ignored);
}

Routine LogFiles::Upload() {
  co_await NextFrame();  // the player's record is read
  // Nothing is sent until reporting is allowed; the files wait on the disk, if need be for a later
  // run.
  co_await Until(MayReport);
  LogInfo("---------Log files upload start---------");
  UploadNext();
}

void LogFiles::Write(LogLevel level, std::string_view text) {
  // Any thread may log: the game's own clock belongs to the main one.
  std::string time = DateTime::Local(std::chrono::system_clock::now()).ToText();
  if (level == LogLevel::Error) {
    // An error gets a frame and the stack at the place of logging, so it stands out in a long
    // file.
    file_ << errorBegins << "\n\n" << time << '\t' << text << "\n\n" << StackTrace() << '\n' << errorEnds << std::endl;
  } else {
    file_ << time << '\t' << text << std::endl;  // at once: the last line before a crash matters most
  }
}

void LogFiles::Forget() {
  std::error_code ignored;
  // Clearing the list also ends the upload: when a request that is under way is answered,
  // UploadNext finds nothing more to send.
  earlier_.clear();
  for (auto& entry : std::filesystem::directory_iterator(own_.parent_path(), ignored)) {
    if (entry.path() != own_) std::filesystem::remove(entry.path(), ignored);
  }
  // The run's own file is still open for writing, so it is emptied, not removed.
  std::filesystem::resize_file(own_, 0, ignored);
}

void LogFiles::UploadNext() {
  if (earlier_.empty()) return LogInfo("----------Log files upload end----------");
  std::filesystem::path path = earlier_.front();
  // Taken off the list before it is sent, so a file that fails isn't tried again in this run. It
  // stays on the disk, where the next run finds it.
  earlier_.pop_front();
  std::string text, platform = The<Device>().Platform();
  std::string folder = std::string(product) + '/' + platform + '/', name = NameInStore(path.filename());
  if (auto error = ReadFile(path, text)) {
    LogWarning("can't read " + path.string() + ": " + error.message());
    // An unreadable file is passed over, and the rest still get their chance.
    return UploadNext();
  }
  HttpRequest request{.url = The<DeploymentSettings>().LogStoreUrl + '/' + folder + UtilityTumbro::MyEscapeURL(name),
                      .method = "PUT",
                      .body = std::move(text),
                      .headers = {{"Content-Type", "text/html"},
                                  {"Content-Encoding", "UTF-8"},
                                  {"Cache-Control", "No-Cache"},
                                  {"X-Meta-ProductName", product},
                                  {"X-Meta-PlatformName", platform},
                                  {"X-Meta-Version", Device::version},
                                  {"X-Meta-UserId", UserId()}}};
  // The address of the store is the same for the files that follow, so the whole upload stops
  // here.
  if (!IsSafeAddress(request.url)) return LogWarning("logs only go to a secure address");
  The<Http>().Send(*this, std::move(request), [this, path, name = folder + name](const HttpAnswer& answer) {
    if (answer.IsTaken()) {
      std::error_code error;
      // With KeepLogs the file stays even after it has been taken, and the next run lists it
      // again.
      if (!The<DeploymentSettings>().KeepLogs) std::filesystem::remove(path, error);
      LogInfo("Upload log file succeeded. FileName:" + name);
    } else {
      // An answer can be refused without an error text, and that case is reported as a redirect.
      std::string why = answer.error.empty() ? "it's redirected" : answer.error;
      LogWarning("Upload " + name + " failed with error info: " + why);
    }
    // Goes on after a failure as well. Since this waits for the answer, one file's text at a time
    // is on its way.
    UploadNext();
  });
}

}  // namespace tumbro
