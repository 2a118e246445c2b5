/*
 * Tells the table's reader which fields stones, tribes and the map have, and loads them. Init()
 * replaces the whole object, so it must run before a MapElement is created, which takes its tribe
 * by position in the list, not by id.
 */
#include "village/map/WorldMap.h"

#include "platform/files/ContentTable.h"

namespace tumbro {

Type MapStone::Describe() {
  return Described<MapStone>("Stone",
                             {Field("Place", &MapStone::place).Attribute(), Field("Turn", &MapStone::turn).Attribute(),
                              Field("Kind", &MapStone::kind).Attribute()});
}

Type MapTribe::Describe() {
  return Described<MapTribe>("Tribe",
                             {Field("Id", &MapTribe::id).Attribute(), Field("Place", &MapTribe::place).Attribute(),
                              Field("Stone", &MapTribe::path).Repeated()});
}

Type WorldMap::Describe() {
  return Described<WorldMap>("WorldMap", {Field("Tribe", &WorldMap::tribes).Repeated()});
}

void WorldMap::Init() {
  *this = ReadContentTable<WorldMap>("WorldMap");
}

}  // namespace tumbro
