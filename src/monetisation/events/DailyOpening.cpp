#include "monetisation/events/DailyOpening.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"

namespace tumbro {

void DailyOpening::Started() {
  The<TimeManager_>().GetCurrentTime(this);
}

void DailyOpening::SetInternetTime(DateTime) {
  if (!panel_.eventRuns() || !RewardCoordinator::IsDueToday(Player().*panel_.lastShown)) return;
  LogInfo("### " + panel_.name + " auto show waiting");
  RewardCoordinator::OpenInTurn(*this, panel_.turn, [this] {
    LogInfo("### " + panel_.name + " auto show resuming");
    panel_.show();
  });
}

}  // namespace tumbro
