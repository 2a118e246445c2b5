/*
 * Ties each table type to its data file and leaves the reading to ReadContentTable; Levels::Init
 * replaces the whole object, including any levels it already held.
 */
#include "engine/levels/ContentTables.h"

#include "persistence/FileNames.h"
#include "platform/files/ContentTable.h"

namespace tumbro {

Levels GetLevels() {
  return ReadContentTable<Levels>(Constants::FileNames::LevelDataFile);
}

ChLevels GetChLevels() {
  return ReadContentTable<ChLevels>(Constants::FileNames::ChLevelDataFile);
}

ActivityLevels GetActivityLevels() {
  return ReadContentTable<ActivityLevels>(Constants::FileNames::ActivityLevelDataFile);
}

void Levels::Init() {
  *this = GetLevels();
}

}  // namespace tumbro
