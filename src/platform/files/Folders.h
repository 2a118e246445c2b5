// Where the game's files are, and how they are read and written. Errors are values: a set error_code has a message.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <system_error>

namespace tumbro {

struct Folders {
  Folders();

  std::filesystem::path data;     // the player's own: read and written. Made by the first write.
  std::filesystem::path content;  // templates, scenes, data, texts: read only
  std::filesystem::path built;    // atlases and sounds: read only
};

[[nodiscard]] std::error_code ReadFile(const std::filesystem::path&, std::string& bytes);

// Waiting for the disk takes about 10 ms, half a frame. `Behind` leaves that to another thread: the file is in place at
// once, even if the game is killed, but the last moment before a power cut may be lost.
enum class Flush { Now, Behind };

// Written whole or not at all, whatever happens meanwhile: a reader finds the old bytes or the new ones.
[[nodiscard]] std::error_code WriteWhole(const std::filesystem::path&, std::string_view bytes, Flush = Flush::Now);

}  // namespace tumbro
