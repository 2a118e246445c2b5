// From the developers' drawer: which bundles there are, and how the download of newer ones gets on.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void ShowBundles();  // or closes the sheet
#else
inline void ShowBundles() {}
#endif

}  // namespace tumbro
