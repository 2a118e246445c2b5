// Asks the device to tremble, if the player has that switched on. Where the device can't, everything else is the same.
#pragma once
#include <array>
#include <functional>

#include "platform/scene/Component.h"

namespace tumbro {

enum class iOSFeedbackType { SelectionChange, ImpactLight, ImpactMedium, ImpactHeavy, Success, Warning, Failure, None };
inline auto Names(iOSFeedbackType*) {
  return std::array{"SelectionChange", "ImpactLight", "ImpactMedium", "ImpactHeavy",
                    "Success",         "Warning",     "Failure",      "None"};
}

class iOSHapticFeedback final : public Component {
 public:
  static void Begin();                   // with the game, kept through all scenes
  static iOSHapticFeedback& Instance();  // made with a warning if it hasn't begun

  std::function<void(iOSFeedbackType)> generator;  // the device's; none: it stands still

  bool IsSupported() const { return bool(generator); }
  void Trigger(iOSFeedbackType);
  void RowDestroyVibration(float delay);  // light, medium, medium and a tick
  void PuzzleMatchVibration() { Trigger(iOSFeedbackType::ImpactMedium); }

 private:
  Routine RowDestroy(float delay);
};

}  // namespace tumbro
