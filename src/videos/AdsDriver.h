// A video, or a place in the game where one may play, and who hears of it. All of it on the main thread.
#pragma once
#include <string>

namespace tumbro {

class AdsDriver {
 public:
  virtual ~AdsDriver() = default;

  virtual bool isLoaded() = 0;                   // ready to be shown
  virtual bool isBusy() = 0;                     // started, and neither closed nor failed
  virtual bool isPlaying() = 0;                  // on the screen
  virtual bool Show() = 0;                       // false: none is ready
  virtual bool rewardMayCome() { return true; }  // after the last video has closed; false: surely not
};

// `network` is who sent the video.
class AdsCallback {
 public:
  virtual ~AdsCallback() = default;

  virtual void onRequest(AdsDriver&, const std::string& /*network*/) {}
  virtual void onLoad(AdsDriver&, const std::string& /*network*/) {}
  virtual void onFail(AdsDriver&, const std::string& /*message*/) {}  // any video, not only the one that was shown
  virtual void onOpen(AdsDriver&, const std::string& /*network*/) {}
  virtual void onClose(AdsDriver&, const std::string& /*network*/) {}
  virtual void onClick(AdsDriver&, const std::string& /*network*/) {}
  virtual void onReward(AdsDriver&, const std::string& /*network*/) {}  // may come before or after the close
};

class CallbackManager {
 public:
  virtual ~CallbackManager() = default;

  virtual void AddCallback(AdsCallback&) = 0;  // whoever is added twice hears twice
  virtual void RemoveCallback(AdsCallback&) = 0;
};

// One placement, as the game sees it.
class AdsAdapter : public AdsDriver, public CallbackManager {
 public:
  using AdsDriver::Show;  // everybody hears of that video
  // Only `enabledCallback` hears when it opens, closes, is clicked or pays. `source` is for reports.
  virtual bool Show(AdsCallback& enabledCallback, const std::string& source = {}) = 0;
  virtual void UpdateConfig(const std::string& slots) = 0;  // see CombinedDriver
};

}  // namespace tumbro
