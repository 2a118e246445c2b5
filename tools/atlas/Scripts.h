#pragma once

#include <filesystem>
#include <vector>

// Runs those Python scripts that have a function pictures(), each once for all that it draws, and only when something
// in `root` changed that it had read. Returns the folders where the pictures lie by their names in the game.
std::vector<std::filesystem::path> RunScripts(const std::vector<std::filesystem::path>& scripts,
                                              const std::filesystem::path& project, const std::filesystem::path& root,
                                              const std::filesystem::path& drawn);
