/*
 * Turns a downloaded version into the one that bundles are loaded from, as a whole or, while the
 * game runs, only the part that isn't loaded. Both ways check the files they are to move by MD5,
 * move them, then write the list that names them, and only then drop or shorten the download's own
 * list. That order lets a stopped run be repeated: files already moved are found in the target.
 */
#include "bundles/PatchSystem.h"

#include <algorithm>

#include "bundles/AssetBundleResolver.h"
#include "bundles/BundleFile.h"
#include "bundles/BundleFolders.h"
#include "bundles/Bundles.h"
#include "bundles/ResourceFile.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

// All are checked before the first moves. One that an interrupted run has moved already is no longer in `source`.
PatchResult MoveBundles(const fs::path& source, const std::vector<BundleFileInfo>& bundles) {
  const fs::path target = HotfixBundleFolder();
  std::vector<std::string> moving;
  for (const BundleFileInfo& bundle : bundles) {
    if (HasMD5(source / bundle.name, bundle.md5)) {
      moving.push_back(bundle.name);
    } else if (!HasMD5(target / bundle.name, bundle.md5)) {
      LogWarning("a downloaded bundle is missing or damaged: " + bundle.name);
      return PatchResult::MissingBundles;
    }
  }
  std::error_code error;
  fs::create_directories(target, error);
  for (const std::string& name : moving) {
    // The first failure ends the moving: a later rename that worked would clear `error` and hide
    // it.
    if (!error) fs::rename(source / name, target / name, error);
  }
  if (!error) error = FlushFolder(target);
  if (error) LogError("can't move bundles to " + target.string() + ": " + error.message());
  return error ? PatchResult::IOException : PatchResult::Success;
}

}  // namespace

PatchResult Patch(const ResourceInfo& resource) {
  if (resource.IsEmpty()) return PatchResult::InCompleteResouceInfo;
  const fs::path source = DownloadFolder(resource.buildVersion);
  PatchResult result = MoveBundles(source, resource.bundleList);
  if (result != PatchResult::Success) return result;
  if (!The<AssetBundleManager>().HotfixAssets().UpdateBundleList(resource)) return PatchResult::IOException;
  DeleteAll(source);
  return PatchResult::Success;
}

PatchResult PatchOnFly(const ResourceInfo& resource) {
  AssetBundleManager& manager = The<AssetBundleManager>();
  std::vector<BundleFileInfo> moving = resource.bundleList;
  auto inUse = std::stable_partition(
      moving.begin(), moving.end(), [&](const BundleFileInfo& bundle) { return !manager.IsBundleLoaded(bundle.name); });
  // Copied out before the erase below, which ends the life of these elements. Of five bundles with
  // two loaded, `moving` keeps three and `rest` gets two.
  ResourceInfo rest{resource.type, resource.buildVersion, {inUse, moving.end()}};
  moving.erase(inUse, moving.end());
  if (rest.IsEmpty()) return Patch(resource);
  if (moving.empty()) return PatchResult::MissingBundles;
  PatchResult result = MoveBundles(DownloadFolder(resource.buildVersion), moving);
  if (result != PatchResult::Success) return result;
  // The marker shrinks to `rest` only after the list has taken in the moved ones; the next start
  // then patches just those.
  bool kept = manager.HotfixAssets().AddBundleList(moving) && WriteResourceFile(CompletionMarker(rest), rest);
  return kept ? PatchResult::PartiallySuccess : PatchResult::IOException;
}

}  // namespace tumbro
