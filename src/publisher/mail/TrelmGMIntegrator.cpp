/*
 * Asks the mailbox for letters once the time is known, and half a second after they arrive lines
 * up the newest one among the reward panels. Nothing is shown during the tutorial or when there is
 * no letter.
 */
#include "publisher/mail/TrelmGMIntegrator.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "publisher/mail/ServerMailPanel.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {

void TrelmGMIntegrator::Started() {
  DateTime now = The<TimeManager_>().GetEnterTime(*this);
  if (!now.IsMinimum()) SetInternetTime(now);
}

void TrelmGMIntegrator::SetInternetTime(DateTime) {
  constexpr double pause = .5;
  auto listed = [self = Ref(*this)] {
    if (self) self->After(pause, [self] { self->ShowMailRewardPanel(); });
  };
  The<Mailbox>().RequestMail(listed, [](int) { LogInfo("### OnMailRequestFail"); });
}

void TrelmGMIntegrator::ShowMailRewardPanel() {
  constexpr auto slot = RewardCoordinator::State::TrelmGMMail;
  if (!The<Mailbox>().Newest() || !Player().tutorialPlayed) return;
  RewardCoordinator::OpenInTurn(*this, slot, [] {
    // Asked again, because the list may have changed while this panel waited for its turn.
    const Mail* mail = The<Mailbox>().Newest();
    auto* panel = mail ? UILoader::Instance().PushDialog<ServerMailPanel>("UIPrefabs/pnlServerMail"_template) : nullptr;
    // No panel means nobody to give the turn back on hiding, so it's done here.
    if (!panel) return RewardCoordinator::OnClosePanel(slot);
    panel->Initialize(*mail);
  });
}

}  // namespace tumbro
