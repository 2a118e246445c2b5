// A drawer at the right edge of every scene, with shortcuts for those who try things out. Only builds made with
// -DTUMBRO_DEVELOPER=ON have it. One line in a folder's Prepare.cpp adds a button:
//
//   AddDeveloperTool("Rain", LetItRain, "Village");
//
// The buttons of a group stand below its name, which a tap folds and unfolds.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace tumbro {

class Node;

#ifdef TUMBRO_DEVELOPER

void PrepareDeveloperTools();
void AddDeveloperTool(const char* name, std::function<void()> use, const char* group = "More");

// Labels of which one is chosen.
void AddDeveloperChoice(const char* group, std::vector<std::string> labels, std::function<std::string()> chosen,
                        std::function<void(const std::string&)> choose);

// Says something at the lower edge for twenty seconds; `add`: after what stands there.
void ShowDeveloperRemark(const std::string&, bool add = false);

#else

inline void PrepareDeveloperTools() {}
inline void AddDeveloperTool(const char*, const std::function<void()>&, const char* = "") {}

#endif

}  // namespace tumbro
