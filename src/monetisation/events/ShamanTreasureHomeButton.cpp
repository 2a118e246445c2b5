/*
 * Keeps the treasure's home button visible while an event is active and opens the panel on a
 * click. The event's end is converted from the treasure's clock to the trusted one, so the
 * countdown stays right under a test date.
 */
#include "monetisation/events/ShamanTreasureHomeButton.h"

#include "monetisation/events/EventButton.h"
#include "monetisation/events/ShamanTreasureManager.h"
#include "platform/base/Services.h"

namespace tumbro {

Type ShamanTreasureHomeButton::Describe() {
  using B = ShamanTreasureHomeButton;
  return Described<B>("ShamanTreasureHomeButton", {Field("eventRemainingTime", &B::eventRemainingTime)},
                      {Operation("OnClick", &B::OnClick)});
}

void ShamanTreasureHomeButton::Created() {
  ShowWhileItRuns(*this, *eventRemainingTime, [] {
    auto event = ShamanTreasureManager::GetActiveEvent();
    return event ? std::optional(ShamanTreasureManager::OnTrustedClock(event->endDate)) : std::nullopt;
  });
}

void ShamanTreasureHomeButton::OnClick() {
  // False marks a click, so the panel takes no slot of the automatic openings.
  The<ShamanTreasureManager>().ShowShamanTreasurePanel(false);
}

}  // namespace tumbro
