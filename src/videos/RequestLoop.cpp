/*
 * A state machine for one slot, moved by the driver's news and by regular calls of checkRequest. A
 * failed request is repeated after a wait that grows; a state that lasts too long is reported and
 * starts a fresh request. Nothing happens before the first Request.
 */
#include "videos/RequestLoop.h"

#include <algorithm>
#include <limits>

#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "videos/AdsConfigData.h"

namespace tumbro {
namespace {

constexpr double MAX_REQUEST_INTERVAL = 600, MAX_LOADED_INTERVAL = 600, MAX_SHOW_INTERVAL = 300;

double Now() {
  return The<World>().clock.realTime;
}

int64_t Patience(const AdsItemConfigData& slot, int32_t retryCount) {
  if (!slot.progressive_interval) return slot.request_interval_min;
  // With a minimum of 10 and a maximum of 60, retry 3 waits 10 + 8 = 18 seconds and retry 6 waits
  // 60 instead of 74. At 31 the sum exceeds 32 bits and the wait is 0; at 32 the power starts at 1
  // again.
  int64_t wait = slot.request_interval_min + (int64_t{1} << retryCount % 32);
  bool startsOver = wait > std::numeric_limits<int32_t>::max();
  return startsOver ? 0 : std::min<int64_t>(wait, slot.request_interval_max);
}

}  // namespace

void RequestLoop::Request(bool isRetry) {
  if (!isRetry) retryCount_ = 0;
  doRequest();
  lastRequestTime_ = tumbro::Now();
  // Set last, so news must arrive after doRequest has returned. WrappedDriver's queue sees to
  // that.
  status_ = Status::REQUESTING;
}

void RequestLoop::onLoad() {
  lastLoadedTime_ = tumbro::Now();
  status_ = Status::LOADED;
}

void RequestLoop::onShow() {
  lastLoadedTime_ = tumbro::Now();
  status_ = Status::SHOWING;
}

void RequestLoop::checkRequest(const AdsItemConfigData& slot, bool ignoreRetryLimit) {
  double now = tumbro::Now();
  const char* error = nullptr;
  switch (status_) {
    case Status::UNINITIALIZED:
      return;
    case Status::FAILED:
      // Ignoring the limit also skips the wait and counts retries from 0 again.
      return ignoreRetryLimit ? Request(false) : failCheck(slot, now);
    case Status::REQUESTING:
      if (now >= lastRequestTime_ + MAX_REQUEST_INTERVAL) error = "ADS Requesting Timeout";
      break;
    case Status::LOADED:
      if (now >= lastLoadedTime_ + MAX_LOADED_INTERVAL && !checkLoaded()) error = "ADS Expired";
      break;
    case Status::SHOWING:
      if (now >= lastLoadedTime_ + MAX_SHOW_INTERVAL) error = "ADS Showing too long";
      break;
  }
  if (!error) return;
  reportError(error);
  Request(false);
}

void RequestLoop::failCheck(const AdsItemConfigData& slot, double now) {
  // A limit of -1 means endless retries.
  if (slot.request_limit != -1 && retryCount_ >= slot.request_limit) return;
  if (now < lastRequestTime_ + double(Patience(slot, retryCount_))) return;
  ++retryCount_;
  Request(true);
}

}  // namespace tumbro
