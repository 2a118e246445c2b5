#include "platform/files/FileSaver.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace fs = std::filesystem;

// Names can't change in a folder that is on its way to the disk: a frame's later saves would wait for its first one.
constexpr auto calm = std::chrono::milliseconds(50);

fs::path FileSaver::Latest(const fs::path& path) {
  return fs::path(path) += ".latest";
}

bool FileSaver::Exists(const fs::path& path) {
  std::error_code error;
  return fs::exists(Latest(path), error) || fs::exists(path, error);
}

FileSaver::~FileSaver() {
  {
    std::scoped_lock hold(lock_);
    RepeatRefused();
    over_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

std::error_code FileSaver::Save(const fs::path& path, std::string_view bytes, Backup backup) {
  std::scoped_lock hold(lock_);
  if (auto found = leftAlone_.find(path); found != leftAlone_.end()) return found->second;
  ForgetRefused(path);
  std::error_code error = Keep({path, std::string(bytes), std::move(backup)});
  if (!error) RepeatRefused();
  Judge();
  return error;
}

std::error_code FileSaver::Keep(Version version) {
  fs::path latest = Latest(version.path);
  std::error_code error = WriteBeside(latest, version.bytes, Flush::No);
  if (!error) error = TakePlace(latest);
  if (error) {
    refused_.push_back(std::move(version));
    return error;
  }
  if (auto older = FindWaiting(version.path); older != waiting_.end()) {
    version.before = std::move(older->bytes);
    waiting_.erase(older);
  }
  Add(std::move(version));
  return {};
}

void FileSaver::TryAgain() {
  std::scoped_lock hold(lock_);
  RepeatRefused();
  Judge();
}

void FileSaver::RepeatRefused() {
  for (Version& version : std::exchange(refused_, {})) Keep(std::move(version));
}

void FileSaver::ForgetRefused(const fs::path& path) {
  std::erase_if(refused_, [&](const Version& version) { return version.path == path; });
}

void FileSaver::Resume(const fs::path& path, std::string_view latest, Backup backup) {
  std::scoped_lock hold(lock_);
  bool underWay = FindWaiting(path) != waiting_.end() || (busy_ && placing_ == path);
  if (!underWay) Add({path, std::string(latest), std::move(backup)});
}

void FileSaver::Add(Version version) {
  waiting_.push_back(std::move(version));
  if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
  changed_.notify_all();
}

std::error_code FileSaver::Delete(const fs::path& path) {
  std::scoped_lock hold(lock_);
  if (auto older = FindWaiting(path); older != waiting_.end()) waiting_.erase(older);
  if (placing_ == path) placing_.clear();
  ForgetRefused(path);
  leftAlone_.erase(path);
  Judge();
  std::error_code first;
  for (const fs::path& name : {Latest(path), path, Beside(Latest(path)), Beside(path)}) {
    std::error_code error;
    fs::remove(name, error);
    if (!first) first = error;
  }
  return first;
}

void FileSaver::LeaveAlone(const fs::path& path, std::error_code error) {
  LogError(path.string() + " stays as it is, and nothing is saved over it: " + error.message());
  std::scoped_lock hold(lock_);
  leftAlone_[path] = error;
  Judge();
}

bool FileSaver::LeavesAlone(const fs::path& path) {
  std::scoped_lock hold(lock_);
  return leftAlone_.contains(path);
}

bool FileSaver::LeavesAnyAlone() {
  std::scoped_lock hold(lock_);
  return !leftAlone_.empty();
}

void FileSaver::Wait() {
  std::unique_lock hold(lock_);
  hurried_ = true;
  changed_.notify_all();
  changed_.wait(hold, [this] { return waiting_.empty() && !busy_; });
  hurried_ = false;
}

std::deque<FileSaver::Version>::iterator FileSaver::FindWaiting(const fs::path& path) {
  return std::find_if(waiting_.begin(), waiting_.end(), [&](const Version& version) { return version.path == path; });
}

void FileSaver::Work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return over_ || !waiting_.empty(); });
    if (waiting_.empty()) return;
    changed_.wait_for(hold, calm, [this] { return over_ || hurried_; });
    while (!waiting_.empty()) {
      Version version = std::move(waiting_.front());
      waiting_.pop_front();
      placing_ = version.path;
      busy_ = true;
      hold.unlock();
      Place(version);
      hold.lock();
      busy_ = false;
      changed_.notify_all();
    }
  }
}

// Puts the version before beside the backup that it is to replace. False when there is none to keep.
bool FileSaver::PrepareBackup(const Version& version) {
  const auto& [backup, isSound] = version.backup;
  if (backup.empty()) return false;
  std::string bytes;
  std::error_code error;
  if (version.before) {
    error = WriteBeside(backup, *version.before);
  } else {
    if (ReadFile(version.path, bytes) || !isSound(bytes)) return false;
    if (bytes == version.bytes) return false;  // a killed run had placed it already
    fs::remove(Beside(backup), error);
    fs::create_hard_link(version.path, Beside(backup), error);
    if (error) error = WriteBeside(backup, bytes);  // some file systems know one name a file
  }
  if (error) LogWarning("no backup of " + version.path.string() + ": " + error.message());
  return !error;
}

void FileSaver::Place(const Version& version) {
  const fs::path& path = version.path;
  std::error_code error = WriteBeside(path, version.bytes);
  bool keepsOld = !error && PrepareBackup(version);
  {
    std::scoped_lock hold(lock_);
    std::error_code ignored;
    if (placing_.empty()) {  // deleted meanwhile
      fs::remove(Beside(path), ignored);
      if (keepsOld) fs::remove(Beside(version.backup.path), ignored);
      return;
    }
    if (keepsOld && TakePlace(version.backup.path)) LogWarning("no backup of " + path.string());
    if (!error) error = TakePlace(path);
  }
  if (!error) error = FlushFolder(path.parent_path());
  if (error) return LogError("can't save " + path.string() + ": " + error.message());  // it stays the latest version

  std::scoped_lock hold(lock_);
  if (FindWaiting(path) == waiting_.end()) fs::remove(Latest(path), error);
}

}  // namespace tumbro
