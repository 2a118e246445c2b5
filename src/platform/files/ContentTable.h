// The tables that ship with the game, in content/data. One that can't be read throws, and so does one whose
// `FindFault()` finds something: "12: a level without steps", after the line where it stands.
#pragma once
#include <string>
#include <system_error>

#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {

template <class T>
T ReadContentTable(const std::string& name) {
  std::filesystem::path path = Folders().content / "data" / (name + ".xml");
  std::string text;
  if (std::error_code error = ReadFile(path, text)) throw std::system_error(error, path.string());
  T table = RecordFromXml<T>(text, path.string());
  if constexpr (requires { table.FindFault(); }) {
    if (std::string fault = table.FindFault(); !fault.empty()) throw BadRecord(path.string() + ':' + fault);
  }
  return table;
}

}  // namespace tumbro
