/*
 * Measures how long the player was away and offers a gift for it in a panel. Whether the time is
 * known at the start or comes later, SetInternetTime does the work. The time away begins at the
 * player's exitApp_offlineReward, which the panel moves on when it pays.
 */
#include "progression/gifts/OfflineRewardManager.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/records/RewardKind.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "progression/gifts/GiftsOfThisVisit.h"
#include "progression/gifts/OfflineRewardPanel.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

int OfflineRewardManager::MaxOfflineMinutes(int tribe) {
  return 180 + 10 * tribe;
}

std::vector<Reward> OfflineRewardManager::RewardFor(int minutes, int tribe) {
  // Tribe 4 can keep 220 minutes, so 110 give a share of .5: 5 * 1.2 = 6 gems and 200 * 1.8 = 360
  // shamo. The share has no limit here; MinutesAway has cut the minutes already.
  float share = float(minutes) / float(MaxOfflineMinutes(tribe));
  float gems = share * 10 * (float(tribe) * .05f + 1);
  float shamo = share * 400 * (float(tribe) * .2f + 1);
  constexpr auto source = GemEarnedSources::OfflineReward;
  return {{RewardKind::Gem, int32_t(std::nearbyint(gems)), source},
          {RewardKind::Shamo, int32_t(std::nearbyint(shamo)), source}};
}

void OfflineRewardManager::Started() {
  DateTime now = The<TimeManager_>().GetEnterTime(*this);
  if (!now.IsMinimum()) SetInternetTime(now);
}

void OfflineRewardManager::SetInternetTime(DateTime) {
  // The given time is passed over: the stored moment is in UTC, so it must be compared with UTC.
  now_ = The<TimeManager_>().GetUtcEnterTime();
  UserPref& player = Player();
  GiftsOfThisVisit& visit = The<GiftsOfThisVisit>();
  // A stored moment that lies in the future would give a negative time away, so counting starts
  // again from now_.
  bool clockWasWrong = player.exitApp_offlineReward > The<TimeManager_>().GetUtcTime();
  if (player.exitApp_offlineReward.IsMinimum() || clockWasWrong) {
    player.exitApp_offlineReward = now_;
    SavePlayer();
  }
  if (!player.tutorialPlayed) visit.offlineRewardIsRefused = true;
  if (!visit.offlineRewardIsRefused && MinutesAway() > 0) ShowOfflineRewardPanel();
}

int OfflineRewardManager::MinutesAway() const {
  constexpr int minOfflineRewardTime = 60;
  auto away = std::chrono::duration_cast<std::chrono::minutes>(now_ - Player().exitApp_offlineReward).count();
  int most = MaxOfflineMinutes(The<TribeManager>().LastTribeId());
  // 59 minutes give 0 and 60 give 60; for tribe 0, 500 are cut to 180.
  return away < minOfflineRewardTime ? 0 : int(std::min<int64_t>(away, most));
}

void OfflineRewardManager::ShowOfflineRewardPanel() {
  constexpr double pause = .5;
  constexpr auto slot = RewardCoordinator::State::OfflineReward;
  auto open = [this] {
    int minutes = MinutesAway();  // a panel that was left open may have paid them
    auto* panel =
        minutes > 0 ? UILoader::Instance().PushDialog<OfflineRewardPanel>("UIPrefabs/pnlTimeReward"_template) : nullptr;
    // Without a panel nobody else would give the turn back, and those waiting behind it would not
    // open.
    if (!panel) return RewardCoordinator::OnClosePanel(slot);
    panel->Initialize(minutes, The<TribeManager>().LastTribeId());
  };
  RewardCoordinator::OpenInTurn(*this, slot, open, pause);
}

}  // namespace tumbro
