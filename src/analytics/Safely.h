#pragma once
#include <exception>
#include <string>

#include "platform/base/Log.h"

namespace tumbro {

// A report that fails is logged; the game never notices.
template <class F>
void Safely(const std::string& name, F&& report) {
  try {
    report();
  } catch (const std::exception& error) {
    LogError("no report of " + name + ": " + error.what());
  }
}

}  // namespace tumbro
