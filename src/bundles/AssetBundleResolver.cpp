/*
 * Loads a folder's catalogue of bundles into memory and answers questions about it. The built-in
 * catalogue is only read; the downloaded one also takes in new records, merges them by name and is
 * written back whole. `LoadBundleList` has to run first, since it sets the folder that file checks
 * and saving use. Some questions look only at the list and others only at the disk, so the answers
 * can differ.
 */
#include "bundles/AssetBundleResolver.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "bundles/BundleFolders.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

// Works for any record with a `bundleList`. Whatever fails ends as an empty result, never as an
// exception from reading the record.
template <class T>
std::optional<T> ReadCatalogue(const std::filesystem::path& path) {
  std::string text;
  if (auto error = ReadFile(path, text)) {
    // A missing file is an ordinary case, such as before the first download, and isn't logged.
    if (!IsMissing(error)) LogError("can't read " + path.string() + ": " + error.message());
    return {};
  }
  try {
    T read = RecordFromJson<T>(text, path.string());
    DropUnsafeBundles(read.bundleList);
    return read;
  } catch (const std::exception& error) {
    LogError(error.what());
    return {};
  }
}

}  // namespace

const BundleFileInfo* AssetBundleResolver::GetBundleInfo(const std::string& name) const {
  auto found = std::find_if(BundleList.begin(), BundleList.end(), [&](auto& bundle) { return bundle.name == name; });
  // Points into `BundleList`, so the result is good only until that list changes.
  return found == BundleList.end() ? nullptr : &*found;
}

const AssetInfo* AssetBundleResolver::GetAssetInfo(const std::string& name) const {
  for (const BundleFileInfo& bundle : BundleList) {
    for (const AssetInfo& asset : bundle.assets) {
      if (asset.name == name) return &asset;
    }
  }
  return nullptr;
}

bool AssetBundleResolver::HasFile(const std::string& name) const {
  std::error_code error;
  // Looks at the disk and not at the catalogue. With the error code it doesn't throw when the path
  // can't be examined, but says false.
  return std::filesystem::is_regular_file(BundleRootPath / name, error);
}

bool AssetBundleResolver::IsBundleAvailable(const std::string& name, const std::string& hash) const {
  const BundleFileInfo* info = GetBundleInfo(name);
  // Compares catalogue entries only; whether the file exists is for `HasFile` to tell.
  return info && info->hash == hash;
}

void InternalAssetBundleResolver::LoadBundleList() {
  BundleRootPath = BuiltinBundleFolder();
  BuiltinBundleInfo = ReadCatalogue<BuildInfo>(BundleRootPath / "BuildInfo.json");
  BundleList.clear();
  // The list was cleared just before, so the swap leaves the record with an empty one and the
  // bundles are held once.
  if (BuiltinBundleInfo) std::swap(BundleList, BuiltinBundleInfo->bundleList);
}

void ExternalAssetBundleResolver::LoadBundleList() {
  BundleRootPath = HotfixBundleFolder();
  std::optional<ResourceInfo> read = ReadCatalogue<ResourceInfo>(BundleRootPath / catalogueFile);
  hasCatalogue_ = read.has_value();
  ResourceInfo catalogue = std::move(read).value_or(ResourceInfo{});
  type_ = catalogue.type;
  buildVersion_ = catalogue.buildVersion;
  BundleList = std::move(catalogue.bundleList);
}

bool ExternalAssetBundleResolver::AddBundleList(const std::vector<BundleFileInfo>& bundles) {
  // The list in memory has the new records even when saving fails and the result is false.
  MergeBundles(BundleList, bundles);
  return Save();
}

bool ExternalAssetBundleResolver::UpdateBundleList(const ResourceInfo& resource) {
  type_ = resource.type;
  // The version never goes down: 7 stays 7 after an update with 5. The type is simply replaced.
  buildVersion_ = std::max(buildVersion_, resource.buildVersion);
  return AddBundleList(resource.bundleList);
}

bool ExternalAssetBundleResolver::Save() {
  ResourceInfo catalogue{type_, buildVersion_, BundleList};
  // The ordered JSON keeps the order of insertion, so "IsEmpty" comes first in the file.
  nlohmann::ordered_json text = {{"IsEmpty", catalogue.IsEmpty()}};
  text.update(ToJson(ValueOf(catalogue)));
  auto path = BundleRootPath / catalogueFile;
  // Bytes that aren't UTF-8 are replaced, since `dump` would throw on them by default.
  std::error_code error = WriteWhole(path, text.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace));
  if (error) LogError("can't write " + path.string() + ": " + error.message());
  // A failed write doesn't undo that a catalogue was there before.
  hasCatalogue_ = hasCatalogue_ || !error;
  return !error;
}

// The replaced ones come first, then the other older ones, then those with new names.
void MergeBundles(std::vector<BundleFileInfo>& older, const std::vector<BundleFileInfo>& newer) {
  // The first `replaced` places hold records already exchanged, and the search starts behind them.
  // Older A, B, C with newer C, D, A, E gives A, C, B, D, E: going backwards, A and then C move to
  // the front, while D and E wait in `added`.
  size_t replaced = 0;
  std::vector<BundleFileInfo> added;
  for (auto bundle = newer.rbegin(); bundle != newer.rend(); ++bundle) {
    auto same =
        std::find_if(older.begin() + replaced, older.end(), [&](auto& old) { return old.name == bundle->name; });
    if (same == older.end()) {
      added.push_back(*bundle);
    } else {
      *same = older[replaced];
      older[replaced++] = *bundle;
    }
  }
  // `added` was filled backwards; reading it in reverse restores the order of `newer`.
  older.insert(older.end(), added.rbegin(), added.rend());
}

}  // namespace tumbro
