// The display's driver leaves memory behind, which can't be told from ours. What is allocated while one of these lives
// counts as no leak.
#pragma once

extern "C" [[gnu::weak]] void __lsan_disable();  // only sanitized builds have them
extern "C" [[gnu::weak]] void __lsan_enable();

namespace tumbro {

struct DriverMemory {
  DriverMemory() {
    if (__lsan_disable) __lsan_disable();
  }
  ~DriverMemory() {
    if (__lsan_enable) __lsan_enable();
  }
  DriverMemory(const DriverMemory&) = delete;
};

}  // namespace tumbro
