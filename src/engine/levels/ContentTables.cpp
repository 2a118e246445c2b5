#include "engine/levels/ContentTables.h"

#include <string>
#include <system_error>

#include "engine/rules/Constants.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

template <class T>
T ReadTable(const char* name) {
  std::filesystem::path path = Folders().content / "data" / (std::string(name) + ".xml");
  std::string text;
  if (std::error_code error = ReadFile(path, text)) throw std::system_error(error, path.string());
  return RecordFromXml<T>(text, path.string());
}

}  // namespace

Levels GetLevels() {
  Levels levels = ReadTable<Levels>(Constants::FileNames::LevelDataFile);
  if (std::string fault = levels.FindFault(); !fault.empty()) throw BadRecord("LevelData: " + fault);
  return levels;
}

BoosterStatic GetBoosterStatic() {
  return ReadTable<BoosterStatic>(Constants::FileNames::BoosterStaticFile);
}

}  // namespace tumbro
