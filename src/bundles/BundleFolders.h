// Where bundles lie, and what is written beside those that were downloaded.
#pragma once
#include <filesystem>
#include <string>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"

namespace tumbro {

constexpr const char* platformPath = "Android";  // of every platform: the asset server knows this one

inline std::filesystem::path BuiltinBundleFolder() {
  return The<Folders>().built / "bundles" / platformPath;
}

// The player's own. All that is downloaded stays in here.
inline std::filesystem::path AssetRootPath() {
  return The<Folders>().data / "AssetBundles";
}
inline std::filesystem::path HotfixBundleFolder() {
  return AssetRootPath() / platformPath;
}
inline std::filesystem::path BundleDataFolder() {
  return AssetRootPath() / "TrelmData";
}
inline std::filesystem::path DownloadFolder() {
  return AssetRootPath() / "BundleCache";  // holds a folder for each version
}
inline std::filesystem::path DownloadFolder(int version) {
  return DownloadFolder() / std::to_string(version);
}

}  // namespace tumbro
