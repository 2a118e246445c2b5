/*
 * Asks the C library for the chain of callers and shortens each entry to the program or library
 * and the place in it.
 */
#include "platform/base/StackTrace.h"

#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <string_view>

namespace tumbro {

std::string StackTrace() {
  constexpr int deepest = 40;
  void* callers[deepest];
  int count = ::backtrace(callers, deepest);
  // The names come in one allocated block, freed as a whole. When it can't be had, the pointer is
  // null and the loop doesn't start.
  std::unique_ptr<char*, void (*)(void*)> names(::backtrace_symbols(callers, count), std::free);
  std::string trace;
  for (int i = 1; names && i < count; ++i) {  // the first is this function
    std::string_view name = names.get()[i];   // "/usr/games/tumbro(+0x1c9f2) [0x55…]"
    // Cuts the address, then the folders, which leaves "tumbro(+0x1c9f2)" of the example.
    name = name.substr(0, name.find(" ["));
    if (size_t folder = name.rfind('/'); folder != name.npos) name.remove_prefix(folder + 1);
    trace += (trace.empty() ? "" : " < ") + std::string(name);
  }
  return trace.empty() ? "UNAVAILABLE" : trace;
}

}  // namespace tumbro
