#include "engine/levels/ContentTables.h"

#include "persistence/FileNames.h"
#include "platform/files/ContentTable.h"

namespace tumbro {

Levels GetLevels() {
  Levels levels = ReadContentTable<Levels>(Constants::FileNames::LevelDataFile);
  if (std::string fault = levels.FindFault(); !fault.empty()) throw BadRecord("LevelData: " + fault);
  return levels;
}

}  // namespace tumbro
