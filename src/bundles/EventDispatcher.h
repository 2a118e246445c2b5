// Tells of downloads, one notice a frame: a run's start goes before the bundles' starts, those before their ends, those
// before failures, and the end of the whole list comes last.
#pragma once
#include <array>
#include <deque>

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

  void Fire(Notice kind, DownloadDescription description) { waiting_[kind].push_back(std::move(description)); }
  void OnMainUpdate(TrelmABSystem&);

  // Hears of a complete list before everybody else.
  std::function<void(const ResourceInfo&)> InternalHotfixDownloadFinishedNotice;

 private:
  void Tell(TrelmABSystem&, Notice, const DownloadDescription&);

  std::array<std::deque<DownloadDescription>, HotfixDownloadFinished + 1> waiting_;
};

}  // namespace tumbro
