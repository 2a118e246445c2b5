// Tells of downloads, one notice a frame: a run's start goes before the bundles' starts, those before their ends, those
// before failures, and the end of the whole list comes last. What nobody listens for isn't told.
#pragma once
#include <array>
#include <deque>
#include <functional>
#include <map>

#include "bundles/TrelmABSystem.h"

namespace tumbro {

class EventDispatcher {
 public:
  enum Notice {
    HotfixDownloadStarted,
    BundleDownloadedStart,
    BundleDownloadedFinish,
    BundleDownloadedFail,
    HotfixDownloadFinished
  };

  void Fire(TrelmABSystem&, Notice, DownloadDescription);
  void OnMainUpdate(TrelmABSystem&);

  // Hears once, and true, when the bundles of that version are there. There is one for each version.
  void AddHotfixDownloadedListener(int32_t version, std::function<void(bool)>);

  // Hears of a complete list before everybody else.
  std::function<void(const ResourceInfo&)> InternalHotfixDownloadFinishedNotice;

 private:
  void Tell(TrelmABSystem&, Notice, const DownloadDescription&);

  std::map<int32_t, std::function<void(bool)>> hotfixDownloadFinishCallback_;
  std::array<std::deque<DownloadDescription>, HotfixDownloadFinished + 1> waiting_;
};

}  // namespace tumbro
