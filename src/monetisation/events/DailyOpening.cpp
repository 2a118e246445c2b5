/*
 * Opens an event's panel by itself when it is due. Started asks for the time; SetInternetTime then
 * queues the panel with RewardCoordinator. The test is repeated when its turn comes, since the
 * wait may have changed the answer.
 */
#include "monetisation/events/DailyOpening.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {

void DailyOpening::Started() {
  The<TimeManager_>().GetCurrentTime(this);
}

bool DailyOpening::IsDue() const {
  return panel_.eventRuns() && RewardCoordinator::IsDueToday(Player().*panel_.lastShown);
}

void DailyOpening::SetInternetTime(DateTime) {
  if (!IsDue()) return;
  LogInfo("### " + panel_.name + " auto show waiting");
  RewardCoordinator::OpenInTurn(*this, panel_.turn, [this] {
    if (!IsDue()) return RewardCoordinator::OnClosePanel(panel_.turn);  // the player has opened it himself
    LogInfo("### " + panel_.name + " auto show resuming");
    panel_.show();
  });
}

}  // namespace tumbro
