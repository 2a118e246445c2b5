// The season's road with all its stages and prizes. It opens from its button, and by itself when a stage is complete:
// then the gate moves on, and the two prizes, which are the player's already, can be taken to their counters.
#pragma once
#include <optional>

#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Slider.h"
#include "progression/season/BattlePassItem.h"
#include "progression/season/BattlePassLock.h"
#include "toolkit/animations/FadeInFadeOut.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/Copies.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

class PnlBattlePass final : public Dialog {
 public:
  static Type Describe();
  static void ShowBattlePathPanel(std::optional<int32_t> completed = {});  // that stage, counted from 0

  Ref<Copies> container;
  Ref<ScrollView> scrollRect;
  Ref<Node> completeItem;  // the end of the road
  Ref<BattlePassLock> lock;
  Ref<Countdown> timeTxt;
  Ref<Label> currentLvlText, starsText, prizeName, prizeText, roadText;
  Ref<Slider> starSlider, roadSlider;
  Ref<Copies> fewStars;     // one for each that the stage needs, as long as there is room
  Ref<Node> effectLevelUp;  // while the stars fill
  Ref<FadeInFadeOut> txtForStageOpen;
  Ref<Node> background;        // a touch of it takes the prizes
  Ref<Node> btnClose;          // as soon as it answers
  Ref<Node> wayToStars;        // while there are some to win
  Ref<Node> quests, noQuests;  // in play

  void Initialize(std::optional<int32_t> completed);
  void OnPushBackground();
  void OnPushInfoBtn();  // what quests are
  void Back() override { OnPushBackground(); }
  void HideAndCleanUp() override;

 private:
  void ShowStage(int32_t shown, int32_t stars, int32_t needed);
  void FillStars(float stars);
  void ShowPresentStage();
  void ShowRows();
  void ShowRoadsEnd();
  void SetScrollRect();
  void PlaceLock();
  void Claim();
  Vec2 LockPlace(int32_t stage) const;
  BattlePassItem& Row(int32_t stage) const;
  Routine OpenStage();
  void UnlockProcessForCurrentItem();

  std::optional<int32_t> opened_;  // while its prizes aren't taken
  int32_t reached_ = 0;            // stages, as long as `opened_` waits
  bool isExitAllowed_ = true;
};

}  // namespace tumbro
