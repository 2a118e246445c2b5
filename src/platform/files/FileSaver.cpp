#include "platform/files/FileSaver.h"

#include <chrono>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace fs = std::filesystem;
namespace {

// Names can't change in a folder that is on its way to the disk: a frame's later saves would wait for its first one.
constexpr auto calm = std::chrono::milliseconds(50);

constexpr const char *firstLog = "latest.gd", *secondLog = "latest.bk", *aside = ".unreadable";

std::error_code WriteUnflushed(const fs::path& path, const SaveLog& log) {
  std::error_code error = WriteBeside(path, WriteSaveLog(log), Flush::No);
  return error ? error : TakePlace(path);
}

// These tell of the game's rights, or of a machine at its limits. The file may be sound.
bool SparesTheFile(std::error_code error) {
  return error == std::errc::permission_denied || error == std::errc::not_enough_memory ||
         error == std::errc::too_many_files_open || error == std::errc::too_many_files_open_in_system;
}

std::error_code MoveAside(const fs::path& path, const std::string& why) {
  std::error_code error;
  fs::path free = path.string() + aside;
  for (int number = 2; fs::exists(fs::symlink_status(free, error)); ++number) {
    free = path.string() + aside + std::to_string(number);
  }
  fs::rename(path, free, error);
  LogError(path.string() + ' ' + why + (error ? "" : ". It's put aside"));
  return error;
}

}  // namespace

void FileSaver::Init() {
  folder_ = The<Folders>().data;
  for (const char* name : {firstLog, secondLog}) {
    std::string bytes;
    if (Read(folder_ / name, bytes)) continue;
    std::optional<SaveLog> log = ReadSaveLog(bytes);
    if (!log) {
      PutAside(folder_ / name, "is damaged, the versions before it count");
    } else if (log->number >= log_.number) {  // of two as old the second, which may be empty already
      log_ = std::move(*log);
    }
  }
  if (leavesAll_) return;
  if (!log_.versions.empty()) Wake();
  if (Wait()) EmptyLogs();
}

// So there are always two. One that stays as it was is as old as the files.
void FileSaver::EmptyLogs() const {
  for (const char* name : {firstLog, secondLog}) (void)WriteUnflushed(folder_ / name, {log_.number});
}

FileSaver::~FileSaver() {
  TryAgain();
  {
    std::scoped_lock hold(lock_);
    over_ = true;
  }
  changed_.notify_all();
  if (!thread_.joinable()) return;
  thread_.join();
  if (log_.versions.empty()) EmptyLogs();
}

std::optional<SaveLog::Version> FileSaver::Find(const fs::path& path) const {
  std::scoped_lock hold(lock_);
  for (const auto* versions : {&unlogged_, &log_.versions}) {
    if (auto found = versions->find(path.filename()); found != versions->end()) return found->second;
  }
  return {};
}

std::error_code FileSaver::Read(const fs::path& path, std::string& bytes) {
  if (std::optional<Version> saved = Find(path)) {
    bytes = saved->bytes.value_or("");
    return saved->bytes ? std::error_code() : make_error_code(std::errc::no_such_file_or_directory);
  }
  std::error_code error = ReadFile(path, bytes);
  if (SparesTheFile(error)) {
    LeaveAll(path, error);
  } else if (error && !IsMissing(error)) {
    PutAside(path, "can't be read: " + error.message());
  }
  if (error) return error;
  std::scoped_lock hold(lock_);
  log_.sums[path.filename()] = Checksum(bytes);
  return {};
}

bool FileSaver::Exists(const fs::path& path) const {
  std::error_code ignored;
  std::optional<Version> saved = Find(path);
  return saved ? saved->bytes.has_value() : fs::exists(path, ignored);
}

void FileSaver::PutAside(const fs::path& path, const std::string& why) {
  Wait();  // it may be on its way into its place
  std::error_code error = MoveAside(path, why);
  if (error && !IsMissing(error)) LeaveAll(path, error);
}

void FileSaver::LeaveAll(const fs::path& path, std::error_code error) {
  leavesAll_ = error;
  LogError("nothing is saved until the next start, because of " + path.string() + ": " + error.message());
}

void FileSaver::DeleteAside() {
  std::error_code error;
  for (const fs::path& path : fs::directory_iterator(folder_, error)) {
    if (path.filename().string().find(aside) != std::string::npos) (void)Delete(path);  // `Fails` tells
  }
}

std::error_code FileSaver::Save(const fs::path& path, std::string_view bytes, const fs::path& backup) {
  return Change(path, {std::string(bytes), backup.filename()});
}

std::error_code FileSaver::Delete(const fs::path& path) {
  return Change(path, {});
}

std::error_code FileSaver::Change(const fs::path& path, Version version) {
  // What was deleted never becomes a backup, not even if it's saved anew before it has gone.
  if (std::optional<Version> older = Find(path); older && older->backup.empty()) version.backup.clear();
  unlogged_[path.filename()] = std::move(version);
  refused_ = false;
  return WriteLog();
}

void FileSaver::EndWhole() {
  if (--wholes_ > 0 || refused_) return;  // wholes may begin and end in every frame
  if (std::error_code error = WriteLog()) LogError("the disk refuses what was to be saved: " + error.message());
}

void FileSaver::TryAgain() {
  (void)WriteLog();  // `Fails` tells
}

std::error_code FileSaver::WriteLog() {
  if (wholes_ > 0 || unlogged_.empty()) return {};
  std::scoped_lock hold(lock_);
  SaveLog next = log_;
  ++next.number;
  for (const auto& [name, version] : unlogged_) {
    next.versions[name] = version;
    next.versions[name].number = next.number;
  }
  std::error_code error = leavesAll_ ? leavesAll_ : WriteUnflushed(folder_ / firstLog, next);
  refused_ = bool(error);
  if (error) return error;
  log_ = std::move(next);
  unlogged_.clear();
  Wake();
  return {};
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
  return log_.versions.empty();
}

void FileSaver::Work() {
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return over_ || due_; });
    if (!due_) return;
    changed_.wait_for(hold, calm, [this] { return over_ || hurried_; });
    due_ = false;
    busy_ = true;
    SaveLog placed = log_;
    hold.unlock();
    std::error_code error = Place(placed);
    if (error) LogError("saves stay in the log for now: " + error.message());  // until the next one, or the next start
    hold.lock();
    placed.sums.merge(log_.sums);
    log_.sums.swap(placed.sums);
    if (!error) std::erase_if(log_.versions, [&](const auto& each) { return each.second.number <= placed.number; });
    busy_ = false;
    changed_.notify_all();
  }
}

// No file changes before the second log is on the disk: from then on each start finds there what is missing in them.
// With it go all names that the folder has, so that no older log can come back and undo what is placed here.
std::error_code FileSaver::Place(SaveLog& log) const {
  std::error_code error = WriteWhole(folder_ / secondLog, WriteSaveLog(log));
  for (const auto& [name, version] : log.versions) {
    fs::path path = folder_ / name;
    if (error) return error;
    if (version.bytes) {
      error = Replace(path, version, log.sums[name]);
      if (!error) log.sums[name] = Checksum(*version.bytes);
    } else {
      fs::remove(Beside(path), error);
      fs::remove_all(path, error);  // a folder may have been put aside
    }
  }
  if (!error) error = FlushFolder(folder_);
  if (!error) (void)WriteUnflushed(folder_ / secondLog, {log.number});  // counts before the first, if that's as old
  return error;
}

// Only what still is as the game has read it or put it there may become the backup.
std::error_code FileSaver::Replace(const fs::path& path, const Version& version, uint64_t sum) {
  std::error_code error = WriteBeside(path, *version.bytes);
  if (error) return error;
  std::string old;
  std::error_code unread = ReadFile(path, old), noBackup;
  if (unread && !IsMissing(unread)) (void)MoveAside(path, "can't be read: " + unread.message());
  if (!unread && !version.backup.empty() && Checksum(old) == sum) {
    fs::rename(path, path.parent_path() / version.backup, noBackup);
    if (noBackup) LogWarning("no backup of " + path.string() + ": " + noBackup.message());
  }
  return TakePlace(path);
}

}  // namespace tumbro
