// A drawer at the right edge of the home screen and the game, with shortcuts for those who try things out. Only builds
// made with -DTUMBRO_DEVELOPER=ON have it.
#pragma once

namespace tumbro {

#ifdef TUMBRO_DEVELOPER
void PrepareDeveloperTools();
void AddDeveloperTool(const char* name, void (*use)());  // for what only later folders know
#else
inline void PrepareDeveloperTools() {}
inline void AddDeveloperTool(const char*, void (*)()) {}
#endif

}  // namespace tumbro
