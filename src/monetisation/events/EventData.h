#pragma once
#include <string>
#include <vector>

#include "platform/files/ContentTable.h"

namespace tumbro {

// Empty when there is no such table.
template <class Record>
std::vector<Record> ReadEventData(const std::string& name) {
  if (!exists(Folders().content / "data" / (name + ".json"))) return {};
  return ReadContentList<Record>(name);
}

}  // namespace tumbro
