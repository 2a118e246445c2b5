// Asks the device to tremble, if the player has that switched on. Where the device can't, everything else is the same.
#pragma once
#include <array>
#include <functional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

enum class iOSFeedbackType { SelectionChange, ImpactLight, ImpactMedium, ImpactHeavy, Success, Warning, Failure, None };
inline auto Names(iOSFeedbackType*) {
  return std::array{"SelectionChange", "ImpactLight", "ImpactMedium", "ImpactHeavy",
                    "Success",         "Warning",     "Failure",      "None"};
}

// Which kinds the device is asked for. The notifications (success, warning, failure) share a switch: one is enough.
struct iOSFeedbackTypeSettings {
  bool SelectionChange = true;
  bool ImpactLight = true, ImpactMedium = true, ImpactHeavy = true;
  bool NotificationSuccess = true, NotificationWarning = true, NotificationFailure = true;

  static Type Describe();
  bool Notifications() const { return NotificationSuccess || NotificationWarning || NotificationFailure; }
};

class iOSHapticFeedback final : public Component {
 public:
  static Type Describe();
  static void Begin();                   // with the game, kept through all scenes
  static iOSHapticFeedback& Instance();  // made with a warning if it hasn't begun

  std::function<void(iOSFeedbackType)> generator;  // the device's; none: it stands still
  iOSFeedbackTypeSettings usedFeedbackTypes;
  bool debug = false;  // tells the log what would tremble

  bool IsSupported() const { return bool(generator); }
  void Trigger(iOSFeedbackType);
  void RowDestroyVibration(float delay);  // light, medium, medium and a tick
  void PuzzleMatchVibration() { Trigger(iOSFeedbackType::ImpactMedium); }

 private:
  bool FeedbackIdSet(iOSFeedbackType) const;
  Routine RowDestroy(float delay);
};

}  // namespace tumbro
