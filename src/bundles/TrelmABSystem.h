// The face of the bundle system: whoever plays with bundles starts it, then loads through `AssetBundleManager`.
//
//   The<TrelmABSystem>().Init(The<DeploymentSettings>().AssetServerUrl, "cn");
//   The<TrelmABSystem>().FetchGroup(BundleGroup::TumbroPuzzleActivity);
//
// What the asset server has new is downloaded at the next start; what isn't in use then is in its place at once.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>

#include "bundles/BundleRecords.h"
#include "platform/base/Event.h"

namespace tumbro {

class BundleFrames;
class FileDownloader;
class RemoteAssetResolver;

struct DownloadDescription {
  tumbro::ResourceInfo ResourceInfo;
  tumbro::BundleFileInfo BundleFileInfo;
  std::string ErrorMsg;
};

enum class DownloadStatusType : int32_t { None, NoNeed, Downloading, Fail, Finish };
inline auto Names(DownloadStatusType*) {
  return std::array{"None", "NoNeed", "Downloading", "Fail", "Finish"};
}
enum class HotfixUpdateType : int32_t { None, Soft, SoftWithPrompt };

// How things stand at the moment.
struct UpdateStatus {
  HotfixUpdateType HotfixType = HotfixUpdateType::None;
  DownloadStatusType DownloadStatus = DownloadStatusType::None;
  int32_t BuiltInVersion = 0;
  int32_t DownloadingVersion = 0;  // 0: nothing is being downloaded
  int32_t DownloadProgress = 100;
};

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

  int32_t BuiltinVersion() const;  // that the player's bundles are based on
  int32_t DownloadingVersion() const { return UpdateStatus().DownloadingVersion; }
  HotfixUpdateType HotfixType() const { return UpdateStatus().HotfixType; }
  bool IsDownloading() const;
  tumbro::UpdateStatus UpdateStatus() const;
  FileDownloader* Downloader() const;  // null: there is nothing to download
  void AddHotfixDownloadedListener(int32_t version, std::function<void(bool)>);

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
