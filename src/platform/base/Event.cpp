/*
 * Turns the exception of an event listener into one line of the error log that tells where the
 * listener was added.
 */
#include "platform/base/Event.h"

#include <exception>
#include <filesystem>
#include <string>

#include "platform/base/Log.h"

namespace tumbro {

void LogFailedListener(const std::source_location& added) {
  std::string file = std::filesystem::path(added.file_name()).filename();
  std::string who = "the listener of " + file + ":" + std::to_string(added.line()) + " failed";
  try {
    // Rethrows the exception being handled, so that its type can be told; with none being handled
    // this would end the program.
    throw;
  } catch (const std::exception& error) {
    LogError(who + ": " + error.what());
  } catch (...) {
    LogError(who);
  }
}

}  // namespace tumbro
