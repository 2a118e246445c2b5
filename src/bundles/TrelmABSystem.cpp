#include "bundles/TrelmABSystem.h"

#include "bundles/Bundles.h"
#include "bundles/EventDispatcher.h"
#include "bundles/FileDownloader.h"
#include "bundles/RemoteAssetResolver.h"
#include "bundles/ResourceFile.h"
#include "platform/scene/Component.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

// The system's part in every frame, and the one who asks the servers.
class BundleFrames : public Component {
 public:
  EventDispatcher events;

  void Update() override {
    events.OnMainUpdate(The<TrelmABSystem>());
    The<AssetBundleManager>().Update();
  }
};

TrelmABSystem::TrelmABSystem() = default;
TrelmABSystem::~TrelmABSystem() = default;

void TrelmABSystem::Init(const std::string& serverPath, const std::string& appLanguage) {
  World& world = The<World>();
  if (frames_) world.DestroyNow(*frames_->node);
  frames_ = world.Kept().Add("TrelmABSystem").Add<BundleFrames>();
  remoteAssetResolver_ = std::make_unique<RemoteAssetResolver>(*this, *frames_, frames_->events);
  ResourceServer = serverPath;
  AppLanguage = appLanguage;
  isInited_ = true;
}

void TrelmABSystem::FetchGroup(BundleGroup group) {
  remoteAssetResolver_->FetchResourceListFromServer(int32_t(group), {}, {});
}

void TrelmABSystem::FetchBundle(const std::string& bundle, std::function<void(bool)> callback) {
  remoteAssetResolver_->FetchResourceListFromServer(0, bundle, std::move(callback));
}

void TrelmABSystem::PatchDownloadedAssets() {
  if (GetDownloadedResources().empty()) return;
  The<AssetBundleManager>().UnloadAllBundles();
  remoteAssetResolver_->PatchAllBundles();
}

void TrelmABSystem::PauseDownloading() {
  if (FileDownloader* downloader = remoteAssetResolver_->Downloader()) downloader->Pause();
}

void TrelmABSystem::ResumeDownloading() {
  if (FileDownloader* downloader = remoteAssetResolver_->Downloader()) downloader->ContinueDownloading();
}

}  // namespace tumbro
