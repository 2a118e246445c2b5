// The developers' drawer: seasons, cards and daily gifts without waiting for them.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareProgressionTools();
#else
inline void PrepareProgressionTools() {}
#endif

}  // namespace tumbro
