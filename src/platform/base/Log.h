// Lines to standard error, each with a level. Tests and the log file listen in through `LogListener`.
#pragma once
#include <functional>
#include <string_view>

namespace tumbro {

enum class LogLevel { Debug, Info, Warning, Error };

void Log(LogLevel, std::string_view text);
inline void LogInfo(std::string_view text) {
  Log(LogLevel::Info, text);
}
inline void LogWarning(std::string_view text) {
  Log(LogLevel::Warning, text);
}
inline void LogError(std::string_view text) {
  Log(LogLevel::Error, text);
}

void SetLogLevel(LogLevel lowest);

// Hears every line, whatever the level, from any thread, as long as it lives.
class LogListener {
 public:
  explicit LogListener(std::function<void(LogLevel, std::string_view)> hear);
  ~LogListener();
  LogListener(const LogListener&) = delete;

 private:
  friend void Log(LogLevel, std::string_view);
  std::function<void(LogLevel, std::string_view)> hear_;
};

}  // namespace tumbro
