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

// One of the desktop's folders of this user: what `variable` names, else `usual` in his home.
std::filesystem::path UserFolder(const char* variable, const char* usual);

// Makes the player's folder if there is none. Nobody else may look into it: the key to his cloud save lies there. One
// that was there before the game keeps its rights, others may need it.
void MakePrivate(const std::filesystem::path& folder);

// This one, or all in this folder. Somebody else may have made the player's folder, and what is written there would
// follow them out of it. Only saves needn't fear that: they take a link's place.
void RemoveLinks(const std::filesystem::path&);

[[nodiscard]] std::error_code ReadFile(const std::filesystem::path&, std::string& bytes);
// There is no such file. Any other error may pass, and the file may be sound.
bool IsMissing(std::error_code);

// Written whole or not at all, whatever happens meanwhile: a reader finds the old bytes or the new ones. Waits for the
// disk, about 10 ms: what is saved during the game goes through `FileSaver`.
[[nodiscard]] std::error_code WriteWhole(const std::filesystem::path&, std::string_view bytes);

// Its steps: the new version stands beside the old one, reaches the disk, takes the old one's place.
enum class Flush { Yes, No };  // without, a power cut may damage it
std::filesystem::path Beside(const std::filesystem::path&);
[[nodiscard]] std::error_code WriteBeside(const std::filesystem::path&, std::string_view bytes, Flush = Flush::Yes);
[[nodiscard]] std::error_code TakePlace(const std::filesystem::path&);
std::error_code FlushFolder(const std::filesystem::path& folder);  // brings new names to the disk

}  // namespace tumbro
