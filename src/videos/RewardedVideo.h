// Watching a video for something. Whoever offers that adds this to its node; nobody else cares for networks, waiting,
// late rewards, the music or what lies over the screen meanwhile.
//
//   video = &node->Add<RewardedVideo>(DORevora::VideoAdsPlacement::MAIN_SCREEN, DORevora::ButtonName::ELIXIR_HOME);
//   video->ended = [this](RewardedVideo::Outcome outcome) { if (outcome == RewardedVideo::Outcome::Rewarded) … };
//   button.onClick = {[this] { Say(video->Watch()); }};
#pragma once
#include <functional>
#include <string>

#include "analytics/DORevora.h"
#include "platform/scene/Component.h"
#include "videos/AdsDriver.h"

namespace tumbro {

class RewardedVideo final : public Component, private AdsCallback {
 public:
  enum class Outcome { Rewarded, Left, Failed };

  std::function<void(Outcome)> ended;  // once for each video that began
  std::function<void()> begins;        // also one that had to be waited for
  std::function<void()> missed;        // the one that is waited for is late: there was none just now
  int32_t multiplier = 1;              // of the reward, for reports

  RewardedVideo(DORevora::VideoAdsPlacement placement, DORevora::ButtonName button)
      : placement_(placement), button_(button) {}

  static bool Ready();
  // SUCCESS: it begins. PENDING: it will as soon as there is one, unless `Forget()` is called. BUSY: one plays.
  DORevora::ButtonResult Watch();
  void Forget() { requested_ = false; }
  bool Waits() const { return requested_; }
  bool Shows() const { return shows_; }  // from its beginning to its outcome

  void BecameEnabled() override;
  void BecameDisabled() override;

 private:
  bool Begin();
  void End();
  void Report(DORevora::VideoAdsAction, const std::string& network, int32_t factor = 1);

  void onLoad(AdsDriver&, const std::string& network) override;
  void onFail(AdsDriver&, const std::string& message) override;
  void onOpen(AdsDriver&, const std::string& network) override;
  void onClose(AdsDriver&, const std::string& network) override;
  void onClick(AdsDriver&, const std::string& network) override;
  void onReward(AdsDriver&, const std::string& network) override;

  DORevora::VideoAdsPlacement placement_;
  DORevora::ButtonName button_;
  bool requested_ = false;  // the player waits for one
  bool shows_ = false;
  bool opened_ = false;
  bool rewarded_ = false;
  bool closed_ = false;
};

}  // namespace tumbro
