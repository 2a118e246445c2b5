// A folder of a test's or tool's own, gone at its end.
#pragma once
#include <unistd.h>

#include <filesystem>
#include <string>

namespace tumbro {

struct ScratchFolder {
  ScratchFolder() {
    static int count = 0;
    path =
        std::filesystem::temp_directory_path() / ("tumbro-" + std::to_string(getpid()) + '-' + std::to_string(count++));
    std::filesystem::remove_all(path);  // left by a killed process that had the same number
    std::filesystem::create_directories(path);
  }
  ~ScratchFolder() { std::filesystem::remove_all(path); }
  ScratchFolder(const ScratchFolder&) = delete;

  std::filesystem::path path;
};

}  // namespace tumbro
