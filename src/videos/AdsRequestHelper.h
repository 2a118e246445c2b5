// All videos of the game. Whoever offers a reward for one adds a RewardedVideo to its node; only that talks to this.
//
// A placement is served by slots, each with a letter, a driver and a loop that keeps it supplied.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "videos/Adapters.h"
#include "videos/AdsConfigData.h"

namespace tumbro {

class AdsRequestHelper {
 public:
  static constexpr int MAX_ADAPTER_COUNT = 5;

  void Init(std::function<void()> onComplete);  // once; nothing is loaded before
  bool isInitialized() const { return host_ != nullptr; }
  void setGDPRConsentGranted() { gdprConsentGranted_ = true; }
  bool gdprConsentGranted() const { return gdprConsentGranted_; }

  // Placements 0 to 4: all rewarded videos play in 0, and 1 tells whether a well-paid one is there. Interstitials are
  // loaded but never shown. Without such a placement, or before the start, one that never has a video.
  AdsAdapter& getRewardedAdapter(int index) { return rewarded_.Adapter(index, *this); }
  AdsAdapter& getInterstitialAdapter(int index) { return interstitial_.Adapter(index, *this); }
  bool isHighValueAdsLoaded() { return getRewardedAdapter(1).isLoaded(); }
  bool checkSlotAvailability(char code) const;                  // of either kind: has it a video?
  const std::string& getAdSource() const { return adSource_; }  // what the last video was shown for

  // Takes effect within a second, and at the next start. Empty: the built-in one.
  void UpdateAdsConfig(std::string_view json);

 private:
  class Host;
  // One kind of videos. The placeholders live as long as the game: people keep them.
  struct Kind {
    const char* slots;                    // their letters
    std::vector<const char*> placements;  // each with its slots; empty: all
    SlotDrivers drivers{};
    std::array<std::unique_ptr<WrappedAdapter>, MAX_ADAPTER_COUNT> adapters{};
    std::array<DummyAdapter, MAX_ADAPTER_COUNT> placeholders{};
    DummyAdapter nowhere{};

    AdsAdapter& Adapter(int index, AdsRequestHelper&);
  };

  void InitAdsConfig();
  void Update();

  Host* host_ = nullptr;  // lives in the kept part of the world
  MsgQueue queue_;
  Kind interstitial_{.slots = "A", .placements = {""}};
  Kind rewarded_{.slots = "HJKMN", .placements = {"", "H,J,K"}};
  AdsConfigData config_ = AdsConfigData::BuiltIn();
  std::string adSource_;
  int frame_ = 0;
  bool sendHigh_ = true;
  bool gdprConsentGranted_ = false;
};

}  // namespace tumbro
