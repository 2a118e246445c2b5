// The seven days of the calendar.
#pragma once
#include <string>
#include <vector>

#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "progression/gifts/BasicRewardItem.h"
#include "progression/gifts/DailyCalendar.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// One day: taken, today's, or ahead with its chest shut.
class RewardDay final : public Component {
 public:
  static Type Describe();

  // Counts from 1, and is compared with DailyCalendar::week to know the last day.
  int32_t day = 1;
  Ref<Image> frame;
  Ref<Node> light, sparks, seen, Chest;
  Ref<Label> myText;
  Ref<Copies> items;

  void SetDeactivate(RewardProvider::Package);
  void SetAsCurrentReward(RewardProvider::Package);
  void ShowInitialAnimation();
  // Looks up what stands below `items` at this moment, so ask before a flight takes them away.
  std::vector<Ref<BasicRewardItem>> GetCurrentReward() const;

  void Created() override;

 private:
  void ExchangeChestWithReward(RewardProvider::Package);
};

class DailyRewardUI_Integrator final : public Dialog {
 public:
  static Type Describe();

  // In the order of the week: the index here is also the index in the stored packages and the
  // number that DailyCalendar::Today gives.
  std::vector<Ref<RewardDay>> daysReward;
  Ref<Label> caption;
  Ref<Node> board, shaman;  // drops in, slides in

  void LoadReward(DateTime now, bool welcomeBack);
  void ShowReward();  // takes today's
  // Stays false if the panel closed because Take gave nothing.
  bool IsRewardShown() const { return isRewardShown; }

 private:
  Routine ShowTheDayRewardAnimation();

  // Set by LoadReward; ShowReward takes the gift with this time, not with that of the press.
  DateTime now_;
  bool isRewardShown = false;
};

}  // namespace tumbro
