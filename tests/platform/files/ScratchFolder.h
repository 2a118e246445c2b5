// A folder of one test's own, gone at its end.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

namespace tumbro {

struct ScratchFolder {
  ScratchFolder() {
    static int count = 0;
    path = std::filesystem::path(testing::TempDir()) /
           ("tumbro-" + std::to_string(getpid()) + '-' + std::to_string(count++));
    std::filesystem::remove_all(path);  // left by a killed process that had the same number
    std::filesystem::create_directories(path);
  }
  ~ScratchFolder() { std::filesystem::remove_all(path); }
  ScratchFolder(const ScratchFolder&) = delete;

  std::filesystem::path path;
};

}  // namespace tumbro
