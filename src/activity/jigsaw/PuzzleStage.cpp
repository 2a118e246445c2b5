/*
 * Turns the files of a stage into a checked picture, its movements and named sprites.
 * ReadPuzzleArt and FindStageFault share ParsePuzzleArt, which throws BadRecord; the first logs it
 * and returns null, the second returns its text, so both judge by the same rules. StagePictures
 * registers images under names such as "stage/7/Pieces/hat" and removes them when it is destroyed,
 * so whatever shows them must not outlive it.
 */
#include "activity/jigsaw/PuzzleStage.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "bundles/Bundles.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Records.h"
#include "platform/paint/Pictures.h"

namespace tumbro {
namespace {

constexpr const char* folder = "Assets/ActivityGameEditor/PuzzleStages/PuzzleStage_";

PuzzleArt ParsePuzzleArt(int32_t stage, const std::string& art, const std::string& levels) {
  auto read = RecordFromJson<PuzzleArt>(art, StageAsset(stage, "ArtObject.prefab"));
  LevelConfigList list = ReadLevelConfigList(levels, StageAsset(stage, "LevelConfigList.asset"));
  // The prizes come from the levels and have to be in place before Fault looks at the whole.
  read.prizes = list.Prizes();
  std::string fault = read.Fault();
  if (read.puzzleArtID != stage) fault = "it belongs to another stage";
  // One level wins one piece: 20 pieces with 3 free ones need exactly 17 levels. Of several
  // faults, the last one found is told.
  if (int32_t(list.allLevelConfig.size()) != read.PieceNum() - read.freePieceNum) {
    fault = "its levels don't win all of its pieces";
  }
  if (!fault.empty()) throw BadRecord("picture " + std::to_string(stage) + " can't be played: " + fault);
  return read;
}

}  // namespace

std::string StageAsset(int32_t stage, std::string_view file) {
  return folder + std::to_string(stage) + "/" + std::string(file);
}

std::shared_ptr<const PuzzleArt> ReadPuzzleArt(int32_t stage, const std::string& art, const std::string& levels) {
  try {
    return std::make_shared<PuzzleArt>(ParsePuzzleArt(stage, art, levels));
  } catch (const BadRecord& error) {
    LogError(error.what());
    return nullptr;
  }
}

std::string FindStageFault(const std::string& bundle, const Assets& assets) {
  constexpr std::string_view prefix = "puzzlestage_";
  int32_t stage = 0;
  const char* end = bundle.data() + bundle.size();
  // "puzzlestage_12" is stage 12. With other letters after the number it counts as no stage's
  // bundle, and the answer is empty.
  if (!bundle.starts_with(prefix) || std::from_chars(bundle.data() + prefix.size(), end, stage).ptr != end) return "";
  // Throws at the first file that is missing. Without the written return type the lambda would
  // return a copy of the whole file.
  auto find = [&](const std::string& file) -> const std::string& {
    auto found = assets.find(StageAsset(stage, file));
    if (found == assets.end()) throw BadRecord("it lacks " + StageAsset(stage, file));
    return *found->second;
  };
  try {
    const PuzzleArt art = ParsePuzzleArt(stage, find("ArtObject.prefab"), find("LevelConfigList.asset"));
    for (const char* file : {"Preview_Normal.png", "Preview_Grayscale.png", "Pieces/backdrop.png", "Pieces/sketch.png",
                             "Pieces/sketch.cuts", "Pieces/glow.png", "Pieces/glow.cuts"}) {
      find(file);
    }
    // Each painted piece needs both its coloured and its grey picture.
    for (const std::string& piece : art.paint) {
      find("Pieces/" + piece + ".png");
      find("Pieces/grey/" + piece + ".png");
    }
  } catch (const BadRecord& error) {
    return error.what();
  }
  return "";
}

PuzzleLife ReadPuzzleLife(const PuzzleArt& art) {
  PuzzleLife life;
  // Each file is tried on its own, so one that fails doesn't keep the other from being used.
  for (const char* file : {"Animations.prefab", "Effects.prefab"}) {
    std::string name = StageAsset(art.puzzleArtID, file);
    try {
      Asset asset = The<AssetBundleManager>().LoadAsset(name);
      if (!asset) continue;
      // Read into a copy that starts with what the file before has given. If this one turns out
      // bad halfway, life is still as it was.
      PuzzleLife more = life;
      ReadJson(*asset, name, ValueOf(more));
      std::string fault = more.Fault(art);
      if (!fault.empty()) throw BadRecord(name + ": " + fault);
      life = std::move(more);
    } catch (const BadRecord& error) {
      LogError(error.what());
    }
  }
  return life;
}

StagePictures::~StagePictures() {
  // Only names that Take has added itself are in the list.
  for (const std::string& name : loaded_) The<Pictures>().Remove(name);
}

std::string StagePictures::Load(const std::string& file) {
  return Take(file, The<AssetBundleManager>().LoadAsset(StageAsset(stage_, file + ".png")));
}

void StagePictures::LoadCuts(const std::string& file) {
  AssetWithSubAssets loaded = The<AssetBundleManager>().LoadAssetWithSubAssets(StageAsset(stage_, file + ".png"));
  std::map<std::string, SDL_Rect> parts;
  for (const auto& [part, cut] : loaded.subAssets) parts[part] = {cut.left, cut.top, cut.width, cut.height};
  // Take has to register the sheet under its name before Cut can divide it.
  The<Pictures>().Cut(Take(file, loaded.asset), parts);
}

std::string StagePictures::NameOf(const std::string& file) const {
  return "stage/" + std::to_string(stage_) + "/" + file;
}

std::string StagePictures::Take(const std::string& file, const std::shared_ptr<const std::string>& png) {
  std::string name = NameOf(file);
  // Asked for the same file again, it gives the name and adds nothing.
  if (std::ranges::find(loaded_, name) != loaded_.end()) return name;
  // With no data or a picture that can't be added, the name is returned all the same but not
  // noted, so the next call tries again.
  if (png && The<Pictures>().AddPng(name, png)) loaded_.push_back(name);
  return name;
}

}  // namespace tumbro
