// Fetches the bundles of one list, the last one first, and keeps those that are what the list says. Other threads check
// and write them. What fails is tried again by the next run, or when the network is back; what is there isn't fetched
// twice.
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "bundles/BundleRecords.h"
#include "bundles/EventDispatcher.h"
#include "platform/base/LimitedConcurrencyLevelTaskScheduler.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct HttpAnswer;

class FileDownloader : public Component {
 public:
  using Fire = std::function<void(EventDispatcher::Notice, DownloadDescription)>;
  FileDownloader(ResourceInfo, int threads, Fire);

  int MaxTasks;  // so many files at once

  void ContinueDownloading();  // nothing new while a run is under way
  void Pause();                // after the present files

  const ResourceInfo& DownloadResource() const { return resources_; }
  bool Downloading() const { return wanted_; }
  int32_t GetProgress() const;                // 0 to 100
  std::vector<std::string> UnderWay() const;  // the bundles that are on their way
  // The files aren't what the list says, or the server refuses them: only a newer list helps.
  bool IsHopeless() const { return hopeless_; }

  void Started() override;
  void Update() override;

 private:
  enum class Stored { Yes, Damaged, Failed };

  void StartTasks();
  void Fetch(size_t bundle);
  void Take(size_t bundle, const HttpAnswer&, std::shared_ptr<const std::string> bytes);
  void Finish(size_t bundle, Stored);
  void Fail(size_t bundle, const std::string& why);
  void Tell(EventDispatcher::Notice, const BundleFileInfo& = {}, std::string error = {});
  static Stored Store(const std::string& bytes, const BundleFileInfo&, const std::filesystem::path& folder);

  ResourceInfo resources_;
  Fire fire_;
  std::vector<char> done_;
  size_t next_ = 0;     // all bundles from here on have had their turn
  bool wanted_ = true;  // from the first frame on
  bool running_ = false;
  bool paused_ = false;
  bool hopeless_ = false;
  Promised<std::vector<char>> looking_;       // for what earlier runs have left
  std::map<size_t, Promised<Stored>> tasks_;  // by bundle; empty while it is fetched
};

}  // namespace tumbro
