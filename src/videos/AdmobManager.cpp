#include "videos/AdmobManager.h"

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

constexpr std::string_view registration = "registration";

}  // namespace

void AdmobManager::BecameEnabled() {
  After(
      0, [this] { The<AdsRequestHelper>().getInterstitialAdapter(0).AddCallback(*this); }, registration);
}

void AdmobManager::BecameDisabled() {
  CancelCalls(registration);
  The<AdsRequestHelper>().getInterstitialAdapter(0).RemoveCallback(*this);
}

void AdmobManager::onLoad(AdsDriver&, const std::string& network) {
  LogInfo("interstitial loaded: " + network);
}

// A game that such a video has left standing goes on. Most failures only say that there is none to load: they must not
// touch a game that runs, nor one that waits for a film that the player watches.
void AdmobManager::onFail(AdsDriver&, const std::string&) {
  float& speed = node->world.clock.scale;
  if (speed > 0 || The<AdsRequestHelper>().getRewardedAdapter(0).isBusy()) return;
  speed = 1;
  The<SoundTrigger>().SetMusicOn();
}

}  // namespace tumbro
