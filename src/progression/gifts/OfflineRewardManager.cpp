#include "progression/gifts/OfflineRewardManager.h"

#include <algorithm>
#include <chrono>
#include <cmath>

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/scene/Services.h"
#include "progression/gifts/GiftsOfThisRun.h"
#include "progression/gifts/OfflineRewardPanel.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

int OfflineRewardManager::MaxOfflineMinutes(int tribe) {
  return 180 + 10 * tribe;
}

std::vector<Reward> OfflineRewardManager::RewardFor(int minutes, int tribe) {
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

void OfflineRewardManager::SetInternetTime(DateTime now) {
  constexpr int minOfflineRewardTime = 60;
  UserPref& player = Player();
  GiftsOfThisRun& run = The<GiftsOfThisRun>();
  bool clockWasWrong = player.exitApp_offlineReward > The<TimeManager_>().GetCurrentTime();
  if (player.exitApp_offlineReward.IsMinimum() || clockWasWrong) {
    player.exitApp_offlineReward = now;
    SavePlayer();
  }
  auto away = std::chrono::duration_cast<std::chrono::minutes>(now - player.exitApp_offlineReward).count();
  if (!player.tutorialPlayed) run.offlineRewardIsRefused = true;
  if (run.offlineRewardIsRefused || away < minOfflineRewardTime) return;
  int most = MaxOfflineMinutes(The<TribeManager>().LastTribeId());
  ShowOfflineRewardPanel(int(std::min<int64_t>(away, most)));
}

void OfflineRewardManager::ShowOfflineRewardPanel(int minutes) {
  constexpr double pause = .5;
  constexpr auto slot = RewardCoordinator::State::OfflineReward;
  auto open = [minutes] {
    auto* panel = UILoader::Instance().PushDialog<OfflineRewardPanel>("UIPrefabs/pnlTimeReward"_template);
    if (!panel) return RewardCoordinator::OnClosePanel(slot);
    panel->Initialize(minutes, The<TribeManager>().LastTribeId());
  };
  After(pause, [this, open] { RewardCoordinator::OpenInTurn(*this, slot, open); });
}

}  // namespace tumbro
