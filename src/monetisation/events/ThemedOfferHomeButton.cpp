/*
 * Ties the home button to the running themed event. The function given to ShowWhileItRuns does two
 * jobs: it sets the button's picture from the event's skin and returns the end date, or nothing
 * when no event runs.
 */
#include "monetisation/events/ThemedOfferHomeButton.h"

#include "monetisation/events/EventButton.h"
#include "monetisation/events/ThemedOfferManager.h"
#include "platform/base/Services.h"

namespace tumbro {

Type ThemedOfferHomeButton::Describe() {
  using B = ThemedOfferHomeButton;
  return Described<B>("ThemedOfferHomeButton",
                      {Field("eventRemainingTime", &B::eventRemainingTime), Field("picture", &B::picture)},
                      {Operation("OnClick", &B::OnClick)});
}

void ThemedOfferHomeButton::Created() {
  ShowWhileItRuns(*this, *eventRemainingTime, [this] {
    const ThemedOfferManager& offers = The<ThemedOfferManager>();
    const ThemedOfferEvent* event = offers.GetActiveEvent();
    if (event) picture->sprite = offers.GetThemeSkin(event->id).Picture("button");
    return event ? std::optional(event->endDate) : std::nullopt;
  });
}

void ThemedOfferHomeButton::OnClick() {
  // False marks the opening as the player's own, so it takes the Void slot and is reported as
  // "click".
  The<ThemedOfferManager>().ShowThemedOfferEventPanel(false);
}

}  // namespace tumbro
