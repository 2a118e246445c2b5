// Several files' new versions as one file: after a kill or a power cut all of them are there, or none.
#pragma once
#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace tumbro {

uint64_t Fingerprint(const std::optional<std::string>& bytes);  // none: of a file that isn't there

// What the game itself has put where a file is to go: anything else is somebody's.
struct KnownPlace {
  std::optional<uint64_t> before{};  // a fingerprint; none when that couldn't be read
  std::set<uint64_t> since{};        // any of these may have taken its place

  void Add(const std::optional<std::string>& bytes) { since.insert(Fingerprint(bytes)); }
};

struct LoggedSave {
  std::string name;                  // in the log's own folder
  std::optional<std::string> bytes;  // none: the file is to go
  bool keepsBackup = false;
  KnownPlace place{};
  bool isUnread = false;  // what lies there couldn't be read
};

struct SaveLog {
  // Where and when it was written: it may have travelled since, with its folder.
  struct Origin {
    uint64_t folder = 0;
    int64_t time = 0;
  };
  Origin origin{};
  std::vector<LoggedSave> saves{};
};

std::string WriteSaveLog(const std::vector<LoggedSave>&, SaveLog::Origin = {});
// Nothing when it's damaged, or names what lies elsewhere: a player's folder may come from somebody else.
std::optional<SaveLog> ReadSaveLog(std::string_view);

}  // namespace tumbro
