// Shortcuts to what players seldom or never see.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareRarePanels();
#else
inline void PrepareRarePanels() {}
#endif

}  // namespace tumbro
