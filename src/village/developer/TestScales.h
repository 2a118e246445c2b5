// The developers' drawer: how much shamo and wisdom a tap gives, and how far it turns all clocks.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareTestScales();
#else
inline void PrepareTestScales() {}
#endif

}  // namespace tumbro
