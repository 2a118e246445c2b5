#include "toolkit/sound/iOSHapticFeedback.h"

#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

Ref<iOSHapticFeedback> instance;

}  // namespace

void iOSHapticFeedback::Begin() {
  instance = The<World>().Kept().Add("iOS Haptic Feedback").Add<iOSHapticFeedback>();
}

iOSHapticFeedback& iOSHapticFeedback::Instance() {
  if (!instance) {
    LogWarning("No iOS Haptic Feedback instance available. Creating one.");
    Begin();
  }
  return *instance;
}

void iOSHapticFeedback::Trigger(iOSFeedbackType feedbackType) {
  if (!Player().vibrationOn) return;
  if (feedbackType == iOSFeedbackType::None) {
    return LogError("You cannot trigger a feedback generator without instantiating it first");
  }
  if (generator) generator(feedbackType);
}

void iOSHapticFeedback::RowDestroyVibration(float delay) {
  Run(RowDestroy(delay));
}

Routine iOSHapticFeedback::RowDestroy(float delay) {
  constexpr float pause = .06f;
  co_await Seconds(delay);
  Trigger(iOSFeedbackType::ImpactLight);
  co_await Seconds(pause);
  Trigger(iOSFeedbackType::ImpactMedium);
  co_await Seconds(pause);
  Trigger(iOSFeedbackType::ImpactMedium);
  co_await Seconds(pause);
  Trigger(iOSFeedbackType::SelectionChange);
}

}  // namespace tumbro
