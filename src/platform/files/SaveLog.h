// Several files' new versions as one file: after a kill or a power cut all of them are there, or none.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace tumbro {

struct SaveLog {
  struct Version {
    std::optional<std::string> bytes{};  // none: the file is to go
    std::string backup{};                // the file that gets the version before; none: nothing does
    uint64_t number = 0;                 // of the first log that had it. Isn't stored
  };

  uint64_t number = 0;                        // of two logs the later one counts
  std::map<std::string, Version> versions{};  // by the names of files that lie beside the log
  std::map<std::string, uint64_t> sums{};     // of what lies there, as the game has read it or put it there
};

uint64_t Checksum(std::string_view);

std::string WriteSaveLog(const SaveLog&);
// Nothing when it's damaged, or names what lies elsewhere: a player's folder may come from somebody else.
std::optional<SaveLog> ReadSaveLog(std::string_view);

}  // namespace tumbro
