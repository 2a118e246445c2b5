/*
 * Adds up frame time in LateUpdate until it exceeds a randomly drawn interval, then calls back and
 * draws the next interval, or disarms itself if it runs once. Nothing counts until Initialize has
 * armed it. Paused(false) switches the count to real time until the interval is next exceeded, so
 * that a repeating timer catches up in one report.
 */
#include "platform/scene/Timer.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/scene/World.h"

namespace tumbro {

void Timer::Initialize(std::string newName, Vec2 range, OnTriggered triggered, bool again) {
  name = std::move(newName);
  onTriggered = std::move(triggered);
  repeatedly = again;
  usable = true;
  SetNewInterval(range);
}

void Timer::Initialize(std::string newName, Vec2 range, OnTriggered triggered, JumpTimeAction jumped, bool again) {
  jumpTimeAction = std::move(jumped);
  Initialize(std::move(newName), range, std::move(triggered), again);
}

void Timer::SetNewInterval(Vec2 range) {
  intervalRange = range;
  Restart();
}

void Timer::Restart() {
  timePassed = 0;
  interval = The<Whim>().Range(intervalRange.x, intervalRange.y);
}

void Timer::BecameEnabled() {
  Restart();
}

void Timer::Paused(bool paused) {
  if (!paused) skipFrame = true;
}

void Timer::LateUpdate() {
  if (!usable) return;
  const Clock& clock = node->world.clock;
  timePassed += skipFrame ? clock.realDelta : clock.delta;
  if (timePassed <= interval) return;
  if (skipFrame && repeatedly) return ReportSkippedTime();

  skipFrame = false;
  if (repeatedly) {
    // The surplus carries over, so a late frame doesn't shift the rhythm: 5.2 passed of 5 leaves
    // .2.
    timePassed -= interval;
    interval = The<Whim>().Range(intervalRange.x, intervalRange.y);
    CountRepetition();
  } else {
    usable = false;
  }
  if (auto call = onTriggered) call();  // a copy: it may initialise this timer anew
}

void Timer::ReportSkippedTime() {
  // Whole intervals only: 17 passed at an interval of 5 report 15 and leave 2. An interval of 0
  // can't divide, so all the time is taken.
  float skipped = interval > 0 ? std::floor(timePassed / interval) * interval : timePassed;
  timePassed -= skipped;
  skipFrame = false;
  interval = The<Whim>().Range(intervalRange.x, intervalRange.y);
  CountRepetition();
  constexpr double most = std::numeric_limits<int>::max();
  if (auto call = jumpTimeAction) call(int(std::min<double>(skipped, most)));
}

void Timer::CountRepetition() {
  constexpr int64_t last = std::numeric_limits<int64_t>::max() - 1;
  repetitionCount = repetitionCount == last ? 0 : repetitionCount + 1;
}

}  // namespace tumbro
