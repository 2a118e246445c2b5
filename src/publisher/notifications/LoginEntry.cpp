/*
 * Keeps a file in the user's autostart folder that starts the program with --remind at login. Put
 * writes it and Remove deletes it, but both first ask TurnedOff and leave an entry alone that the
 * user has disabled.
 */
#include "publisher/notifications/LoginEntry.h"

#include <functional>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

// A value of an entry is one line.
std::string Escaped(const std::string& text) {
  std::string line;
  for (char sign : text) {
    if (sign == '\n') {
      line += "\\n";
    } else {
      if (sign == '\\') line += '\\';
      line += sign;
    }
  }
  return line;
}

// An argument in a command, where a percent sign begins a code.
std::string Quoted(const std::string& text) {
  std::string quoted = "\"";
  for (char sign : text) {
    if (std::string_view("\"`$\\").find(sign) != std::string_view::npos) quoted += '\\';
    if (sign == '%') quoted += '%';
    quoted += sign;
  }
  // Two layers: first the quoting of the argument, then the escaping of the line, which doubles
  // the backslashes just added. A `$` becomes `\$` and then `\\$`.
  return Escaped(quoted + '"');
}

}  // namespace

LoginEntry::LoginEntry(const std::filesystem::path& player) : player_(std::filesystem::absolute(player)) {
  size_t own = std::hash<std::string>()(player_);
  path_ = UserFolder("XDG_CONFIG_HOME", ".config") / "autostart" / ("tumbro-" + std::to_string(own) + ".desktop");
}

void LoginEntry::Put(const std::filesystem::path& program, const std::filesystem::path& icon) {
  if (TurnedOff()) return;
  std::string entry =
      "[Desktop Entry]\nType=Application\nName=Tumbro\nComment=Reminders of the game\nExec=" + Quoted(program) +
      " --remind " + Quoted(player_) + "\nTryExec=" + Escaped(program) + "\nIcon=" + Escaped(icon) + '\n';
  std::string before;
  // ReadFile returns an error, so this means: read well and already the same.
  if (!ReadFile(path_, before) && before == entry) return;
  if (auto error = WriteWhole(path_, entry)) {
    LogWarning("reminders will end with this session: " + error.message());
  }
}

void LoginEntry::Remove() {
  std::error_code ignored;
  // Deleting a disabled entry would lose the user's choice, and the next Put would write an active
  // one.
  if (!TurnedOff()) std::filesystem::remove(path_, ignored);
}

bool LoginEntry::TurnedOff() const {
  std::string text;
  if (ReadFile(path_, text)) return false;
  // The line break keeps `Hidden` to the start of a line; the other text also fits longer keys
  // such as X-GNOME-Autostart-enabled.
  return text.find("\nHidden=true") != text.npos || text.find("Autostart-enabled=false") != text.npos;
}

}  // namespace tumbro
