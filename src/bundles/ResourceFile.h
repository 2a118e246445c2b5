// Lists of bundles on the player's disk: what is still to be downloaded, and what has been.
#pragma once
#include <filesystem>
#include <optional>
#include <vector>

#include "bundles/BundleRecords.h"

namespace tumbro {

// Nothing when there is none. A damaged one is logged and deleted.
std::optional<ResourceInfo> ReadResourceFile(const std::filesystem::path&);
[[nodiscard]] bool WriteResourceFile(const std::filesystem::path&, const ResourceInfo&);  // false, and the log says why

bool IsDownloaded(const ResourceInfo&);  // every file is there and sound
// For each bundle whether it is. One that an unfinished download of another version has left is taken over. Reads all
// of them: best on another thread, which gets the folder of all downloads.
std::vector<char> FindDownloaded(const ResourceInfo&, const std::filesystem::path& downloads);
void DeleteUnfinishedDownloads(const std::optional<ResourceInfo>& butThis);
// A complete download has its list in its folder.
std::filesystem::path CompletionMarker(const ResourceInfo&);
std::vector<ResourceInfo> GetDownloadedResources();  // the oldest version first

void DeleteAll(const std::filesystem::path&);  // with everything in it; a failure is logged

}  // namespace tumbro
