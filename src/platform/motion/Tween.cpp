/*
 * Turns the time that has passed into a progress and hands it to the step. The setters only note
 * what is wanted and return the tween for chaining. Advance does the work: it waits out the delay,
 * starts, steps, updates, and after the last step expires the tween and completes it.
 */
#include "platform/motion/Tween.h"

#include <cmath>

#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

Tween& Tween::Eased(Ease curve) {
  ease_ = curve;
  return *this;
}

Tween& Tween::Delayed(float seconds, bool beforeEachRepetition) {
  delay_ = seconds;
  delayEach_ = beforeEachRepetition;
  return *this;
}

Tween& Tween::Repeated(int times) {
  times_ = times;
  return *this;
}

Tween& Tween::BackAndForth(int times) {
  times_ = times;
  backAndForth_ = true;
  return *this;
}

Tween& Tween::Named(std::string_view name) {
  name_ = name;
  return *this;
}

Tween& Tween::InRealTime(bool real) {
  realTime_ = real;
  return *this;
}

Tween& Tween::OnStart(std::function<void()> call) {
  onStart_ = std::move(call);
  return *this;
}

Tween& Tween::OnUpdate(std::function<void()> call) {
  onUpdate_ = std::move(call);
  return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
  onComplete_ = std::move(call);
  return *this;
}

// Only swings put anything back, and only once begun, as their rest isn't known before.
void Tween::Cancel() {
  if (Expired()) return;
  for (Swing& swing : swings_) {
    if (!begun_ || !target_ || !swing.value) continue;
    if (*swing.value == swing.written) *swing.value = swing.rest;  // else someone has put it elsewhere
  }
  Expire();
}

Tween::Progress Tween::At(double passed) const {
  constexpr double tolerance = 1e-4;  // thirty frames of 1/60 s are half a second
  double time = passed - delay_ + tolerance;
  double turn = 0;
  float way = 1;
  bool last = true;
  if (seconds_ > 0) {
    // With 1 second, a delay of .5 before each and 2 times, a period is 1.5 and the last step
    // comes 2.5 after the first delay. In the pause between, `way` is held at 1.
    double period = seconds_ + (delayEach_ ? delay_ : 0);
    last = times_ > 0 && time >= (times_ - 1) * period + seconds_;
    turn = last ? times_ - 1 : std::floor(time / period);
    if (!last) way = std::clamp(float((time - tolerance - turn * period) / seconds_), 0.f, 1.f);
  }
  bool back = backAndForth_ && std::fmod(turn, 2) == 1;
  way = back ? 1 - way : way;
  // Skips the curve so that the ends are exactly 0 and 1; steps compare with 1 to land on their
  // goal.
  bool atAnEnd = way == 0 || way == 1;
  return {atAnEnd ? way : ease_(way), last};
}

void Tween::Advance(const Clock& clock) {
  // Any of these calls may cancel the tween or destroy its target, so the result tells whether to
  // go on.
  auto run = [&](const char* what, const std::function<void()>& call) {
    if (call) The<World>().Guard(*target_, what, call);
    if (!target_) Expire();
    return !Expired();
  };
  if (!target_) Expire();
  if (Expired()) return;
  // The frame it was made in doesn't count.
  if (clock.frame != since_) passed_ += realTime_ ? clock.realDelta : clock.delta;
  if (passed_ + 1e-4 < delay_) return;
  bool first = !begun_;
  if (first && !run("start of a movement", onStart_)) return;
  begun_ = true;
  Progress progress = At(passed_);
  auto step = [&] {
    if (step_) step_(progress.value, first);
  };
  if (!run("movement", step) || !run("movement", onUpdate_) || !progress.last) return;
  Expire();  // before the callback, so that it finds its object at rest
  if (onComplete_) The<World>().Guard(*target_, "end of a movement", onComplete_);
}

}  // namespace tumbro
