// The time zone of a test.
#pragma once
#include <cstdlib>
#include <ctime>

namespace tumbro {

struct Zone {
  explicit Zone(const char* name) { Set(name); }
  ~Zone() { Set("UTC"); }
  static void Set(const char* name) {
    setenv("TZ", name, 1);
    tzset();
  }
};

}  // namespace tumbro
