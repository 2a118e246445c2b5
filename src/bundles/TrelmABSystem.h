// The face of the bundle system: whoever plays with bundles starts it, then loads through `AssetBundleManager`.
//
//   The<TrelmABSystem>().Init(The<DeploymentSettings>().AssetServerUrl, "cn");
//   The<TrelmABSystem>().FetchGroup(BundleGroup::TumbroPuzzleActivity);
//
// What the asset server has new is downloaded at the next start, and in its place at the one after that.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "bundles/BundleRecords.h"
#include "platform/scene/Event.h"

namespace tumbro {

class BundleFrames;
class RemoteAssetResolver;

struct DownloadDescription {
  tumbro::ResourceInfo ResourceInfo;
  tumbro::BundleFileInfo BundleFileInfo;
  std::string ErrorMsg;
};

enum class DownloadStatusType : int32_t { None, NoNeed, Downloading, Fail, Finish };

class TrelmABSystem {
 public:
  TrelmABSystem();
  ~TrelmABSystem();

  // Puts what was downloaded into its place, and goes on with unfinished downloads.
  void Init(const std::string& serverPath, const std::string& appLanguage);
  bool IsInited() const { return isInited_; }

  // Asks the server for newer bundles.
  void FetchGroup(BundleGroup);
  void FetchBundle(const std::string& bundle, std::function<void(bool)> callback);

  void PatchDownloadedAssets();  // at once; unloads all bundles when there are any
  void PauseDownloading();       // after the present file
  void ResumeDownloading();

  Event<const ResourceInfo&> OnHotfixDownloadStarted, OnHotfixDownloadFinished;
  Event<const DownloadDescription&> OnBundleDownloadedStart, OnBundleDownloadedFinish, OnBundleDownloadedFail;

  std::string ResourceServer;
  std::string AppLanguage;
  DownloadStatusType DownloadStatus = DownloadStatusType::None;

 private:
  bool isInited_ = false;
  Ref<BundleFrames> frames_;
  std::unique_ptr<RemoteAssetResolver> remoteAssetResolver_;
};

}  // namespace tumbro
