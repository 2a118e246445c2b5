/*
 * Replaces rename, fsync and remove for the whole program and works out what a kill or power cut
 * could leave in one folder. While a Disk is current, the replaced calls report to Renamed,
 * Flushed and Removed; these keep the names settled by the folder's last flush apart from later
 * changes, and Note turns both into possible folders in `found`. Rename and fsync first pass
 * through Before, where a test can hold a saving thread. StartFrom then starts the game from each
 * folder found. `lock_` guards the model, as calls may come from several threads.
 */
#include "persistence/Disk.h"

#include <fcntl.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <fstream>

#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

std::string BytesOf(const fs::path& path) {
  std::string bytes;
  return ReadFile(path, bytes) ? "" : bytes;
}

}  // namespace

// Files already there count as flushed, and their names as settled.
Disk::Disk(fs::path folder) : folder_(std::move(folder)) {
  for (auto& file : fs::directory_iterator(folder_)) {
    onDisk_[file.path().filename()] = {BytesOf(file.path()), true};
    flushed_.insert(file.path().filename());
  }
  current = this;
}

Disk::~Disk() {
  current = nullptr;
}

void Disk::Promise(int saved, std::optional<int> onDisk) {
  std::scoped_lock hold(lock_);
  saved_ = saved;
  if (onDisk) safe_ = *onDisk;
  Note();
}

void Disk::HaltBefore(int call) {
  std::scoped_lock hold(lock_);
  // With 2, two calls pass while this falls to 0; the third halts and leaves -1, so later calls
  // pass freely.
  callsLeft_ = call;
}

bool Disk::Halted() {
  std::unique_lock hold(lock_);
  return changed_.wait_for(hold, std::chrono::milliseconds(300), [this] { return halted_; });
}

void Disk::GoOn() {
  std::scoped_lock hold(lock_);
  halted_ = false;
  callsLeft_ = -1;
  changed_.notify_all();
}

void Disk::StartFrom(const std::map<Files, int>& found, const std::function<void(int)>& check) {
  SetLogLevel(LogLevel(int(LogLevel::Error) + 1));  // they would tell of each
  for (const auto& [files, least] : found) {
    ScratchFolder later;
    for (const auto& [name, bytes] : files) std::ofstream(later.path / name) << bytes;
    for (bool isFull : {true, false}) {
      full = isFull;
      Services services;
      The<Folders>().data = later.path;
      The<IOManager>().LoadPlayerRecords();
      check(least);
    }
  }
  SetLogLevel(LogLevel::Info);
}

void Disk::Before() {
  std::unique_lock hold(lock_);
  // The thread that made the Disk never halts here, nor do its calls use up the count, so it stays
  // free to call GoOn.
  if (std::this_thread::get_id() == main_ || callsLeft_ < 0 || callsLeft_-- > 0) return;
  halted_ = true;
  changed_.notify_all();
  changed_.wait(hold, [this] { return !halted_; });
}

void Disk::Flushed(const fs::path& path) {
  std::scoped_lock hold(lock_);
  // Flushing the folder settles the pending names, in order; flushing a file settles only its
  // bytes.
  if (path == folder_) {
    for (const Change& change : pending_) Apply(onDisk_, change);
    pending_.clear();
  } else if (IsHere(path)) {
    flushed_.insert(path.filename());
  }
  Note();
}

void Disk::Renamed(const fs::path& from, const fs::path& to) {
  if (!IsHere(to)) return;
  std::scoped_lock hold(lock_);
  // The mark goes with the file: an unflushed file renamed over a flushed one leaves the new name
  // unflushed.
  bool flushed = flushed_.erase(from.filename()) > 0;
  flushed ? void(flushed_.insert(to.filename())) : void(flushed_.erase(to.filename()));
  Add({from.filename(), to.filename(), {BytesOf(to), flushed}});
}

void Disk::Removed(const fs::path& path) {
  if (!IsHere(path)) return;
  std::scoped_lock hold(lock_);
  flushed_.erase(path.filename());
  Add({path.filename()});
}

void Disk::Add(Change change) {
  pending_.push_back(std::move(change));
  Note();
}

void Disk::Apply(std::map<std::string, Content>& files, const Change& change) {
  if (!change.gone.empty()) files.erase(change.gone);
  if (!change.name.empty()) files[change.name] = change.content;
}

// With changes A and B pending, it tries B alone, neither, A, then both, each held to `safe_`. A
// kill spares what the system already holds, so both together also count as flushed and are held
// to `saved_`.
void Disk::Note() {
  std::map<std::string, Content> files = onDisk_;
  if (!pending_.empty()) Apply(files, pending_.back());  // may be there before the others
  Find(files, safe_);
  files = onDisk_;
  Find(files, safe_);
  for (const Change& change : pending_) {
    Apply(files, change);
    Find(files, safe_);
  }
  for (auto& [name, content] : files) content.flushed = true;
  Find(files, saved_);  // after a kill
}

void Disk::Find(const std::map<std::string, Content>& files, int known) {
  for (bool luck : {false, true}) {  // what nobody flushed may have reached the disk
    Files bytes;
    for (auto& [name, content] : files) {
      // Ten unflushed bytes are tried as five and as ten.
      bytes[name] = content.bytes.substr(0, content.flushed || luck ? content.bytes.npos : content.bytes.size() / 2);
    }
    int& least = found[bytes];
    // Different moments can leave the same bytes; the strictest demand stays.
    least = std::max(least, known);
  }
}

}  // namespace tumbro

// In place of the system's.
extern "C" {

int rename(const char* from, const char* to) noexcept {
  using tumbro::Disk;
  if (Disk::full) return errno = ENOSPC, -1;
  if (Disk::current) Disk::current->Before();
  // The direct system call keeps this function from calling itself.
  int result = int(syscall(SYS_renameat, AT_FDCWD, from, AT_FDCWD, to));
  if (result == 0 && Disk::current) Disk::current->Renamed(from, to);
  return result;
}

int fsync(int file) {
  using tumbro::Disk;
  if (Disk::full) return errno = ENOSPC, -1;
  if (Disk::current) Disk::current->Before();  // and the disk needn't be waited for
  std::error_code error;
  auto path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(file), error);
  if (Disk::current) Disk::current->Flushed(path);
  return 0;
}

int remove(const char* path) noexcept {
  int result = int(syscall(SYS_unlinkat, AT_FDCWD, path, 0));
  if (result != 0 && errno == EISDIR) result = int(syscall(SYS_unlinkat, AT_FDCWD, path, AT_REMOVEDIR));
  if (result == 0 && tumbro::Disk::current) tumbro::Disk::current->Removed(path);
  return result;
}
}
