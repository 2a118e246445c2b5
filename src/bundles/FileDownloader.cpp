/*
 * Downloads the bundles of one list, several at a time, and reports through `fire_`. A run first
 * lets a worker find what is there already, then StartTasks fills the free slots; each bundle goes
 * through Fetch, Take and Store and ends in Finish or Fail, and both call StartTasks again. The
 * run is over when no slot is in use, and only a list with every bundle done gets its marker and
 * the final notice. Workers get copies, so the members are used on the caller's side alone.
 */
#include "bundles/FileDownloader.h"

#include <algorithm>

#include "bundles/BundleFile.h"
#include "bundles/BundleFolders.h"
#include "bundles/ResourceFile.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Workers.h"
#include "platform/network/Http.h"
#include "platform/network/NetworkListener.h"

namespace tumbro {

FileDownloader::FileDownloader(ResourceInfo resources, int threads, Fire fire)
    : MaxTasks(threads),
      resources_(std::move(resources)),
      fire_(std::move(fire)),
      done_(resources_.bundleList.size(), false) {}

void FileDownloader::Started() {
  if (wanted_) ContinueDownloading();
  The<NetworkListener>().accessChanged.Add(*this, [this](bool online) {
    // Coming back online starts a new run, but not against a pause, nor after a failure that
    // another try wouldn't mend.
    if (online && !paused_ && !hopeless_) ContinueDownloading();
  });
}

void FileDownloader::ContinueDownloading() {
  wanted_ = true;
  paused_ = false;
  // A run that was paused but still has downloads under way just goes on: `wanted_` is set again,
  // and the next download to end starts more.
  if (running_) return;
  running_ = true;
  hopeless_ = false;
  // Counts down from the end of the list. A new run passes all bundles again, so those that failed
  // before get another try, and those found on disk are skipped.
  next_ = done_.size();
  Tell(EventDispatcher::HotfixDownloadStarted);
  looking_ = {The<Workers>(),
              [resources = resources_, cache = DownloadFolder()] { return FindDownloaded(resources, cache); }};
}

// Stops nothing that is under way; it only keeps StartTasks from beginning more.
void FileDownloader::Pause() {
  wanted_ = false;
  paused_ = true;
}

int32_t FileDownloader::GetProgress() const {
  auto done = std::count(done_.begin(), done_.end(), true);
  // Rounded down: 2 of 3 bundles give 66, so 100 appears only when all are done. An empty list
  // counts as done, which also avoids a division by zero.
  return done_.empty() ? 100 : int32_t(done * 100 / std::ptrdiff_t(done_.size()));
}

std::vector<std::string> FileDownloader::UnderWay() const {
  std::vector<std::string> names;
  for (const auto& [bundle, storing] : tasks_) names.push_back(resources_.bundleList[bundle].name);
  return names;
}

void FileDownloader::StartTasks() {
  // With five bundles and two slots, 4 and 3 are fetched first. At least one slot is used, as with
  // none the run would end without trying.
  while (wanted_ && next_ > 0 && int(tasks_.size()) < std::max(MaxTasks, 1)) {
    --next_;
    if (!done_[next_]) Fetch(next_);
  }
  if (!tasks_.empty()) return;
  running_ = wanted_ = false;
  bool complete = std::find(done_.begin(), done_.end(), false) == done_.end();
  // The marker is written before the notice. If it can't be written, the end of the list isn't
  // told.
  if (complete && WriteResourceFile(CompletionMarker(resources_), resources_)) {
    Tell(EventDispatcher::HotfixDownloadFinished);
  }
}

void FileDownloader::Fetch(size_t bundle) {
  constexpr double patience = 600;
  constexpr size_t largest = 64 << 20;
  // Takes up the slot during the request; the job to wait for is put in by Take.
  tasks_[bundle];
  Tell(EventDispatcher::BundleDownloadedStart, resources_.bundleList[bundle]);
  const std::string& url = resources_.bundleList[bundle].url;
  if (!MayLead(The<DeploymentSettings>().AssetServerUrl, url)) {
    hopeless_ = true;
    // Put off, because Fail calls StartTasks, and that is where this call comes from.
    return After(0, [this, bundle, url] { Fail(bundle, "the game doesn't go to such an address: " + url); });
  }
  // Shared by the request and the job that stores it, so up to 64 MiB are swapped along and not
  // copied.
  auto bytes = std::make_shared<std::string>();
  HttpRequest request{
      .url = url, .seconds = patience, .mostBytes = largest, .redirections = 5, .read = [bytes](HttpAnswer& answer) {
        bytes->swap(answer.body);
      }};
  The<Http>().Send(*this, std::move(request),
                   [this, bundle, bytes](const HttpAnswer& answer) { Take(bundle, answer, bytes); });
}

void FileDownloader::Take(size_t bundle, const HttpAnswer& answer, std::shared_ptr<const std::string> bytes) {
  constexpr int timeout = 408, tooMany = 429;  // these may pass
  // A 404 would come again, so the return of the network doesn't start a new run. A 408, a 429 or
  // a 503 leaves that open.
  hopeless_ |= answer.status / 100 == 4 && answer.status != timeout && answer.status != tooMany;
  if (!answer.error.empty()) return Fail(bundle, answer.error);
  if (!answer.IsTaken()) return Fail(bundle, "it's elsewhere, where the game doesn't follow");
  tasks_[bundle] = {The<Workers>(),
                    [bytes, info = resources_.bundleList[bundle], folder = DownloadFolder(resources_.buildVersion)] {
                      return Store(*bytes, info, folder);
                    }};
}

FileDownloader::Stored FileDownloader::Store(const std::string& bytes, const BundleFileInfo& bundle,
                                             const std::filesystem::path& folder) {
  // Checked before anything is written, so a wrong file never gets to the folder.
  if (MakeMD5(bytes) != bundle.md5) return Stored::Damaged;
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (!error) error = WriteWhole(folder / bundle.name, bytes);
  if (error) LogError("can't write " + (folder / bundle.name).string() + ": " + error.message());
  return error ? Stored::Failed : Stored::Yes;
}

void FileDownloader::Update() {
  if (looking_.IsReady()) {
    done_ = looking_.Take();
    StartTasks();
  }
  // Gathered first, because Finish erases from `tasks_` and may add to it, which this loop must
  // not meet half way.
  std::vector<size_t> stored;
  for (const auto& [bundle, storing] : tasks_) {
    if (storing.IsReady()) stored.push_back(bundle);
  }
  for (size_t bundle : stored) Finish(bundle, tasks_[bundle].Take());
}

void FileDownloader::Finish(size_t bundle, Stored stored) {
  if (stored == Stored::Damaged) {
    hopeless_ = true;
    return Fail(bundle, "it isn't the file that the list means");
  }
  if (stored == Stored::Failed) return Fail(bundle, "the disk refuses");
  done_[bundle] = true;
  // The slot has to be free before StartTasks, which counts the slots in use and ends the run when
  // there are none.
  tasks_.erase(bundle);
  Tell(EventDispatcher::BundleDownloadedFinish, resources_.bundleList[bundle]);
  StartTasks();
}

void FileDownloader::Fail(size_t bundle, const std::string& why) {
  LogWarning("the bundle " + resources_.bundleList[bundle].name + " doesn't arrive: " + why);
  // `done_` stays false, so this run can't be complete. The other bundles are still fetched.
  tasks_.erase(bundle);
  Tell(EventDispatcher::BundleDownloadedFail, resources_.bundleList[bundle], why);
  StartTasks();
}

void FileDownloader::Tell(EventDispatcher::Notice notice, const BundleFileInfo& bundle, std::string error) {
  fire_(notice, {resources_, bundle, std::move(error)});
}

}  // namespace tumbro
