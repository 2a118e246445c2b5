// Keeps the player's bundles up to date: what a start finds of downloads, done or half done, and what the asset server
// has new.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "bundles/BundleRecords.h"
#include "bundles/PatchSystem.h"
#include "platform/base/Ref.h"

namespace tumbro {

class Component;
class EventDispatcher;
class FileDownloader;
class TrelmABSystem;

// Whose bundles the player's folder has.
struct CacheInfo {
  std::optional<std::string> AppVersion;
  int32_t HotfixVersion = 0;  // always
  int32_t BuiltinVersion = 0;
  int32_t BundleVersionCode = 0;
  int32_t PatchVersion = 0;  // the latest one downloaded
  bool Patching = false;
  std::optional<std::string> LuaVersion;  // nobody sets these three
  int64_t ExpireAt = 0;
  std::optional<std::string> UID;

  static Type Describe();
};

class RemoteAssetResolver {
 public:
  RemoteAssetResolver(TrelmABSystem&, Component& host, EventDispatcher&);

  // The callback hears false: this run of the game goes on with what it has. A refusal calls nobody.
  void FetchResourceListFromServer(int32_t group, std::optional<std::string> bundle,
                                   std::function<void(bool)> callback);

  void PatchAllBundles();
  int32_t BuiltinVersion() const { return cachedInfo_.BuiltinVersion; }
  FileDownloader* Downloader() const { return downloader_.Get(); }

 private:
  bool ShouldPurgeCache() const;
  void InitFreshInstall();
  void OnDownloadFinished(const ResourceInfo&);
  void UpdateCacheInfo(int32_t builtinVersion, int32_t patchVersion);
  void SaveCacheInfo();
  void FinishPatch(const ResourceInfo&, PatchResult);
  void ResumeDownload();
  void KeepForNextStart(ResourceInfo);
  void ForgetPending();

  TrelmABSystem& system_;
  Component& host_;
  EventDispatcher& events_;
  CacheInfo cachedInfo_;
  bool hasCookie_ = false;
  Ref<FileDownloader> downloader_;
};

}  // namespace tumbro
