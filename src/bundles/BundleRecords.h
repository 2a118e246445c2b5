// What is known of bundles: the catalogues, the lists of downloads, the state of the player's own folder of bundles.
// The asset server and stored files know the members by these names.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

enum class BundleEncrypt : int32_t { None, RC4 };
inline auto Names(BundleEncrypt*) {
  return std::array{"None", "RC4"};
}
enum class BundleGroup : int32_t { Unkown, Manifest, Config, TumbroPuzzleActivity };
inline auto Names(BundleGroup*) {
  return std::array{"Unkown", "Manifest", "Config", "TumbroPuzzleActivity"};
}
enum class AssetType : int32_t { Unknown, Root, Text, Bin, Prefab, Texture, Lua };

struct AssetInfo {
  std::string name;    // "Assets/ActivityGameEditor/PuzzleStages/PuzzleStage_0/LevelConfigList.asset"
  std::string bundle;  // that holds it
  int32_t type = 0;    // AssetType

  static Type Describe();
};

struct BundleFileInfo {
  std::string name;  // "puzzlestage_0": its file's name too
  std::string hash;  // of its content
  std::string url;
  std::string md5;  // of its file
  int32_t group = 0;
  int32_t size = 0;
  int32_t encrypt = 0;  // BundleEncrypt
  std::vector<AssetInfo> assets;
  std::vector<std::string> allDependencies;  // bundles to be opened before

  bool IsEncrypted() const { return encrypt == int32_t(BundleEncrypt::RC4); }
  static Type Describe();
};

// The bundles that ship with the game.
struct BuildInfo {
  std::string appVersion;
  int32_t buildVersion = 0;
  std::string platform;
  std::vector<BundleFileInfo> bundleList;

  static Type Describe();
};

// Bundles of one version: those downloaded so far, or still to be downloaded.
struct ResourceInfo {
  int32_t type = 0;  // 1: update quietly, 2: insist
  int32_t buildVersion = 0;
  std::vector<BundleFileInfo> bundleList;

  bool IsEmpty() const { return bundleList.empty(); }
  static Type Describe();
};

constexpr std::string_view catalogueFile = "AssetMapping.json";
constexpr std::string_view completionMarker = "trl_resourceinfo_f";

// Names from lists become names of files: whatever isn't one plain name, or comes twice, goes.
void DropUnsafeBundles(std::vector<BundleFileInfo>&);

}  // namespace tumbro
