#include "monetisation/events/DailyOpening.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/scene/Services.h"

namespace tumbro {

void DailyOpening::Started() {
  The<TimeManager_>().GetCurrentTime(this);
}

void DailyOpening::SetInternetTime(DateTime) {
  if (!panel_.eventRuns() || !RewardCoordinator::IsDueToday(Player().*panel_.lastShown)) return;
  RewardCoordinator::OpenInTurn(*this, panel_.turn, panel_.show);
}

}  // namespace tumbro
