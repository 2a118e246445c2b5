// The developers' drawer: do the outside services hear the game, and what do they say?
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareServiceTools();
#else
inline void PrepareServiceTools() {}
#endif

}  // namespace tumbro
