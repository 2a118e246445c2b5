/*
 * Shows the gift for the time away, pays it once and sends it to the counters. Initialize fills
 * the items; from there the player either claims them as they are or watches a film, whose reward
 * multiplies them. Both ways meet in Pay and then Leave: isClaimed keeps the gift from being paid
 * twice, isHiding keeps the panel from leaving twice.
 */
#include "progression/gifts/OfflineRewardPanel.h"

#include <algorithm>

#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "progression/gifts/OfflineRewardManager.h"
#include "progression/gifts/RewardFlight.h"
#include "toolkit/dialogs/ActivityGuide.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {

Type OfflineRewardPanel::Describe() {
  using P = OfflineRewardPanel;
  return Described<P>(
      "OfflineRewardPanel",
      {Field("offlineRewardItems", &P::offlineRewardItems), Field("OfflineTime", &P::OfflineTime),
       Field("TxtMaxOfflineTime", &P::TxtMaxOfflineTime), Field("slider", &P::slider),
       Field("sliderMiniGame", &P::sliderMiniGame), Field("txtGetDoubleReward", &P::txtGetDoubleReward)},
      {Operation("ShowAd", &P::ShowAd), Operation("OnClaimReward", &P::OnClaimReward)}, TypeOf<Dialog>());
}

void OfflineRewardPanel::Created() {
  film = node->Get<FilmOffer>();
  film->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_7, DORevora::ButtonName::DOUBLE_OFFLINE_REWARD);
  // Any other outcome changes nothing, and the player can still claim the plain gift.
  film->ended = [this](RewardedVideo::Outcome outcome) {
    if (outcome == RewardedVideo::Outcome::Rewarded) OnVideoComplete();
  };
  sliderMiniGame->changed = [this](int32_t factor) {
    miniGameBonus = factor;
    txtGetDoubleReward->SetText("x" + ShownNumber(factor));
  };
}

void OfflineRewardPanel::Initialize(int minutes, int tribe) {
  int most = OfflineRewardManager::MaxOfflineMinutes(tribe);
  auto rewards = OfflineRewardManager::RewardFor(minutes, tribe);
  // Pay grants what these items hold, so there must be one for each reward. RewardFor gives two; a
  // third item would make at() throw.
  for (size_t i = 0; i < offlineRewardItems.size(); ++i) offlineRewardItems[i]->Initialize(rewards.at(i));
  OfflineTime->SetText(Texts::Format("txtOfflineRewardMinute", minutes));
  TxtMaxOfflineTime->SetText(Texts::Format("txtOfflineTimeExplanation", most));
  slider->maximum = float(most);
  slider->Set(float(minutes));
  sliderMiniGame->StartMiniGameAnimation();
}

void OfflineRewardPanel::ShowAd() {
  // The pointer is stopped before the film starts, so that the factor no longer changes while it
  // runs.
  if (!isClaimed && !film->Shows()) film->Watch(sliderMiniGame->StopMiniGameAnimation());
}

// The time away is paid in the moment in which it begins anew.
void OfflineRewardPanel::Pay(int32_t factor) {
  isClaimed = true;
  film->Forget();
  sliderMiniGame->StopMiniGameAnimation();
  TimeManager_& clock = The<TimeManager_>();
  std::vector<Reward> rewards;
  for (auto& item : offlineRewardItems) {
    rewards.push_back(item->GetReward());
    rewards.back().amount *= factor;
  }
  // The new beginning of the time away and the gift belong together: if only the gift were kept,
  // the same minutes could be paid again.
  AllOrNothing whole;
  clock.offlineRewardIsGiven = true;
  Player().exitApp_offlineReward = clock.GetUtcTime();
  Grant(rewards);
  SavePlayer();
}

void OfflineRewardPanel::OnVideoComplete() {
  constexpr double counting = 1.7;
  if (isClaimed) return;
  // A watched film at least doubles the gift, even if the meter has never reported and the bonus
  // is still 1.
  int32_t factor = std::max(miniGameBonus, 2);
  Pay(factor);
  // Only after Pay, which reads the items' amounts and multiplies them itself. In the other order,
  // 5 gems at factor 3 would be paid as 45 instead of 15.
  for (auto& item : offlineRewardItems) item->MultiplyRewardBy(factor);
  // Leaves time for the numbers to count up. If the player claims meanwhile, the panel leaves at
  // once and this later call finds isHiding set.
  After(counting, [this] { Leave(); });
}

void OfflineRewardPanel::OnClaimReward() {
  if (film->Shows()) return;
  if (!isClaimed) Pay(1);
  Leave();
}

void OfflineRewardPanel::Leave() {
  constexpr float apart = .1f;
  if (isHiding) return;
  // The callback captures nothing of the panel, which may be gone when the last item lands. Only
  // then does the next in turn get its chance.
  RewardFlight::Begin(offlineRewardItems, apart, [] {
    RewardCoordinator::OnClosePanel(RewardCoordinator::State::OfflineReward);
    const std::string& scene = The<Scenes>().Active();
    if (scene != "LevelCommonScene" && scene != "LevelActivityScene") The<ActivityGuide>().ShowWhenFree();
  });
  Hide();
}

Type MaxOfflineTimePopup::Describe() {
  using M = MaxOfflineTimePopup;
  return Described<M>("MaxOfflineTimePopup", {Field("DurationBeforeDisappear", &M::DurationBeforeDisappear)},
                      {Operation("Show", &M::Show)});
}

void MaxOfflineTimePopup::Show() {
  node->SetActive(true);
  // Drops the call of an earlier Show. With 5 seconds, a second Show after 3 keeps it up until 8,
  // not 5.
  CancelAllCalls();
  After(DurationBeforeDisappear, [this] { node->SetActive(false); });
}

}  // namespace tumbro
