// Saves that belong together: something earned, and the board that shows that it has been. While one of these lives,
// files change as ever; a game that is killed meanwhile finds all of them as they were before it.
#pragma once
#include <filesystem>
#include <vector>

#include "platform/files/Bytes.h"

namespace tumbro {

class AllOrNothing {
 public:
  AllOrNothing();
  ~AllOrNothing();
  AllOrNothing(const AllOrNothing&) = delete;
};

// What files held before the present `AllOrNothing`, kept in a file of its own until that has ended.
class FormerFiles {
 public:
  struct File {
    std::string name;              // in the player's folder
    std::optional<Bytes> content;  // none when there was no such file
    static Type Describe();
  };

  void Keep(const std::filesystem::path&);  // before it changes
  void Undo();                              // at the start, before anything is read

  static Type Describe();

 private:
  friend AllOrNothing;
  void Forget();

  int holders_ = 0;
  std::vector<File> files_;
};

}  // namespace tumbro
