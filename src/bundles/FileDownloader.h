// Fetches the bundles of one list, one after the other, and keeps those that are what the list says. Another thread
// checks and writes them. What fails is tried again by the next run; what is there isn't fetched twice.
#pragma once
#include <functional>
#include <future>
#include <vector>

#include "bundles/BundleRecords.h"
#include "bundles/EventDispatcher.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct HttpAnswer;

class FileDownloader : public Component {
 public:
  FileDownloader(ResourceInfo resources, std::function<void(EventDispatcher::Notice, DownloadDescription)> fire);

  void ContinueDownloading();        // nothing new while a run is under way
  void Pause() { wanted_ = false; }  // after the present file

  bool Downloading() const { return wanted_; }
  // The files aren't what the list says, or gone from the server: only a newer list helps.
  bool IsHopeless() const { return hopeless_; }

  void Update() override;

 private:
  enum class Stored { Yes, Damaged, Failed };

  bool IsComplete() const;
  void Next();
  void Fetched(const HttpAnswer&);
  void Fail(const std::string& why);
  void Complete();
  void Fire(EventDispatcher::Notice, std::string error = {});
  static Stored Store(std::string bytes, BundleFileInfo, std::filesystem::path folder);

  ResourceInfo resources_;
  std::function<void(EventDispatcher::Notice, DownloadDescription)> fire_;
  std::vector<char> done_;
  size_t next_ = 0;  // all bundles from here on have had their turn
  bool wanted_ = false;
  bool running_ = false;
  bool hopeless_ = false;
  std::future<Stored> storing_;
};

}  // namespace tumbro
