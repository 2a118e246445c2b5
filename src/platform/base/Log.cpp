/*
 * Prints lines from the lowest level upwards and hands each line, printed or not, to the listeners
 * in the order they were added. One lock covers both steps as well as changes to the list, so
 * lines from several threads don't mix.
 */
#include "platform/base/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <mutex>
#include <vector>

namespace tumbro {
namespace {

std::atomic<LogLevel> lowestLevel = LogLevel::Info;

// Made on first use, as is the list below, so that a listener among another file's globals can
// register before this file's globals are set up.
std::recursive_mutex& Lock() {  // a listener may log
  static std::recursive_mutex lock;
  return lock;
}

std::vector<LogListener*>& Listeners() {
  static std::vector<LogListener*> listeners;
  return listeners;
}

}  // namespace

void SetLogLevel(LogLevel lowest) {
  lowestLevel = lowest;
}

void Log(LogLevel level, std::string_view text) {
  static const char* const names[] = {"debug", "info", "warning", "error"};
  std::scoped_lock hold(Lock());
  if (level >= lowestLevel) {
    // The length is passed along because a `string_view` needn't end in a zero.
    std::fprintf(stderr, "%s: %.*s\n", names[int(level)], int(text.size()), text.data());
  }
  // Goes by index because a listener may add another while it hears, and the vector may then move
  // its elements.
  for (size_t i = 0; i < Listeners().size(); ++i) Listeners()[i]->hear_(level, text);
}

LogListener::LogListener(std::function<void(LogLevel, std::string_view)> hear) : hear_(std::move(hear)) {
  std::scoped_lock hold(Lock());
  Listeners().push_back(this);
}

LogListener::~LogListener() {
  std::scoped_lock hold(Lock());
  std::erase(Listeners(), this);
}

}  // namespace tumbro
