// The tables that ship with the game, in content/data. One that can't be read throws, and so does one whose
// `FindFault()` finds something: "12: a level without steps", after the line where it stands.
#pragma once
#include <string>
#include <system_error>
#include <vector>

#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {

inline std::string ReadContentFile(const std::filesystem::path& path) {
  std::string text;
  if (std::error_code error = ReadFile(path, text)) throw std::system_error(error, path.string());
  return text;
}

template <class T>
T ReadContentTable(const std::string& name) {
  std::filesystem::path path = Folders().content / "data" / (name + ".xml");
  T table = RecordFromXml<T>(ReadContentFile(path), path.string());
  if constexpr (requires { table.FindFault(); }) {
    if (std::string fault = table.FindFault(); !fault.empty()) throw BadRecord(path.string() + ':' + fault);
  }
  return table;
}

// A list in JSON. Its records tell what is wrong with them without the line.
template <class Record>
std::vector<Record> ReadContentList(const std::string& name) {
  std::filesystem::path path = Folders().content / "data" / (name + ".json");
  std::string text = ReadContentFile(path);
  auto list = RecordFromJson<std::vector<Record>>(text, path.string());
  if constexpr (requires(Record record) { record.FindFault(); }) {
    for (size_t i = 0; i < list.size(); ++i) {
      std::string fault = list[i].FindFault();
      if (fault.empty()) continue;
      throw BadRecord(path.string() + ':' + std::to_string(LineOfItem(text, i)) + ": " + fault);
    }
  }
  return list;
}

}  // namespace tumbro
