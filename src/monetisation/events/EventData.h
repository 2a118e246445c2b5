#pragma once
#include <string>
#include <vector>

#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {

// A list from content/data; empty when there is no such file. One with a mistake in it throws.
template <class Record>
std::vector<Record> ReadEventData(const std::string& name) {
  std::filesystem::path path = Folders().content / "data" / (name + ".json");
  std::string text;
  if (ReadFile(path, text)) return {};
  return RecordFromJson<std::vector<Record>>(text, path.string());
}

}  // namespace tumbro
