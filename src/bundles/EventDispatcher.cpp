/*
 * Keeps a queue for each kind of notice and passes one notice on in each call of OnMainUpdate.
 * Fire only fills the queues, so listeners aren't called from inside the code that reports.
 * Telling the start or the end of a list also sets the system's DownloadStatus, which therefore
 * follows the telling and not the download itself.
 */
#include "bundles/EventDispatcher.h"

#include <algorithm>

namespace tumbro {

void EventDispatcher::Fire(TrelmABSystem& system, Notice notice, DownloadDescription description) {
  if (!system.IsInited()) return;
  bool heard = notice == BundleDownloadedStart    ? system.OnBundleDownloadedStart.IsHeard()
               : notice == BundleDownloadedFinish ? system.OnBundleDownloadedFinish.IsHeard()
               : notice == BundleDownloadedFail   ? system.OnBundleDownloadedFail.IsHeard()
                                                  : true;
  if (heard) waiting_[notice].push_back(std::move(description));
}

// A second listener for the same version replaces the first, and an empty one is ignored.
void EventDispatcher::AddHotfixDownloadedListener(int32_t version, std::function<void(bool)> listener) {
  if (listener) hotfixDownloadFinishCallback_[version] = std::move(listener);
}

void EventDispatcher::OnMainUpdate(TrelmABSystem& system) {
  // The queues stand in the order of the enum, so the first that isn't empty decides. With one
  // failure and two finished bundles waiting, two frames tell the ends and the third the failure.
  auto next = std::find_if(waiting_.begin(), waiting_.end(), [](auto& queue) { return !queue.empty(); });
  if (next == waiting_.end()) return;
  // Taken out before it's told, so a listener that fires a new notice finds the queue in order and
  // this one isn't told twice.
  DownloadDescription description = std::move(next->front());
  next->pop_front();
  Tell(system, Notice(next - waiting_.begin()), description);
}

void EventDispatcher::Tell(TrelmABSystem& system, Notice notice, const DownloadDescription& description) {
  switch (notice) {
    case HotfixDownloadStarted:
      system.DownloadStatus = DownloadStatusType::Downloading;
      return system.OnHotfixDownloadStarted.Raise(description.ResourceInfo);
    case BundleDownloadedStart:
      return system.OnBundleDownloadedStart.Raise(description);
    case BundleDownloadedFinish:
      return system.OnBundleDownloadedFinish.Raise(description);
    case BundleDownloadedFail:
      return system.OnBundleDownloadedFail.Raise(description);
    case HotfixDownloadFinished:
      if (InternalHotfixDownloadFinishedNotice) InternalHotfixDownloadFinishedNotice(description.ResourceInfo);
      // Extracting removes the listener before it's called: it hears once, and may register a new
      // one for the same version while it runs.
      if (auto listener = hotfixDownloadFinishCallback_.extract(description.ResourceInfo.buildVersion)) {
        listener.mapped()(true);
      }
      // Set after the two listeners above, which still see the former status, and before the
      // public event, whose listeners see Finish.
      system.DownloadStatus = DownloadStatusType::Finish;
      return system.OnHotfixDownloadFinished.Raise(description.ResourceInfo);
  }
}

}  // namespace tumbro
