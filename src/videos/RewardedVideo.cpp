/*
 * Leads one viewer from the press of a button to one outcome. Watch begins a loaded video at once
 * or remembers the wish, which onLoad then fulfils. The callbacks, heard while the component is
 * enabled, collect what happened in flags, and End makes the outcome from them. Music and touch
 * are off from Begin to End.
 */
#include "videos/RewardedVideo.h"

#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/network/Connection.h"
#include "toolkit/sound/SoundTrigger.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

constexpr std::string_view lateReward = "late reward";

AdsAdapter& Videos() {
  return The<AdsRequestHelper>().getRewardedAdapter(0);
}

// Nothing is heard or touched but the video.
void MakeRoom(bool make) {
  make ? The<SoundTrigger>().TurnMusicOff() : The<SoundTrigger>().SetMusicOn();
  The<CanvasManager>().ToggleGlobalLoadingPanel(make);
}

}  // namespace

bool RewardedVideo::Ready() {
  return Videos().isLoaded();
}

void RewardedVideo::BecameEnabled() {
  Videos().AddCallback(*this);
}

void RewardedVideo::BecameDisabled() {
  Videos().RemoveCallback(*this);
  Forget();
  // A video cut short by this still gets its outcome, and the music and the panel are put right.
  if (shows_) End();
}

DORevora::ButtonResult RewardedVideo::Watch() {
  using Result = DORevora::ButtonResult;
  Forget();
  Result result = Result::UNAVAILABLE;
  if (shows_ || Videos().isBusy()) {
    result = Result::BUSY;
  } else if (Ready()) {
    // If Show refuses, the result stays UNAVAILABLE and ended isn't called.
    if (Begin()) result = Result::SUCCESS;
  } else if (The<AdsRequestHelper>().isInitialized() && The<Connection>().Online()) {
    requested_ = true;
    result = Result::PENDING;
  }
  The<DORevora>().PressButton(button_, result);
  return result;
}

bool RewardedVideo::Begin() {
  // Cleared before Show, so that nothing of the former video counts for this one.
  requested_ = opened_ = rewarded_ = closed_ = false;
  CancelCalls(lateReward);
  MakeRoom(true);
  shows_ = Videos().Show(*this);
  if (!shows_) MakeRoom(false);
  if (shows_ && begins) begins();
  return shows_;
}

void RewardedVideo::End() {
  CancelCalls(lateReward);
  // Cleared before ended is called, else a listener that calls Watch again would get BUSY.
  shows_ = false;
  MakeRoom(false);
  // A reward counts even if no opening was told. Left means opened without a reward.
  if (ended) ended(rewarded_ ? Outcome::Rewarded : opened_ ? Outcome::Left : Outcome::Failed);
}

void RewardedVideo::onLoad(AdsDriver&, const std::string&) {
  if (The<AdsRequestHelper>().isHighValueAdsLoaded()) The<GameData>().highEcpmFlag = true;
  if (!requested_ || Videos().isBusy() || !Ready()) return;
  // No caller gets a result here, so a failed start is told through ended.
  if (!Begin() && ended) ended(Outcome::Failed);
}

void RewardedVideo::onFail(AdsDriver&, const std::string&) {
  if (requested_ && missed) missed();
}

void RewardedVideo::onOpen(AdsDriver&, const std::string& network) {
  opened_ = true;
  Report(DORevora::VideoAdsAction::IMPRESSION, network, multiplier);
}

void RewardedVideo::onReward(AdsDriver&, const std::string& network) {
  rewarded_ = true;
  // The reward came after the close, so the wait begun in onClose is over. If it comes first,
  // onClose ends the video.
  if (shows_ && closed_) End();
  Report(DORevora::VideoAdsAction::REWARDED, network, multiplier);
}

void RewardedVideo::onClose(AdsDriver& video, const std::string& network) {
  constexpr double patience = 5;
  closed_ = true;
  if (shows_ && (rewarded_ || !video.rewardMayCome())) {
    End();
  } else if (shows_) {
    // Without a reward in five seconds End runs all the same, and an opened video counts as Left.
    After(
        patience, [this] { End(); }, lateReward);
  }
  Report(DORevora::VideoAdsAction::CLOSE, network);
}

void RewardedVideo::onClick(AdsDriver&, const std::string& network) {
  Report(DORevora::VideoAdsAction::CLICK, network);
}

void RewardedVideo::Report(DORevora::VideoAdsAction action, const std::string& network, int32_t factor) {
  The<DORevora>().LogVideoAds(placement_, action, network, {}, factor);
}

}  // namespace tumbro
