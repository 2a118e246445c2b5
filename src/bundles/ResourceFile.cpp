/*
 * Stores lists of bundles as binary records and tells from them, and from the MD5 sums of the
 * files, how far a download has come. A version has its own folder under the download folder; the
 * marker in it, itself such a list, separates complete downloads from unfinished ones. Complete
 * ones are handed out for patching, while unfinished ones serve as a source of files for other
 * versions until they are deleted.
 */
#include "bundles/ResourceFile.h"

#include <algorithm>

#include "bundles/BundleFile.h"
#include "bundles/BundleFolders.h"
#include "persistence/codec/BinaryRecords.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

// These files have no dependencies.
struct StoredBundle : BundleFileInfo {
  // Taken out of the description, the dependencies are neither written nor read; after reading
  // they have their default.
  static Type Describe() {
    Type type = BundleFileInfo::Describe();
    std::erase_if(type.fields, [](const Field& field) { return field.name == "allDependencies"; });
    return type;
  }
};

struct StoredResource {
  int32_t type = 0, buildVersion = 0;
  std::vector<StoredBundle> bundleList;

  static Type Describe() {
    return Described<StoredResource>(
        ResourceInfo::Describe().name,
        {Field("type", &StoredResource::type), Field("buildVersion", &StoredResource::buildVersion),
         Field("bundleList", &StoredResource::bundleList)});
  }
};

// The folders are gathered first, so callers can delete them or move files without disturbing the
// iteration. A missing download folder gives an empty list.
std::vector<fs::path> UnfinishedDownloads(const fs::path& downloads) {
  std::vector<fs::path> folders;
  std::error_code error;
  for (const auto& folder : fs::directory_iterator(downloads, error)) {
    if (!fs::exists(folder.path() / completionMarker, error)) folders.push_back(folder);
  }
  return folders;
}

}  // namespace

std::optional<ResourceInfo> ReadResourceFile(const fs::path& path) {
  std::string bytes;
  if (auto error = ReadFile(path, bytes)) {
    if (!IsMissing(error)) LogError("can't read " + path.string() + ": " + error.message());
    return {};
  }
  try {
    auto stored = RecordFromBinary<StoredResource>(bytes);
    ResourceInfo resource{stored.type, stored.buildVersion, {stored.bundleList.begin(), stored.bundleList.end()}};
    DropUnsafeBundles(resource.bundleList);
    return resource;
  } catch (const BadRecord& error) {
    LogError(path.string() + ": " + error.what());
    // Deleted so that the next read finds no file instead of failing again.
    DeleteAll(path);
    return {};
  }
}

bool WriteResourceFile(const fs::path& path, const ResourceInfo& resource) {
  StoredResource stored{resource.type, resource.buildVersion, {}};
  for (const BundleFileInfo& bundle : resource.bundleList) stored.bundleList.push_back({bundle});
  std::error_code error;
  fs::create_directories(path.parent_path(), error);
  if (!error) error = WriteWhole(path, ToBinary(stored));
  if (error) LogError("can't write " + path.string() + ": " + error.message());
  return !error;
}

// True for an empty list as well; ReadPending keeps such lists away from here.
bool IsDownloaded(const ResourceInfo& resource) {
  return std::all_of(resource.bundleList.begin(), resource.bundleList.end(), [&](const BundleFileInfo& bundle) {
    return HasMD5(DownloadFolder(resource.buildVersion) / bundle.name, bundle.md5);
  });
}

std::vector<char> FindDownloaded(const ResourceInfo& resource, const fs::path& downloads) {
  const fs::path own = downloads / std::to_string(resource.buildVersion);
  std::vector<fs::path> others = UnfinishedDownloads(downloads);
  // Complete folders aren't among the others: taking a file from one would make its Patch report
  // missing bundles.
  std::erase(others, own);
  std::error_code error;
  fs::create_directories(own, error);
  auto find = [&](const BundleFileInfo& bundle) {
    if (HasMD5(own / bundle.name, bundle.md5)) return true;
    return std::any_of(others.begin(), others.end(), [&](const fs::path& other) {
      if (!HasMD5(other / bundle.name, bundle.md5)) return false;
      // If the move fails, the next folder is tried. Say version 8 wants A and B, and only the
      // unfinished folder 7 has a sound A: A moves to 8 and the result is {1, 0}.
      fs::rename(other / bundle.name, own / bundle.name, error);
      return !error;
    });
  };
  std::vector<char> found;
  for (const BundleFileInfo& bundle : resource.bundleList) found.push_back(find(bundle));
  return found;
}

void DeleteUnfinishedDownloads(const std::optional<ResourceInfo>& butThis) {
  for (const fs::path& folder : UnfinishedDownloads(DownloadFolder())) {
    if (!butThis || folder != DownloadFolder(butThis->buildVersion)) DeleteAll(folder);
  }
}

fs::path CompletionMarker(const ResourceInfo& resource) {
  return DownloadFolder(resource.buildVersion) / completionMarker;
}

std::vector<ResourceInfo> GetDownloadedResources() {
  std::vector<ResourceInfo> all;
  std::error_code error;
  for (const auto& folder : fs::directory_iterator(DownloadFolder(), error)) {
    auto resource = ReadResourceFile(folder.path() / completionMarker);
    // Patch finds the files by the version in the list, so a folder of another name is skipped.
    if (resource && DownloadFolder(resource->buildVersion) == folder.path()) all.push_back(*std::move(resource));
  }
  // Directory order is unspecified, and by name 10 would come before 9.
  std::sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.buildVersion < b.buildVersion; });
  return all;
}

void DeleteAll(const fs::path& path) {
  std::error_code error;
  // A path that doesn't exist is no error, so callers needn't check first.
  fs::remove_all(path, error);
  if (error) LogError("can't delete " + path.string() + ": " + error.message());
}

}  // namespace tumbro
