// The tables that ship with the game, in content/data. One that can't be read throws.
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
  return RecordFromXml<T>(text, path.string());
}

}  // namespace tumbro
