/*
 * Polls an event's end once a second to switch a home button on or off, and restarts the countdown
 * only when that end changes.
 */
#include "monetisation/events/EventButton.h"

#include "platform/scene/Node.h"

namespace tumbro {

void ShowWhileItRuns(Component& button, Countdown& time, std::function<std::optional<DateTime>()> until) {
  auto look = [&button, &time, until = std::move(until), shown = DateTime()]() mutable {
    auto end = until();
    button.node->SetActive(end.has_value());
    if (end && *end != shown) time.RunTo(shown = *end);
  };
  look();
  button.Every(1, look);
}

}  // namespace tumbro
