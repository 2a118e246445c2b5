// Desktops start a program at each login while an entry in one of their folders names it.
#pragma once
#include <filesystem>
#include <string>

namespace tumbro {

class LoginEntry {
 public:
  explicit LoginEntry(const std::filesystem::path& player);  // the player's folder: each has an entry of its own

  // `program` will be started with --remind and the folder. An entry that the user turned off stays off.
  void Put(const std::filesystem::path& program, const std::filesystem::path& icon);
  void Remove();

 private:
  bool TurnedOff() const;

  std::filesystem::path player_;
  std::filesystem::path path_;
};

}  // namespace tumbro
