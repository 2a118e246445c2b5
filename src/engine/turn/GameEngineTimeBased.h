#pragma once
#include "engine/rules/Constants.h"
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The clock of the time-based mode. In the others it stands still.
class GameEngineTimeBased final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtRemaningTimeMidBoard;  // the last ten seconds, over the board

  void StartTimer();
  void PauseTimer() { timerPaused = true; }
  void ResumeTimer() { timerPaused = timeCounter <= 0; }  // not once its time is up
  static void Wait(bool);  // an effect begins or ends: the scene's clock, if there is one
  bool Runs() const;       // never while the player can't reach the board
  // Also makes a paused clock run, and takes back that the time is up. Once the results have begun it does nothing.
  void AddTime(float timeToAdd);
  void ClearMidBoardCounter();

  void Started() override;
  void Update() override;

 private:
  void UpdateGUI();

  float timeCounter = Constants::GamePlayTimeForTimeMode;  // seconds left
  bool timerPaused = true;
  int previousTimerStep = Constants::GamePlayTimeForTimeMode;  // shown anew when the counter has come down to it
  bool timerEnabled = false;
};

}  // namespace tumbro
