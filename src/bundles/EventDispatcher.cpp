#include "bundles/EventDispatcher.h"

#include <algorithm>

namespace tumbro {

void EventDispatcher::OnMainUpdate(TrelmABSystem& system) {
  auto next = std::find_if(waiting_.begin(), waiting_.end(), [](auto& queue) { return !queue.empty(); });
  if (next == waiting_.end()) return;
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
      system.DownloadStatus = DownloadStatusType::Finish;
      return system.OnHotfixDownloadFinished.Raise(description.ResourceInfo);
  }
}

}  // namespace tumbro
