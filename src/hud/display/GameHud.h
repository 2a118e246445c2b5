#pragma once
#include "engine/outside/GUIManager.h"

namespace tumbro {

// Finds what stands in the present scene for each of its operations; where a scene lacks it, nothing happens.
class GameHud final : public GUIManager {
 public:
  void ShowLevelStartModal() override;
  void ShowTutorial1stStepModal() override;
  void ShowTutorialEndWithCurtainAnimation() override;

  void writeCurrentScoreToGUI() override;
  void WriteCurrentLevelOnUI() override;
  void WriteLevelUpToGUI() override;
  void WriteHighScoreToGamePlayGUI(int highScore) override;
  void WriteChallengedScoreToGamePlayGUI(int theirScore) override;
  void WriteTimeRemaningToGUI(int time) override;
  void UpdateTimeRemainingOnGUI(int seconds) override;
  void WriteBoostersGemsToGUI() override;
  void ChangeBoosterBackgroundDominantColor(int maxColorId) override;
  void WriteProcessCurrentLevelBgDesignonUI() override;
  void SetBackGroundBasedOnSkin(int index) override;

  void ManageBoardAlarm() override;
  void EnableBoardAlarmTimed(int howMany) override;
  void EnableBoardAlarm(bool canProposeBooster) override;
  void DisableBoardAlarm(bool openMouthWideOpen) override;

  void FindAndAnimateCrashedBlocksForRevival() override;
  void FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) override;
  void CancelRevivalOption() override;
  void HideRevivalPopupAndContinueGameFlow() override;
  void ShowGameOverFull() override;
  void DiscardExtraTimeProposal() override;

  void PopRisingPointMultiplier(int multiplier) override;
  void PopComboIconForEndless(int count) override;
  void PopExtraTimeIcon(int count) override;
  void PopGemAnimationFromBlock(int gemsToAdd, int32_t bonusBrickId) override;
  void PopGemHolderAnimation(int gemsToAdd, float delay) override;
  void PopGemEarnedText(int gemsEarned) override;
  void PopPresentGemAnimationFromBlock(const Reward&, int32_t bonusBrickId) override;
  void PopPresentGemAnimationFromBlockToPopup(const Reward&, int32_t bonusBrickId) override;
  void PopPresentGemAnimationFromPopupToPresentPanel(const Reward&) override;
  void PopPresentGemAnimationFromPresentPanel(const Reward&, std::string_view fromLocation) override;
};

}  // namespace tumbro
