#include "platform/files/FileSaver.h"

#include <sys/stat.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <utility>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace fs = std::filesystem;
namespace {

// Names can't change in a folder that is on its way to the disk: a frame's later saves would wait for its first one.
constexpr auto calm = std::chrono::milliseconds(50);

fs::path OnDisk(const fs::path& latest) {
  return fs::path(latest).replace_extension(".bk");
}

fs::path Unsaved(const fs::path& folder) {
  return folder / "unsaved.gd";
}

void Remove(const fs::path& path) {
  std::error_code ignored;
  fs::remove(path, ignored);
}

constexpr std::string_view aside = ".unreadable";

void PutAside(const fs::path& path) {
  fs::path free;
  std::error_code error;
  for (int number = 1; free.empty() || fs::exists(fs::symlink_status(free, error)); ++number) {
    free = path.string() + std::string(aside) + (number > 1 ? std::to_string(number) : "");
  }
  fs::rename(path, free, error);
  LogError(path.string() + (error ? " can't be put aside: " + error.message() : " is now " + free.string()));
}

// If one stays, it's as old as the files.
void RemoveLogs(const fs::path& latest) {
  for (const fs::path& log : {latest, OnDisk(latest)}) Remove(log);
}

constexpr int64_t second = 1'000'000'000;

// Copies can carry another time of their last change, but never this one.
int64_t TimeOfArrival(const fs::path& path) {
  struct stat file {};
  return ::stat(path.c_str(), &file) == 0 ? file.st_ctim.tv_sec * second + file.st_ctim.tv_nsec : 0;
}

SaveLog::Origin OriginIn(const fs::path& folder) {
  struct stat about {};
  ::stat(folder.c_str(), &about);
  auto now = std::chrono::system_clock::now().time_since_epoch();
  return {about.st_ino, std::chrono::duration_cast<std::chrono::nanoseconds>(now).count()};
}

// Files that seem to come later were placed before the clock was turned back: then it tells no order.
std::string LogIn(const fs::path& folder, const std::vector<LoggedSave>& saves) {
  SaveLog::Origin origin = OriginIn(folder);
  auto seemsLater = [&](const LoggedSave& save) { return TimeOfArrival(folder / save.name) > origin.time; };
  if (std::ranges::any_of(saves, seemsLater)) origin.time = 0;
  return WriteSaveLog(saves, origin);
}

// Drops what would undo a file that somebody has put there since, from a backup.
void KeepWhatCounts(SaveLog& log, const fs::path& path) {
  fs::path folder = path.parent_path();
  int64_t arrival = TimeOfArrival(path);
  bool hasTravelled = log.origin.folder != OriginIn(folder).folder || std::abs(arrival - log.origin.time) > second;
  std::erase_if(log.saves, [&](const LoggedSave& save) {
    const auto& [before, since] = save.place;
    std::string bytes;
    if (!before || ReadFile(folder / save.name, bytes)) return false;  // nothing lies there that could be undone
    uint64_t print = Fingerprint(bytes);
    if (print == Fingerprint(save.bytes) || since.contains(print)) return false;
    bool isReplaced = print != *before || (!hasTravelled && TimeOfArrival(folder / save.name) > arrival);
    if (isReplaced) LogWarning((folder / save.name).string() + " has come later than " + path.string() + " and stays");
    return isReplaced;
  });
}

}  // namespace

fs::path FileSaver::Latest(const fs::path& path) {
  return path.parent_path() / "latest.gd";
}

FileSaver::~FileSaver() {
  for (auto& [path, unread] : leftAlone_) unread.join = {};  // whom it would ask may be gone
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
  places_.clear();
  fs::path latest = Latest(path);
  std::vector<LoggedSave> unsaved = TakeUpUnsaved(folder);
  for (const fs::path& file : {latest, OnDisk(latest)}) {
    std::string bytes;
    std::error_code error = ReadFile(file, bytes);
    if (IsMissing(error)) continue;
    if (error) return error;
    auto log = ReadSaveLog(bytes);
    if (!log) {
      LogWarning(file.string() + " is damaged; the versions before it count");
      continue;
    }
    KeepWhatCounts(*log, file);
    for (const LoggedSave& save : log->saves) TakeUp(folder / save.name, save);
    if (logged_.empty()) RemoveLogs(latest);
    break;
  }
  for (const LoggedSave& save : unsaved) TakeUp(folder / save.name, save);
  if (!unsaved.empty()) {
    std::vector<LoggedSave> log;
    AddTo(log, logged_);
    unsaved_ = Unsaved(folder);
    if (!WriteFirstLog(log, latest)) ForgetUnsaved();
  }
  folder_ = folder;
  if (!logged_.empty()) Wake();
  return {};
}

void FileSaver::TakeUp(const fs::path& path, const LoggedSave& save) {
  Version version{save.bytes, {}, {}, save.keepsBackup, ++count_};
  if (auto older = logged_.find(path); older != logged_.end()) version.before = std::move(older->second.bytes);
  PlaceOf(path).Add(version.bytes);
  logged_[path] = std::move(version);
}

// What the last run couldn't save because of files that it couldn't read. Nothing, if one of them is there again and
// something else has stood in for it.
std::vector<LoggedSave> FileSaver::TakeUpUnsaved(const fs::path& folder) {
  fs::path file = Unsaved(folder);
  std::string bytes;
  if (!unsaved_.empty() || ReadFile(file, bytes)) return {};  // this run's own is for the next one
  SaveLog log = ReadSaveLog(bytes).value_or(SaveLog{});
  auto isThere = [&](const fs::path& path) {
    std::error_code error = ReadFile(path, bytes);
    if (!error || IsMissing(error)) return !error;
    PutAside(path);
    putAside_.insert(path);
    return false;
  };
  for (const fs::path& latest : {Latest(file), OnDisk(Latest(file))}) isThere(latest);
  bool isBack = false;
  std::erase_if(log.saves, [&](const LoggedSave& save) {
    if (!save.isUnread || !isThere(folder / save.name)) return false;
    if (save.bytes) isBack = true;
    return true;
  });
  if (isBack) {
    LogWarning("what couldn't be read is there again, and what was played without it isn't kept");
    log.saves.clear();
  }
  KeepWhatCounts(log, file);
  if (log.saves.empty()) Remove(file);
  return std::move(log.saves);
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
  isNew_ = true;
  if (error) refused_ = true;
  return error ? error : WriteLog();
}

void FileSaver::EndWhole() {
  if (--wholes_ > 0 || !isNew_) return;
  if (std::error_code error = WriteLog()) LogError("the disk refuses what was to be saved: " + error.message());
}

void FileSaver::TryAgain() {
  if (!leftAlone_.empty() && !JoinReadable()) return;
  if (unlogged_.empty() || Open(unlogged_.begin()->first)) return;
  (void)WriteLog();  // `Fails` tells
}

std::error_code FileSaver::WriteLog() {
  if (wholes_ > 0 || unlogged_.empty()) return {};
  isNew_ = false;
  if (!leftAlone_.empty()) {
    KeepUnsaved();
    return leftAlone_.begin()->second.error;
  }
  std::scoped_lock hold(lock_);
  std::vector<LoggedSave> log;
  AddTo(log, unlogged_);
  AddTo(log, logged_, unlogged_);
  fs::path latest = Latest(unlogged_.begin()->first);
  std::error_code error = WriteFirstLog(log, latest);
  refused_ = bool(error);
  if (error) return error;
  ForgetUnsaved();
  for (auto& [path, version] : std::exchange(unlogged_, {})) {
    if (auto older = logged_.find(path); older != logged_.end()) {
      version.before = std::move(older->second.bytes);
      if (!version.before) version.backup = {};  // deleted: what still lies there must not come back
    }
    version.number = ++count_;
    PlaceOf(path).Add(version.bytes);
    backups_.insert(version.backup.path);
    logged_[path] = std::move(version);
  }
  Wake();
  return {};
}

std::error_code FileSaver::WriteFirstLog(const std::vector<LoggedSave>& log, const fs::path& path) {
  std::error_code error = WriteBeside(path, LogIn(path.parent_path(), log), Flush::No);
  return error ? error : TakePlace(path);
}

void FileSaver::AddTo(std::vector<LoggedSave>& log, const Versions& versions, const Versions& newer) {
  for (const auto& [path, version] : versions) {
    if (newer.contains(path)) continue;
    bool keepsBackup = version.waitsForReader || !version.backup.path.empty();
    KnownPlace place = backups_.contains(path) ? KnownPlace{} : PlaceOf(path);
    log.push_back({path.filename().string(), version.bytes, keepsBackup, std::move(place)});
  }
}

KnownPlace& FileSaver::PlaceOf(const fs::path& path) {
  auto [place, fresh] = places_.try_emplace(path);
  if (!fresh) return place->second;
  std::string bytes;
  std::error_code error = ReadFile(path, bytes);
  if (!error) place->second.before = Fingerprint(bytes);
  if (IsMissing(error)) place->second.before = Fingerprint({});
  return place->second;
}

void FileSaver::Resume(const fs::path& path, Backup backup) {
  std::scoped_lock hold(lock_);
  auto found = logged_.find(path);
  if (found == logged_.end() || !found->second.waitsForReader) return;
  found->second.waitsForReader = false;
  found->second.backup = std::move(backup);
  backups_.insert(found->second.backup.path);
  Wake();
}

void FileSaver::LeaveAlone(const fs::path& path, std::error_code error) {
  LogError(path.string() + " can't be read, and nothing is saved until it can: " + error.message());
  leftAlone_[path] = {error};
  KeepUnsaved();
}

void FileSaver::OnceReadable(const fs::path& path, std::function<void()> join) {
  if (auto found = leftAlone_.find(path); found != leftAlone_.end()) found->second.join = std::move(join);
}

void FileSaver::LeaveNoneAlone() {
  leftAlone_.clear();
  ForgetUnsaved();
}

void FileSaver::DeleteAside(const fs::path& folder) {
  std::error_code error;
  for (const fs::path& path : fs::directory_iterator(folder, error)) {
    if (path.filename().string().find(aside) != std::string::npos) (void)Delete(path);  // `Wait` tells
  }
}

// For the next start, which may not be able to read them either.
void FileSaver::KeepUnsaved() {
  std::scoped_lock hold(lock_);
  for (const auto& [path, unread] : leftAlone_) places_.try_emplace(path);  // asking again may take seconds
  std::vector<LoggedSave> log;
  AddTo(log, unlogged_);
  for (const auto& [path, unread] : leftAlone_) {
    auto save = std::ranges::find(log, path.filename().string(), &LoggedSave::name);
    if (save == log.end()) save = log.insert(save, {path.filename().string()});
    save->isUnread = true;
  }
  unsaved_ = Unsaved(leftAlone_.begin()->first.parent_path());
  (void)WriteFirstLog(log, unsaved_);  // `Fails` tells already
}

void FileSaver::ForgetUnsaved() {
  if (!unsaved_.empty()) Remove(std::exchange(unsaved_, {}));
}

// All of them, or none: they belong together. True when saving can go on.
bool FileSaver::JoinReadable() {
  if (Open(leftAlone_.begin()->first)) return false;
  Wait();  // some may be on their way
  std::vector<fs::path> readable;
  bool canJoin = true;
  for (const auto& [path, unread] : leftAlone_) {
    std::string bytes;
    std::error_code error = ReadFile(path, bytes);
    if (IsMissing(error)) continue;  // what has stood in for it takes its place
    if (error) return false;
    readable.push_back(path);
    canJoin = canJoin && unread.join;
  }
  if (!canJoin) {
    ForgetUnsaved();  // the next start reads them
    return false;
  }
  auto unread = std::exchange(leftAlone_, {});
  for (const fs::path& path : readable) unlogged_.erase(path);
  BeginWhole();
  for (const fs::path& path : readable) unread[path].join();
  EndWhole();
  if (leftAlone_.empty() && unlogged_.empty()) ForgetUnsaved();
  return leftAlone_.empty();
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
    std::vector<LoggedSave> log;
    AddTo(log, versions);
    hold.unlock();
    std::error_code error = Place(versions, log);
    if (error) LogError("saves stay in the log for now: " + error.message());  // until the next one, or the next start
    hold.lock();
    if (!error) Forget(versions);
    busy_ = false;
    changed_.notify_all();
  }
}

// Only after its first line may files change: from then on each start finds there what is missing in them. That line
// also brings all names to the disk that the folder has: no older log can come back and undo what is placed here.
std::error_code FileSaver::Place(const Versions& versions, const std::vector<LoggedSave>& log) {
  fs::path latest = Latest(versions.begin()->first);
  std::error_code error = WriteWhole(OnDisk(latest), LogIn(latest.parent_path(), log));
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
    if (version.waitsForReader) continue;
    places_[path] = {Fingerprint(version.bytes)};
    if (isNewer) {
      places_[path].Add(found->second.bytes);
    } else {
      logged_.erase(found);
    }
  }
  if (logged_.empty()) RemoveLogs(Latest(placed.begin()->first));
}

}  // namespace tumbro
