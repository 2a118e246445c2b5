/*
 * Writes the time left on the label once a second, and also on enabling and after a pause.
 * Whichever write first finds no time left stops the repetition and schedules the callback.
 */
#include "toolkit/screens/Countdown.h"

#include <algorithm>
#include <utility>

#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

constexpr const char* ticking = "countdown";

}  // namespace

Type Countdown::Describe() {
  return Described<Countdown>("Countdown", {});
}

void Countdown::RunTo(DateTime end, std::function<void()> then) {
  end_ = end;
  then_ = std::move(then);
  // Else a second RunTo would leave the earlier repetition running beside the new one.
  CancelCalls(ticking);
  Every(
      1, [this] { Write(); }, ticking);
  Write();
}

void Countdown::Paused(bool now) {
  if (!now) Write();
}

void Countdown::Write() {
  if (end_.IsMinimum()) return;
  double left = std::max(0., Seconds(end_ - The<TimeManager_>().GetUtcTime()));
  // The fraction is cut off: with .4 s left the label gets 0, but the callback still waits for a
  // later Write.
  node->Get<Label>()->SetText(CommonTools::ConvertSecondToDateTimeString(int(left)));
  if (left > 0) return;
  CancelCalls(ticking);
  // Taken out of then_ first, so that a later Write at zero has nothing to run again.
  if (auto then = std::exchange(then_, {})) After(0, std::move(then));
}

}  // namespace tumbro
