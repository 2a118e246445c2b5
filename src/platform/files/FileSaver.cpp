#include "platform/files/FileSaver.h"

#include <chrono>
#include <utility>
#include <vector>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/files/SaveLog.h"

namespace tumbro {
namespace fs = std::filesystem;
namespace {

// Names can't change in a folder that is on its way to the disk: a frame's later saves would wait for its first one.
constexpr auto calm = std::chrono::milliseconds(50);

fs::path OnDisk(const fs::path& latest) {
  return fs::path(latest).replace_extension(".bk");
}

template <class Versions>
void AddTo(std::vector<LoggedSave>& log, const Versions& versions, const Versions& newer) {
  for (const auto& [path, version] : versions) {
    if (newer.contains(path)) continue;
    bool keepsBackup = version.waitsForReader || !version.backup.path.empty();
    log.push_back({path.filename().string(), version.bytes, keepsBackup});
  }
}

}  // namespace

fs::path FileSaver::Latest(const fs::path& path) {
  return path.parent_path() / "latest.gd";
}

FileSaver::~FileSaver() {
  TryAgain();
  {
    std::scoped_lock hold(lock_);
    over_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

// Finds what an earlier run has left.
std::error_code FileSaver::Open(const fs::path& path) {
  fs::path folder = path.parent_path();
  if (folder == folder_) return {};
  Wait();
  std::scoped_lock hold(lock_);
  logged_.clear();
  for (const fs::path& log : {Latest(path), OnDisk(Latest(path))}) {
    std::string bytes;
    std::error_code error = ReadFile(log, bytes);
    if (IsMissing(error)) continue;
    if (error) return error;
    auto saves = ReadSaveLog(bytes);
    if (!saves) {
      LogWarning(log.string() + " is damaged; the versions before it count");
      continue;
    }
    for (LoggedSave& save : *saves) {
      logged_[folder / save.name] = {std::move(save.bytes), {}, {}, save.keepsBackup, ++count_};
    }
    break;
  }
  folder_ = folder;
  if (!logged_.empty()) Wake();
  return {};
}

const FileSaver::Version* FileSaver::Find(const fs::path& path) const {
  for (const Versions* versions : {&unlogged_, &logged_}) {
    if (auto found = versions->find(path); found != versions->end()) return &found->second;
  }
  return nullptr;
}

std::error_code FileSaver::Read(const fs::path& path, std::string& bytes) {
  bytes.clear();
  if (std::error_code error = Open(path)) return error;
  std::scoped_lock hold(lock_);
  const Version* version = Find(path);
  if (!version) return ReadFile(path, bytes);
  if (!version->bytes) return make_error_code(std::errc::no_such_file_or_directory);
  bytes = *version->bytes;
  return {};
}

bool FileSaver::Exists(const fs::path& path) {
  std::error_code error = Open(path);
  std::scoped_lock hold(lock_);
  const Version* version = Find(path);
  return version ? version->bytes.has_value() : fs::exists(path, error);
}

std::error_code FileSaver::Save(const fs::path& path, std::string_view bytes, Backup backup) {
  return Change(path, {std::string(bytes), std::move(backup)});
}

std::error_code FileSaver::Delete(const fs::path& path) {
  unlogged_.erase(path);
  if (IsMissingForGood(path)) {
    refused_ = false;
    return {};
  }
  return Change(path, {});
}

// A save under way might still bring it, as its backup.
bool FileSaver::IsMissingForGood(const fs::path& path) {
  std::error_code error = Open(path);
  std::scoped_lock hold(lock_);
  bool underWay = error || !unlogged_.empty() || !logged_.empty();
  return !underWay && !fs::exists(path, error) && !fs::exists(Beside(path), error);
}

std::error_code FileSaver::Change(const fs::path& path, Version version) {
  std::error_code error = Open(path);
  unlogged_[path] = std::move(version);
  if (error) refused_ = true;
  return error ? error : WriteLog();
}

void FileSaver::EndWhole() {
  if (--wholes_ > 0 || unlogged_.empty()) return;
  if (std::error_code error = WriteLog()) LogError("the disk refuses what was to be saved: " + error.message());
}

void FileSaver::TryAgain() {
  if (unlogged_.empty() || Open(unlogged_.begin()->first)) return;
  (void)WriteLog();  // `Fails` tells
}

std::error_code FileSaver::WriteLog() {
  if (wholes_ > 0 || unlogged_.empty()) return {};
  if (!leftAlone_.empty()) return leftAlone_.begin()->second;
  std::scoped_lock hold(lock_);
  std::vector<LoggedSave> log;
  AddTo(log, unlogged_, {});
  AddTo(log, logged_, unlogged_);
  fs::path latest = Latest(unlogged_.begin()->first);
  std::error_code error = WriteBeside(latest, WriteSaveLog(log), Flush::No);
  if (!error) error = TakePlace(latest);
  refused_ = bool(error);
  if (error) return error;

  for (auto& [path, version] : std::exchange(unlogged_, {})) {
    if (auto older = logged_.find(path); older != logged_.end()) {
      version.before = std::move(older->second.bytes);
      if (!version.before) version.backup = {};  // deleted: what still lies there must not come back
    }
    version.number = ++count_;
    logged_[path] = std::move(version);
  }
  Wake();
  return {};
}

void FileSaver::Resume(const fs::path& path, Backup backup) {
  std::scoped_lock hold(lock_);
  auto found = logged_.find(path);
  if (found == logged_.end() || !found->second.waitsForReader) return;
  found->second.waitsForReader = false;
  found->second.backup = std::move(backup);
  Wake();
}

void FileSaver::LeaveAlone(const fs::path& path, std::error_code error) {
  LogError(path.string() + " stays as it is, and nothing is saved any more: " + error.message());
  leftAlone_[path] = error;
}

void FileSaver::Wake() {
  due_ = true;
  if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
  changed_.notify_all();
}

bool FileSaver::Wait() {
  std::unique_lock hold(lock_);
  hurried_ = true;
  changed_.notify_all();
  changed_.wait(hold, [this] { return !due_ && !busy_; });
  hurried_ = false;
  return logged_.empty();
}

void FileSaver::Work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return over_ || due_; });
    if (!due_) return;
    changed_.wait_for(hold, calm, [this] { return over_ || hurried_; });
    due_ = false;
    busy_ = true;
    Versions versions = logged_;
    hold.unlock();
    std::error_code error = Place(versions);
    if (error) LogError("saves stay in the log for now: " + error.message());  // until the next one, or the next start
    hold.lock();
    if (!error) Forget(versions);
    busy_ = false;
    changed_.notify_all();
  }
}

// Only after its first line may files change: from then on each start finds there what is missing in them. That line
// also brings all names to the disk that the folder has: no older log can come back and undo what is placed here.
std::error_code FileSaver::Place(const Versions& versions) {
  std::vector<LoggedSave> log;
  AddTo(log, versions, {});
  fs::path latest = Latest(versions.begin()->first);
  std::error_code error = WriteWhole(OnDisk(latest), WriteSaveLog(log));
  for (const auto& [path, version] : versions) {
    if (error) return error;
    if (version.waitsForReader) continue;
    if (version.bytes) {
      PlaceBackup(versions, path, version);
      error = WriteBeside(path, *version.bytes);
      if (!error) error = TakePlace(path);
    } else {
      fs::remove(Beside(path), error);
      fs::remove(path, error);
    }
  }
  return error ? error : FlushFolder(latest.parent_path());
}

void FileSaver::PlaceBackup(const Versions& versions, const fs::path& path, const Version& version) {
  const auto& [backup, isSound] = version.backup;
  if (backup.empty() || versions.contains(backup)) return;
  std::string bytes;
  if (version.before) {
    bytes = *version.before;
  } else {
    if (ReadFile(path, bytes) || !isSound(bytes)) return;
    if (bytes == version.bytes) return;  // a killed run had placed it already
  }
  std::error_code error = WriteBeside(backup, bytes);
  if (!error) error = TakePlace(backup);
  if (error) LogWarning("no backup of " + path.string() + ": " + error.message());
}

void FileSaver::Forget(const Versions& placed) {
  for (const auto& [path, version] : placed) {
    auto found = logged_.find(path);
    bool isNewer = found->second.number != version.number;
    if (!isNewer && !version.waitsForReader) logged_.erase(found);
  }
  if (!logged_.empty()) return;
  std::error_code ignored;  // what stays there is as old as the files
  fs::path latest = Latest(placed.begin()->first);
  for (const fs::path& log : {latest, OnDisk(latest)}) fs::remove(log, ignored);
}

}  // namespace tumbro
