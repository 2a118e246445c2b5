/*
 * Joins the parts of the bundle system: Init builds a node whose component drives events and
 * bundle loading in each frame, and a resolver that has this component as its host. The calls
 * after it go to the resolver, its downloader or the events, so Init must come first. The
 * downloader may be null and may change, which is why it is asked for anew each time.
 */
#include "bundles/TrelmABSystem.h"

#include "bundles/Bundles.h"
#include "bundles/EventDispatcher.h"
#include "bundles/FileDownloader.h"
#include "bundles/RemoteAssetResolver.h"
#include "bundles/ResourceFile.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"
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
// Defined here, where RemoteAssetResolver is a complete type, as the unique_ptr needs to delete
// it.
TrelmABSystem::~TrelmABSystem() = default;

void TrelmABSystem::Init(const std::string& serverPath, const std::string& appLanguage) {
  World& world = The<World>();
  // A second Init starts over; the old node takes along the downloader that was added to it.
  if (frames_) world.DestroyNow(*frames_->node);
  frames_ = world.Kept().Add("TrelmABSystem").Add<BundleFrames>();
  // This constructor already patches and may add a downloader to the node, so the component and
  // its events must exist before it.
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
  // Patch moves files whether they are loaded or not, unlike PatchOnFly, so all are unloaded
  // first.
  The<AssetBundleManager>().UnloadAllBundles();
  remoteAssetResolver_->PatchAllBundles();
}

void TrelmABSystem::PauseDownloading() {
  if (Downloader()) Downloader()->Pause();
}

void TrelmABSystem::ResumeDownloading() {
  if (Downloader()) Downloader()->ContinueDownloading();
}

int32_t TrelmABSystem::BuiltinVersion() const {
  return remoteAssetResolver_->BuiltinVersion();
}

bool TrelmABSystem::IsDownloading() const {
  return Downloader() && Downloader()->Downloading();
}

UpdateStatus TrelmABSystem::UpdateStatus() const {
  // Without a downloader the defaults stay: version 0 and progress 100.
  tumbro::UpdateStatus status{.DownloadStatus = DownloadStatus, .BuiltInVersion = BuiltinVersion()};
  if (const FileDownloader* downloader = Downloader()) {
    status.HotfixType = HotfixUpdateType(downloader->DownloadResource().type);
    status.DownloadingVersion = downloader->DownloadResource().buildVersion;
    status.DownloadProgress = downloader->GetProgress();
  }
  return status;
}

FileDownloader* TrelmABSystem::Downloader() const {
  return remoteAssetResolver_->Downloader();
}

void TrelmABSystem::AddHotfixDownloadedListener(int32_t version, std::function<void(bool)> listener) {
  frames_->events.AddHotfixDownloadedListener(version, std::move(listener));
}

}  // namespace tumbro
