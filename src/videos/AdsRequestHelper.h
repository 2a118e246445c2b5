// Rewarded videos and adverts between screens. Until somebody provides them there are none to see.
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace tumbro {

class AdAdapter;

// Hears what becomes of an advert, on the main thread. `network` is who sent it.
class AdsCallback {
 public:
  virtual ~AdsCallback() = default;

  virtual void onRequest(AdAdapter&, const std::string& /*network*/) {}
  virtual void onLoad(AdAdapter&, const std::string& /*network*/) {}
  virtual void onFail(AdAdapter&, const std::string& /*message*/) {}
  virtual void onOpen(AdAdapter&, const std::string& /*network*/) {}
  virtual void onClose(AdAdapter&, const std::string& /*network*/) {}
  virtual void onClick(AdAdapter&, const std::string& /*network*/) {}
  virtual void onReward(AdAdapter&, const std::string& /*network*/) {}
};

// One placement. Listeners outlive it or take themselves away.
class AdAdapter {
 public:
  virtual ~AdAdapter() = default;

  virtual bool isLoaded() { return false; }
  virtual bool isBusy() { return false; }
  virtual void Show(AdsCallback&) {}
  virtual void AddCallback(AdsCallback&) {}
  virtual void RemoveCallback(AdsCallback&) {}
};

class AdsRequestHelper {
 public:
  virtual ~AdsRequestHelper() = default;

  virtual bool isInitialized() { return false; }
  virtual void Init(std::function<void()> /*onComplete*/) {}
  virtual void setGDPRConsentGranted() {}
  virtual void UpdateAdsConfig(std::string_view /*json*/) {}  // empty: none

  // Placements 0 to 4: the revival's videos are 0, the well-paid ones 1.
  virtual AdAdapter& getRewardedAdapter(int /*id*/) { return none_; }
  virtual AdAdapter& getInterstitialAdapter(int /*id*/) { return none_; }
  virtual bool isHighValueAdsLoaded() { return false; }

 private:
  AdAdapter none_;
};

}  // namespace tumbro
