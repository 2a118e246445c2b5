// One game at a time plays with a player's folder: two would overwrite each other's records.
#pragma once
#include <sys/types.h>

#include <filesystem>
#include <stdexcept>
#include <string>

namespace tumbro {

struct FolderInUse : std::runtime_error {
  FolderInUse(const std::filesystem::path&, pid_t);

  // Hands the link over, if there is one, and asks for the other game's window. False when it can't hear.
  bool CallForward(const std::string& link) const;

  std::filesystem::path folder;
  pid_t game;
};

class FolderLock {
 public:
  // Throws FolderInUse. The system opens the lock again when the process ends, whatever ends it. A folder that can't be
  // written has nothing to lose.
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;

 private:
  int file_;
};

// Whether a game of another process plays with it now. Takes no lock; a game that asks about its own folder loses its.
bool IsPlayedWith(const std::filesystem::path& folder);

// For the game that is called forward. The call is SIGCONT, which does no harm to a game without a window.
void HearCalls();
bool WasCalled();                                           // since the last question
std::string TakeLink(const std::filesystem::path& folder);  // empty: the call came without one

}  // namespace tumbro
