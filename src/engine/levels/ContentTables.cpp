#include "engine/levels/ContentTables.h"

#include "persistence/FileNames.h"
#include "platform/files/ContentTable.h"

namespace tumbro {

Levels GetLevels() {
  return ReadContentTable<Levels>(Constants::FileNames::LevelDataFile);
}

void Levels::Init() {
  *this = GetLevels();
}

}  // namespace tumbro
