/*
 * Decides at the start what becomes of downloads on disk, and later asks the server for a newer
 * list. The constructor reads the cookie, clears out what belongs to another version of the game,
 * moves complete downloads into place and gives an unfinished one to a FileDownloader. The pending
 * file names what is still to be fetched, a marker in a download's folder says that it is
 * complete, and the cookie holds the versions that the next request starts from.
 */
#include "bundles/RemoteAssetResolver.h"

#include <algorithm>

#include "bundles/AssetBundleResolver.h"
#include "bundles/AssetCheck.h"
#include "bundles/BundleFolders.h"
#include "bundles/Bundles.h"
#include "bundles/FileDownloader.h"
#include "bundles/ResourceFile.h"
#include "bundles/TrelmABSystem.h"
#include "platform/application/Device.h"
#include "platform/base/Log.h"
#include "platform/files/Records.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

std::filesystem::path CookieFile() {
  return BundleDataFolder() / "cookie";
}

std::filesystem::path PendingFile() {
  return BundleDataFolder() / "resourceinfo";
}

// A missing cookie is normal and isn't logged; one that can't be read or parsed is logged and
// counts as missing too, which leads to a fresh install.
std::optional<CacheInfo> ReadCookie() {
  std::string text;
  if (auto error = ReadFile(CookieFile(), text)) {
    if (!IsMissing(error)) LogError("can't read " + CookieFile().string() + ": " + error.message());
    return {};
  }
  try {
    return RecordFromJson<CacheInfo>(text, CookieFile().string());
  } catch (const std::exception& error) {
    LogError(error.what());
    return {};
  }
}

std::optional<ResourceInfo> ReadPending() {
  std::optional<ResourceInfo> pending = ReadResourceFile(PendingFile());
  return pending && pending->IsEmpty() ? std::nullopt : pending;
}

}  // namespace

Type CacheInfo::Describe() {
  return Described<CacheInfo>(
      "CacheInfo",
      {Field("AppVersion", &CacheInfo::AppVersion), Field("HotfixVersion", &CacheInfo::HotfixVersion),
       Field("BuiltinVersion", &CacheInfo::BuiltinVersion), Field("BundleVersionCode", &CacheInfo::BundleVersionCode),
       Field("PatchVersion", &CacheInfo::PatchVersion), Field("Patching", &CacheInfo::Patching),
       Field("LuaVersion", &CacheInfo::LuaVersion), Field("ExpireAt", &CacheInfo::ExpireAt),
       Field("UID", &CacheInfo::UID)});
}

RemoteAssetResolver::RemoteAssetResolver(TrelmABSystem& system, Component& host, EventDispatcher& events)
    : system_(system), host_(host), events_(events) {
  events_.InternalHotfixDownloadFinishedNotice = [this](const ResourceInfo& resource) { OnDownloadFinished(resource); };
  system_.DownloadStatus = DownloadStatusType::None;
  std::optional<CacheInfo> cookie = ReadCookie();
  hasCookie_ = cookie.has_value();
  if (cookie) cachedInfo_ = *cookie;
  if (ShouldPurgeCache() || cachedInfo_.BundleVersionCode < Device::versionCode) InitFreshInstall();
  ResumeDownload();
}

// Another version of the game may need other bundles.
bool RemoteAssetResolver::ShouldPurgeCache() const {
  // BuiltinVersion rises with patches, so a cookie at 30 outlives a game that ships 25, while one
  // at 20 is purged.
  return !hasCookie_ || cachedInfo_.AppVersion != Device::version ||
         cachedInfo_.BuiltinVersion < The<AssetBundleManager>().InternalAssets().BuildVersion();
}

void RemoteAssetResolver::InitFreshInstall() {
  AssetBundleManager& manager = The<AssetBundleManager>();
  // A higher version code alone also leads here: the files then stay, and only the pending list
  // and the cookie start over.
  if (ShouldPurgeCache()) {
    DeleteAll(AssetRootPath());
    // Read again after the deletion, so that the list in memory doesn't name files that are gone.
    manager.HotfixAssets().LoadBundleList();
    manager.UnloadAllBundles();
  }
  ForgetPending();
  cachedInfo_ = {.AppVersion = Device::version,
                 .BuiltinVersion = manager.InternalAssets().BuildVersion(),
                 .BundleVersionCode = Device::versionCode};
  SaveCacheInfo();
}

// The last run may have been stopped anywhere: before the last file, before the mark that all are there, before they
// were moved to their place.
void RemoteAssetResolver::ResumeDownload() {
  std::optional<ResourceInfo> pending = ReadPending();
  // The marker is written before the pending list goes: a stop in between leaves both, and the
  // next start repeats this. If the marker can't be written, the list stays.
  if (pending && IsDownloaded(*pending) && WriteResourceFile(CompletionMarker(*pending), *pending)) ForgetPending();
  PatchAllBundles();

  // Read anew, for patching may have dropped the list or, with damaged files, have written one.
  pending = ReadPending();
  if (pending) {
    auto fire = [this](EventDispatcher::Notice notice, DownloadDescription description) {
      if (downloader_ && downloader_->IsHopeless()) DeleteAll(PendingFile());  // the next start asks for a better list
      events_.Fire(system_, notice, std::move(description));
    };
    downloader_ = host_.node->Add<FileDownloader>(*pending, 1, fire);  // begins in the first frame
  }
}

void RemoteAssetResolver::PatchAllBundles() {
  // The oldest comes first, so files of a newer version replace those of the same name.
  for (const ResourceInfo& resource : GetDownloadedResources()) FinishPatch(resource, Patch(resource));
}

void RemoteAssetResolver::FinishPatch(const ResourceInfo& resource, PatchResult result) {
  if (result == PatchResult::Success) {
    std::optional<ResourceInfo> pending = ReadPending();
    // A pending list that isn't newer is out of date: after patching 12, one for 11 or 12 goes and
    // one for 13 stays.
    if (pending && pending->buildVersion <= resource.buildVersion) ForgetPending();
    UpdateCacheInfo(resource.buildVersion, 0);
    DeleteUnfinishedDownloads(ReadPending());
  } else if (result == PatchResult::MissingBundles) {
    // With 0 here the next request names only BuiltinVersion, so an offer of this same version
    // counts as new again.
    cachedInfo_.PatchVersion = 0;
    SaveCacheInfo();
    KeepForNextStart(resource);  // what is sound isn't fetched again
  } else if (result == PatchResult::InCompleteResouceInfo) {
    DeleteAll(DownloadFolder(resource.buildVersion));
  }
}

void RemoteAssetResolver::OnDownloadFinished(const ResourceInfo& resource) {
  ForgetPending();
  UpdateCacheInfo(0, resource.buildVersion);
  AssetBundleManager& manager = The<AssetBundleManager>();
  // With no hotfix list or nothing loaded there is no need to spare bundles in use, so everything
  // that waits is patched.
  if (manager.HotfixAssets().IsEmpty() || manager.LoadedBundleCount() == 0) return PatchAllBundles();
  PatchResult result = PatchOnFly(resource);
  // After a partial move the marker lists the rest, and PatchAllBundles at the next start takes
  // care of it.
  if (result == PatchResult::Success) FinishPatch(resource, result);
}

// Versions only rise here, and 0 leaves one as it is: from 10 and 14, the call (14, 0) makes 14
// and 14. Nothing is written when neither would rise.
void RemoteAssetResolver::UpdateCacheInfo(int32_t builtinVersion, int32_t patchVersion) {
  if (cachedInfo_.BuiltinVersion >= builtinVersion && cachedInfo_.PatchVersion >= patchVersion) return;
  cachedInfo_.BuiltinVersion = std::max(cachedInfo_.BuiltinVersion, builtinVersion);
  cachedInfo_.PatchVersion = std::max(cachedInfo_.PatchVersion, patchVersion);
  SaveCacheInfo();
}

void RemoteAssetResolver::SaveCacheInfo() {
  std::error_code error;
  std::filesystem::create_directories(BundleDataFolder(), error);
  if (!error) error = WriteWhole(CookieFile(), WriteJson(ValueOf(cachedInfo_)));
  if (error) LogError("can't write " + CookieFile().string() + ": " + error.message());
}

void RemoteAssetResolver::FetchResourceListFromServer(int32_t group, std::optional<std::string> bundle,
                                                      std::function<void(bool)> callback) {
  auto tellNo = [callback] {
    if (callback) callback(false);
  };
  // Forgetting also clears `downloader_`, so a hopeless list makes way for a new request below.
  if (downloader_ && downloader_->IsHopeless() && !downloader_->Downloading()) ForgetPending();
  if (downloader_) {
    downloader_->ContinueDownloading();
    return tellNo();
  }
  if (system_.ResourceServer.empty()) return tellNo();
  CheckAssetRequest request{std::max(cachedInfo_.BuiltinVersion, cachedInfo_.PatchVersion), group, bundle,
                            AssetClientData::Create(system_.AppLanguage)};
  auto answered = [this, tellNo, known = request.buildVersion](std::optional<CheckAssetResponse> response) {
    if (response && response->code != CheckAssetResponse::success) {
      return LogWarning("the asset server refuses: " + std::to_string(response->code));
    }
    if (response) system_.DownloadStatus = DownloadStatusType::NoNeed;
    if (response && response->data && response->data->buildVersion > known) {
      KeepForNextStart(*response->data);
    } else if (response) {
      DeleteUnfinishedDownloads({});  // nobody offers the rest any more
    }
    tellNo();
  };
  AskAssetServer(host_, system_.ResourceServer + "/v1/ab/check", request, answered);
}

// Downloads begin when the game starts, not while somebody plays.
void RemoteAssetResolver::KeepForNextStart(ResourceInfo resource) {
  DropUnsafeBundles(resource.bundleList);
  if (resource.IsEmpty() || !WriteResourceFile(PendingFile(), resource)) return;
  // Without its marker the folder counts as unfinished, so the next start checks and fetches
  // instead of patching it again. A failed write above keeps the marker.
  DeleteAll(CompletionMarker(resource));
}

void RemoteAssetResolver::ForgetPending() {
  if (downloader_) host_.node->world.Destroy(*downloader_);
  downloader_ = nullptr;
  DeleteAll(PendingFile());
}

}  // namespace tumbro
