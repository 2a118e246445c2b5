// The HUD of the game screen: what the running game shows and hands over to it.
#pragma once
#include <cstdint>
#include <string_view>

namespace tumbro {

struct Reward;

class GUIManager {
 public:
  virtual ~GUIManager() = default;

  // Start and tutorial. Play begins when the player confirms: it sets GameData.GameCanRun.
  virtual void ShowLevelStartModal() {}
  virtual void ShowTutorial1stStepModal() {}
  virtual void ShowTutorialEndWithCurtainAnimation() {}

  // Score, level, time and stocks
  virtual void writeCurrentScoreToGUI() {}
  virtual void WriteCurrentLevelOnUI() {}
  virtual void WriteLevelUpToGUI() {}
  virtual void WriteHighScoreToGamePlayGUI(int /*highScore*/) {}
  virtual void WriteChallengedScoreToGamePlayGUI(int /*theirScore*/) {}
  virtual void WriteTimeRemaningToGUI(int /*time*/) {}        // the clock takes the high score's place
  virtual void UpdateTimeRemainingOnGUI(int /*seconds*/) {}  // what it shows
  virtual void WriteBoostersGemsToGUI() {}
  virtual void ChangeBoosterBackgroundDominantColor(int /*maxColorId*/) {}
  virtual void WriteProcessCurrentLevelBgDesignonUI() {}
  virtual void SetBackGroundBasedOnSkin(int /*index*/) {}  // -1: that of the present level

  // The board is nearly full
  virtual void ManageBoardAlarm() {}  // brings the alarm in line with GameData.DangerZoneList
  virtual void EnableBoardAlarmTimed(int /*howMany*/) {}
  virtual void EnableBoardAlarm(bool /*canProposeBooster*/) {}
  virtual void DisableBoardAlarm(bool /*openMouthWideOpen*/) {}

  // The end of a game. Both clear the board, hold the turn meanwhile, and go on with the screen that fits.
  virtual void FindAndAnimateCrashedBlocksForRevival() {}
  virtual void FindAndAnimateCrashedBlocksOnGameOver(bool /*boardCleared*/) {}
  virtual void CancelRevivalOption() {}
  virtual void HideRevivalPopupAndContinueGameFlow() {}
  virtual void ShowGameOverFull() {}
  virtual void DiscardExtraTimeProposal() {}

  // What flies in
  virtual void PopRisingPointMultiplier(int /*multiplier*/) {}  // takes the place of the one before
  virtual void PopComboIconForEndless(int /*count*/) {}
  virtual void PopExtraTimeIcon(int /*count*/) {}
  virtual void PopGemAnimationFromBlock(int /*gemsToAdd*/, int32_t /*bonusBrickId*/) {}
  virtual void PopGemHolderAnimation(int /*gemsToAdd*/, float /*delay*/) {}
  virtual void PopGemEarnedText(int /*gemsEarned*/) {}
  virtual void PopPresentGemAnimationFromBlock(const Reward&, int32_t /*bonusBrickId*/) {}
  virtual void PopPresentGemAnimationFromBlockToPopup(const Reward&, int32_t /*bonusBrickId*/) {}
  virtual void PopPresentGemAnimationFromPopupToPresentPanel(const Reward&) {}
  virtual void PopPresentGemAnimationFromPresentPanel(const Reward&, std::string_view /*fromLocation*/) {}
};

}  // namespace tumbro
