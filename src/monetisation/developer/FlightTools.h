// The developers' drawer: lets all that the player can earn fly to its counter, without paying it.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareFlightTools();
#else
inline void PrepareFlightTools() {}
#endif

}  // namespace tumbro
