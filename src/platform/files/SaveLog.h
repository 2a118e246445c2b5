// Several files' new versions as one file: after a kill or a power cut all of them are there, or none.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tumbro {

struct LoggedSave {
  std::string name;                  // in the log's own folder
  std::optional<std::string> bytes;  // none: the file is to go
  bool keepsBackup = false;
};

std::string WriteSaveLog(const std::vector<LoggedSave>&);
// Nothing when it's damaged, or names what lies elsewhere: a player's folder may come from somebody else.
std::optional<std::vector<LoggedSave>> ReadSaveLog(std::string_view);

}  // namespace tumbro
