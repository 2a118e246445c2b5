/*
 * Passes requests for vibration to a device function, if one has been assigned. A single
 * component, reached through Instance, holds that function and the switches for each kind. Every
 * request goes through Trigger, which checks the player's setting, then the kind, then the device;
 * a row's pattern is a routine that calls Trigger four times.
 */
#include "toolkit/sound/iOSHapticFeedback.h"

#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

Ref<iOSHapticFeedback> instance;

}  // namespace

void iOSHapticFeedback::Begin() {
  // Each call adds another component and makes it the current one, so call this once.
  instance = The<World>().Kept().Add("iOS Haptic Feedback").Add<iOSHapticFeedback>();
}

iOSHapticFeedback& iOSHapticFeedback::Instance() {
  if (!instance) {
    LogWarning("No iOS Haptic Feedback instance available. Creating one.");
    // One made here has no generator yet, so IsSupported says no until somebody assigns one.
    Begin();
  }
  return *instance;
}

Type iOSFeedbackTypeSettings::Describe() {
  using S = iOSFeedbackTypeSettings;
  return Described<S>(
      "iOSFeedbackTypeSettings",
      {Field("SelectionChange", &S::SelectionChange), Field("ImpactLight", &S::ImpactLight),
       Field("ImpactMedium", &S::ImpactMedium), Field("ImpactHeavy", &S::ImpactHeavy),
       Field("NotificationSuccess", &S::NotificationSuccess), Field("NotificationWarning", &S::NotificationWarning),
       Field("NotificationFailure", &S::NotificationFailure)});
}

Type iOSHapticFeedback::Describe() {
  // The generator isn't listed: it is a function and can only be set by code.
  return Described<iOSHapticFeedback>(
      "iOSHapticFeedback",
      {Field("usedFeedbackTypes", &iOSHapticFeedback::usedFeedbackTypes), Field("debug", &iOSHapticFeedback::debug)});
}

bool iOSHapticFeedback::FeedbackIdSet(iOSFeedbackType feedbackType) const {
  switch (feedbackType) {
    case iOSFeedbackType::SelectionChange:
      return usedFeedbackTypes.SelectionChange;
    case iOSFeedbackType::ImpactLight:
      return usedFeedbackTypes.ImpactLight;
    case iOSFeedbackType::ImpactMedium:
      return usedFeedbackTypes.ImpactMedium;
    case iOSFeedbackType::ImpactHeavy:
      return usedFeedbackTypes.ImpactHeavy;
    case iOSFeedbackType::Success:
    case iOSFeedbackType::Warning:
    case iOSFeedbackType::Failure:
      // With only NotificationSuccess on, a Warning passes too.
      return usedFeedbackTypes.Notifications();
    case iOSFeedbackType::None:
      return false;
  }
  // Reached only by a value outside the enum. Without a default label, a compiler can warn when a
  // new kind has no case.
  return false;
}

void iOSHapticFeedback::Trigger(iOSFeedbackType feedbackType) {
  // Comes first, so a player who wants no vibration causes no error below, whatever the kind.
  if (!Player().vibrationOn) {
    if (debug) LogInfo("Haptic Feedback not triggered: the player has switched it off");
    return;
  }
  if (!FeedbackIdSet(feedbackType)) {
    return LogError("You cannot trigger a feedback generator without instantiating it first");
  }
  if (debug) LogInfo("Trigger iOS feedback generator " + TypeOf<iOSFeedbackType>()->Print(&feedbackType));
  // Tested after the log line, so debug shows requests even on a device that can't tremble.
  if (generator) generator(feedbackType);
}

void iOSHapticFeedback::RowDestroyVibration(float delay) {
  Run(RowDestroy(delay));
}

// For a delay of 1 the pulses come at about 1, 1.06, 1.12 and 1.18 seconds. Each one asks Trigger
// anew, so switching vibration off midway silences the rest.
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
