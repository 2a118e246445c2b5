/*
 * Locks the file "lock" in a player's folder, so that a second game is refused and can call the
 * first one forward. The second gets FolderInUse with the holder's process; CallForward leaves a
 * file "link" and sends SIGCONT. In the first game the handler sets a flag, WasCalled reads it,
 * and TakeLink fetches and removes the file.
 */
#include "platform/application/FolderLock.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

volatile std::sig_atomic_t called = 0;

fs::path LinkIn(const fs::path& folder) {
  return folder / "link";
}

// Start and length stay 0, which covers the whole file. Doesn't wait for a holder.
bool Take(int file) {
  struct flock whole = {};
  whole.l_type = F_WRLCK;
  return ::fcntl(file, F_SETLK, &whole) == 0;
}

}  // namespace

FolderInUse::FolderInUse(const fs::path& folder, pid_t game)
    : std::runtime_error("another Tumbro is being played with " + folder.string()), folder(folder), game(game) {}

bool FolderInUse::CallForward(const std::string& link) const {
  // The link has to lie there before the signal, as the other game looks for it when called.
  if (!link.empty() && WriteWhole(LinkIn(folder), link)) return false;
  return game > 0 && ::kill(game, SIGCONT) == 0;  // 0: a process of another container
}

FolderLock::FolderLock(const fs::path& folder) {
  std::error_code error;
  MakePrivate(folder);
  RemoveLinks(folder / "lock");
  file_ = ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
  if (file_ < 0) return;
  struct flock holder = {};
  while (!Take(file_)) {
    if (errno != EACCES && errno != EAGAIN) {
      LogWarning("this file system has no locks: play with one window only");
      return;
    }
    holder.l_type = F_WRLCK;
    // The holder may end between the two questions; then the lock is tried again instead of naming
    // nobody.
    if (::fcntl(file_, F_GETLK, &holder) == 0 && holder.l_type == F_UNLCK) continue;  // ended just now
    ::close(file_);
    throw FolderInUse(folder, holder.l_pid);
  }
  fs::remove(LinkIn(folder), error);  // for a game that has ended
}

FolderLock::~FolderLock() {
  if (file_ >= 0) ::close(file_);
}

bool IsPlayedWith(const fs::path& folder) {
  int file = ::open((folder / "lock").c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return false;
  struct flock holder = {};
  holder.l_type = F_WRLCK;
  bool played = ::fcntl(file, F_GETLK, &holder) == 0 && holder.l_type != F_UNLCK;
  ::close(file);
  return played;
}

void HearCalls() {
  std::signal(SIGCONT, [](int) { called = 1; });
  called = 1;  // somebody may have, before
}

bool WasCalled() {
  // Several calls between two questions count as one.
  bool was = called;
  called = 0;
  return was;
}

std::string TakeLink(const fs::path& folder) {
  std::string link;
  if (ReadFile(LinkIn(folder), link)) return {};
  std::error_code ignored;
  fs::remove(LinkIn(folder), ignored);
  return link;
}

}  // namespace tumbro
