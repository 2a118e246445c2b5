#include "bundles/FileDownloader.h"

#include <algorithm>

#include "bundles/BundleFile.h"
#include "bundles/BundleFolders.h"
#include "bundles/ResourceFile.h"
#include "platform/base/Log.h"
#include "platform/network/Http.h"

namespace tumbro {

FileDownloader::FileDownloader(ResourceInfo resources,
                               std::function<void(EventDispatcher::Notice, DownloadDescription)> fire)
    : resources_(std::move(resources)), fire_(std::move(fire)) {
  for (const BundleFileInfo& bundle : resources_.bundleList) {
    done_.push_back(HasMD5(DownloadFolder(resources_.buildVersion) / bundle.name, bundle.md5));
  }
}

void FileDownloader::ContinueDownloading() {
  wanted_ = true;
  if (running_) return;
  running_ = true;
  hopeless_ = false;
  next_ = done_.size();
  Fire(EventDispatcher::HotfixDownloadStarted);
  Next();
}

bool FileDownloader::IsComplete() const {
  return std::find(done_.begin(), done_.end(), false) == done_.end();
}

void FileDownloader::Next() {
  while (next_ > 0 && done_[next_ - 1]) --next_;
  if (IsComplete()) return Complete();
  if (next_ == 0 || !wanted_) {
    running_ = wanted_ = false;
    return;
  }
  --next_;
  Fire(EventDispatcher::BundleDownloadedStart);
  const std::string& url = resources_.bundleList[next_].url;
  if (!IsSafeAddress(url)) {
    hopeless_ = true;
    return After(0, [this, url] { Fail("the address must begin with https: " + url); });
  }
  constexpr double patience = 600;
  constexpr size_t largest = 64 << 20;
  The<Http>().Send(*this, {.url = url, .seconds = patience, .mostBytes = largest},
                   [this](const HttpAnswer& answer) { Fetched(answer); });
}

void FileDownloader::Fetched(const HttpAnswer& answer) {
  if (!answer.error.empty()) {
    constexpr int notFound = 404, gone = 410;
    hopeless_ = hopeless_ || answer.status == notFound || answer.status == gone;
    return Fail(answer.error);
  }
  storing_ = std::async(std::launch::async, Store, answer.body, resources_.bundleList[next_],
                        DownloadFolder(resources_.buildVersion));
}

FileDownloader::Stored FileDownloader::Store(std::string bytes, BundleFileInfo bundle, std::filesystem::path folder) {
  if (MakeMD5(bytes) != bundle.md5) return Stored::Damaged;
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (!error) error = WriteWhole(folder / bundle.name, bytes);
  if (error) LogError("can't write " + (folder / bundle.name).string() + ": " + error.message());
  return error ? Stored::Failed : Stored::Yes;
}

void FileDownloader::Update() {
  if (!storing_.valid() || storing_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  Stored stored = storing_.get();
  if (stored == Stored::Damaged) {
    hopeless_ = true;
    return Fail("it isn't the file that the list means");
  }
  if (stored == Stored::Failed) return Fail("the disk refuses");
  done_[next_] = true;
  Fire(EventDispatcher::BundleDownloadedFinish);
  Next();
}

void FileDownloader::Fail(const std::string& why) {
  LogWarning("the bundle " + resources_.bundleList[next_].name + " doesn't arrive: " + why);
  Fire(EventDispatcher::BundleDownloadedFail, why);
  Next();
}

void FileDownloader::Complete() {
  running_ = wanted_ = false;
  if (WriteResourceFile(CompletionMarker(resources_), resources_)) Fire(EventDispatcher::HotfixDownloadFinished);
}

void FileDownloader::Fire(EventDispatcher::Notice notice, std::string error) {
  DownloadDescription description{.ResourceInfo = resources_, .ErrorMsg = std::move(error)};
  if (next_ < done_.size()) description.BundleFileInfo = resources_.bundleList[next_];
  fire_(notice, std::move(description));
}

}  // namespace tumbro
