// Keeps one slot supplied with a video: asks for one, asks again after a failure with growing patience, and gives up
// waiting after some time.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace tumbro {

struct AdsItemConfigData;

class RequestLoop {
 public:
  enum class Status { UNINITIALIZED, REQUESTING, FAILED, LOADED, SHOWING };

  std::function<void()> doRequest;
  std::function<bool()> checkLoaded;
  std::function<void(const std::string& message)> reportError;

  void Request(bool isRetry);
  void onLoad();
  void onFail() { status_ = Status::FAILED; }
  void onShow();
  Status Now() const { return status_; }

  // About once a second.
  void checkRequest(const AdsItemConfigData&, bool ignoreRetryLimit);

 private:
  void failCheck(const AdsItemConfigData&, double now);

  Status status_ = Status::UNINITIALIZED;
  double lastRequestTime_ = 0;  // real time
  double lastLoadedTime_ = 0;   // or shown
  int32_t retryCount_ = 0;
};

}  // namespace tumbro
