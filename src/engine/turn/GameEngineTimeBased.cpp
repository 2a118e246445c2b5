/*
 * Counts down the seconds of the time-based mode and ends the level when they run out. `Started`
 * reads the mode once and so decides whether `Update` counts at all, and `StartTimer` fills the
 * clock and sets it going. While the clock runs, `Update` takes off the time of each frame, has
 * the display refreshed and finally sets the board's `levelOver`, which `AddTime` can take back.
 */
#include "engine/turn/GameEngineTimeBased.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr int digitsFrom = 10;  // the last seconds stand over the board

// Halves go to the even neighbour.
int Whole(float seconds) {
  // In the default rounding mode 2.5 becomes 2 and 3.5 becomes 4.
  return int(std::nearbyint(seconds));
}

}  // namespace

Type GameEngineTimeBased::Describe() {
  return Described<GameEngineTimeBased>(
      "GameEngineTimeBased",
      {Field("timeCounter", &GameEngineTimeBased::timeCounter), Field("timerPaused", &GameEngineTimeBased::timerPaused),
       Field("txtRemaningTimeMidBoard", &GameEngineTimeBased::txtRemaningTimeMidBoard)},
      {Operation("StartTimer", &GameEngineTimeBased::StartTimer), Operation("AddTime", &GameEngineTimeBased::AddTime)});
}

void GameEngineTimeBased::Started() {
  timerEnabled = The<GameData>().board.gameMode == GameModeEnum::TimeBased;
}

void GameEngineTimeBased::StartTimer() {
  // Both start equal, so the first frame that takes time off already refreshes the display.
  timeCounter = previousTimerStep = Constants::GamePlayTimeForTimeMode;
  timerPaused = false;
  std::string step = std::to_string(previousTimerStep);
  LogInfo(" Start Timer: timeCounter: " + step + ", previosTimerStep: " + step);
}

void GameEngineTimeBased::Wait(bool on) {
  auto* clock = SingletonManager::Get<GameEngineTimeBased>();
  if (clock) on ? clock->PauseTimer() : clock->ResumeTimer();
}

bool GameEngineTimeBased::Runs() const {
  return timerEnabled && !timerPaused && node->world.Focused() && The<BoardLock>().FingersReach();
}

void GameEngineTimeBased::Update() {
  auto& levelOver = The<GameData>().board.levelOver;
  if (!Runs() || levelOver) return;
  timeCounter -= node->world.clock.delta;
  if (timeCounter <= float(previousTimerStep)) {
    UpdateGUI();
    // The step is rounded, so it may stay the same for a while. At 8.9 it is 9 again and the
    // display is refreshed in each frame, until 8.49 rounds to 8 and the next refresh waits for 8.
    previousTimerStep = Whole(timeCounter);
  }
  if (timeCounter >= 0) return;
  timerPaused = true;
  levelOver = LevelOver::ByTime;
}

void GameEngineTimeBased::AddTime(float timeToAdd) {
  GameData& game = The<GameData>();
  if (game.gameOverActive) return;
  timeCounter += timeToAdd;
  // The step has to rise as well, or the display would stand still until the counter had come down
  // to the old one. Fractions are cut off: 5.9 adds 5.
  previousTimerStep += int(timeToAdd);
  if (std::exchange(timerPaused, false) && game.board.levelOver == LevelOver::ByTime) game.board.levelOver.reset();
  UpdateGUI();
}

void GameEngineTimeBased::UpdateGUI() {
  int seconds = std::max(0, Whole(timeCounter));
  The<GameNews>().clockChanged.Raise(seconds);
  if (seconds > digitsFrom) return ClearMidBoardCounter();
  if (!txtRemaningTimeMidBoard) return;

  constexpr float popSeconds = .5f;
  Node& digits = *txtRemaningTimeMidBoard->node;
  std::string text = std::to_string(seconds);
  // Refreshes can repeat the same second. Without this the pop would start over each time and
  // never finish.
  if (digits.Active() && txtRemaningTimeMidBoard->text == text) return;
  txtRemaningTimeMidBoard->SetText(text);
  digits.SetActive(true);
  digits.place.scale = {.9f, .8f};
  The<Tweens>().ScaleTo(digits, {1, 1}, popSeconds).Eased(ease::OutCirc);
}

void GameEngineTimeBased::ClearMidBoardCounter() {
  if (txtRemaningTimeMidBoard) txtRemaningTimeMidBoard->node->SetActive(false);
}

}  // namespace tumbro
