// What a jigsaw stage's bundle holds.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "activity/jigsaw/PuzzleArt.h"
#include "activity/jigsaw/PuzzleLife.h"
#include "activity/levels/LevelConfigList.h"
#include "bundles/BundleFile.h"

namespace tumbro {

// "PuzzleStage_0/Preview_Normal.png", with all folders before it
std::string StageAsset(int32_t stage, std::string_view file);

// The picture and, from its levels, the prizes of its layers. Null, with a line in the log: it can't be played.
std::shared_ptr<const PuzzleArt> ReadPuzzleArt(int32_t stage, const std::string& art, const std::string& levels);

// Why nobody could play with such a bundle; empty: the picture is whole, or it's no stage's. From any thread.
std::string FindStageFault(const std::string& bundle, const Assets&);

// A picture may do without. What is wrong with it, the log tells.
PuzzleLife ReadPuzzleLife(const PuzzleArt&);

// Pictures out of a bundle, as long as somebody shows them.
class StagePictures {
 public:
  explicit StagePictures(int32_t stage) : stage_(stage) {}
  StagePictures(const StagePictures&) = delete;
  ~StagePictures();

  // The sprite's name. A picture that the bundle lacks shows as a placeholder.
  std::string Load(const std::string& file);
  // Several cut from one: "Pieces/glow" brings "Pieces/glow/hat".
  void LoadCuts(const std::string& file);
  std::string NameOf(const std::string& file) const;
  std::string Take(const std::string& file, const std::shared_ptr<const std::string>& png);

 private:
  int32_t stage_;
  std::vector<std::string> loaded_;
};

}  // namespace tumbro
