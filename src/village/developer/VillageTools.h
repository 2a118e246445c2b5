// The village's part of the developers' drawer.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareVillageTools();
#else
inline void PrepareVillageTools() {}
#endif

}  // namespace tumbro
