#pragma once
#include "persistence/time/TimeRequester.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Node.h"
#include "progression/gifts/DailyCalendar.h"

namespace tumbro {

class DailyRewardUI_Integrator;

// Opens the calendar once the day is known: by itself once in each visit, but never in a game that the player has
// begun, or looks at for a while. There its button waits for him.
class DailyRewardManager final : public TimeRequester {
 public:
  static Type Describe();

  void SetInternetTime(DateTime now) override;
  void ShowDailyRewardManually();
  void ShowRewardBtn(bool shown = true);

  void Started() override;

 private:
  void ActiveDailyReward();
  void OpenPanel();

  DateTime now_;
  Ref<DailyRewardUI_Integrator> calendar_;
  bool readyToShowDailyRewardDuringGame = true;
};

// The gift that hops where the calendar can be opened by hand.
class ManualDailyReward final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> elixir;  // makes room for it

  void OnclickDailyRewardButton();
  void ActivateDailyRewardButton(bool);
};

}  // namespace tumbro
