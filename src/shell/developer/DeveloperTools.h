// A drawer at the right edge of the home screen and the game, with shortcuts for those who try things out. Only builds
// made with -DTUMBRO_DEVELOPER=ON have it.
#pragma once
#include <functional>

namespace tumbro {

class Node;

#ifdef TUMBRO_DEVELOPER
void PrepareDeveloperTools();
void AddDeveloperTool(const char* name, void (*use)());  // for what only later folders know
Node& AddToolButton(Node& parent, const char* label, std::function<void()> clicked);
#else
inline void PrepareDeveloperTools() {}
inline void AddDeveloperTool(const char*, void (*)()) {}
#endif

}  // namespace tumbro
