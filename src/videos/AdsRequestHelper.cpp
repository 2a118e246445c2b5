/*
 * Owns the drivers and adapters of both kinds of videos and keeps their slots supplied. Init reads
 * the stored configuration, adds a Host to the kept part of the world and then builds the
 * placements; until then Adapter hands out placeholders. From there on the Host's LateUpdate
 * drives Update, which serves the queue in each frame and the request loops in each sixtieth.
 */
#include "videos/AdsRequestHelper.h"

#include <cstring>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"
#include "platform/scene/World.h"
#include "videos/FilmDriver.h"

namespace tumbro {
namespace {

constexpr std::string_view KEY_ADS_CONFIG = "ads_config";

}  // namespace

class AdsRequestHelper::Host final : public Component {
 public:
  explicit Host(AdsRequestHelper& helper) : helper_(helper) {}
  void LateUpdate() override { helper_.Update(); }  // a film that ends in this frame is paid in it

 private:
  AdsRequestHelper& helper_;
};

void AdsRequestHelper::Init(std::function<void()> onComplete) {
  // A second call ends here, without calling onComplete.
  if (host_) return;
  InitAdsConfig();
  // Must come before the getters: while host_ is null, Adapter builds nothing, and the drivers
  // take the host by reference.
  host_ = &The<World>().Kept().Add("AdsHelperObject").Add<Host>(*this);
  // Called for their effect: the first call for a kind builds its drivers, and each call the
  // adapter of its placement.
  getInterstitialAdapter(0);
  getRewardedAdapter(0);
  getRewardedAdapter(1);
  onComplete();
}

void AdsRequestHelper::InitAdsConfig() {
  std::string stored = The<Preferences>().GetText(KEY_ADS_CONFIG);
  if (stored.empty()) return;
  try {
    // Read throws before anything is assigned, so after a bad record the built-in configuration
    // stays.
    config_ = AdsConfigData::Read(stored);
  } catch (const BadRecord& error) {
    LogWarning(error.what());
  }
}

void AdsRequestHelper::UpdateAdsConfig(std::string_view json) {
  Preferences& preferences = The<Preferences>();
  if (json.empty()) {
    config_ = AdsConfigData::BuiltIn();
    preferences.Delete(KEY_ADS_CONFIG);
    return;
  }
  try {
    config_ = AdsConfigData::Read(json);
    // Stores the completed and clamped configuration, not the text as it came. After a bad record
    // neither config_ nor the stored text has changed.
    preferences.SetText(KEY_ADS_CONFIG, WriteJson(ValueOf(config_)));
  } catch (const BadRecord& error) {
    LogWarning(error.what());
  }
}

AdsAdapter& AdsRequestHelper::Kind::Adapter(int index, AdsRequestHelper& helper) {
  if (index < 0 || index >= MAX_ADAPTER_COUNT) return nowhere;
  // Two placements are rewarded, so index 3 gets placeholder 3 even after the start, while 7 is
  // out of range and gets `nowhere`.
  if (!helper.host_ || index >= int(placements.size())) return placeholders[index];
  // Fills the map on the first call only: "HJKMN" makes five drivers, and later the size already
  // equals the length. The letters must differ, since a repeated one wouldn't let the map grow to
  // that length.
  for (const char* code = slots; drivers.size() < std::strlen(slots); ++code) {
    auto films = std::make_unique<FilmDriver>(*helper.host_, this == &helper.rewarded_);
    drivers[*code] = std::make_unique<WrappedDriver>(std::move(films), helper.queue_, *helper.host_);
  }
  if (!adapters[index]) {
    adapters[index] = std::make_unique<WrappedAdapter>(drivers, placements[index], helper.adSource_);
  }
  // Whoever asked before the start still holds the placeholder, so it has to learn of the adapter.
  placeholders[index].SetAdapter(*adapters[index]);
  return *adapters[index];
}

bool AdsRequestHelper::checkSlotAvailability(char code) const {
  for (const Kind* kind : {&interstitial_, &rewarded_}) {
    auto found = kind->drivers.find(code);
    if (found != kind->drivers.end()) return found->second->isLoaded();
  }
  return false;
}

void AdsRequestHelper::Update() {
  constexpr int framesBetweenChecks = 60;
  queue_.Update();
  if (++frame_ < framesBetweenChecks) return;
  frame_ = 0;
  // True at the first check only, so slots with is_high get their early repetition once in the
  // life of this object.
  bool high = std::exchange(sendHigh_, false);
  for (Kind* kind : {&interstitial_, &rewarded_}) {
    for (auto& [code, driver] : kind->drivers) {
      const AdsItemConfigData& slot = config_.get_slot_config(code);
      if (slot.enabled) driver->loop.checkRequest(slot, slot.is_high && high);
    }
  }
}

}  // namespace tumbro
