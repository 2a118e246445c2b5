// Every level of the chosen picture, in the developers' drawer.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareLevelTools();
#else
inline void PrepareLevelTools() {}
#endif

}  // namespace tumbro
