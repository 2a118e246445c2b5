#include "hud/display/GameHud.h"

#include <exception>

#include "engine/levels/LevelFlow.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/BlowingTimeCounter.h"
#include "hud/display/BoardAlarm.h"
#include "hud/display/FlyIns.h"
#include "hud/display/GemCounter.h"
#include "hud/display/LevelBackground.h"
#include "hud/display/RichTextHelper.h"
#include "hud/display/TopMenu.h"
#include "hud/display/TutorialCanvas.h"
#include "hud/flow/ExtraTimeProposal.h"
#include "hud/flow/LevelEnd.h"
#include "hud/results/PanelGameOver.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

template <class C, class F>
void With(F&& use) {
  if (auto* found = SingletonManager::Get<C>()) use(*found);
}

Board& TheBoard() {
  return The<GameData>().board;
}

template <class F>
void InTutorial(const char* step, F&& use) {
  if (auto* tutorial = SingletonManager::Get<TutorialCanvas>()) return use(*tutorial);
  LogError("there is a problem in tutorial system in " + std::string(step));
}

// At a few early games there are tips.
bool TipsAreDue(const UserPref& player) {
  int starts = player.count_TotalGameStart;
  return starts == 3 || starts == 6 || starts == 9;
}

}  // namespace

// Start and tutorial

void GameHud::ShowLevelStartModal() {
  const GameData& game = The<GameData>();
  const UserPref& player = Player();
  std::string first, second;
  if (!game.tutorialMode && game.board.gameMode == GameModeEnum::Normal) {
    first = Texts::Format("txt_BestScoreIs", "");  // the number stands below
    second = FormatNumber(The<ScoreManager>().GetHighScoreOfTheme(), "N0");
  } else if (!game.tutorialMode && game.board.gameMode == GameModeEnum::TimeBased) {
    first = Texts::Format("txt_BestScoreIs", player.userTimedHighScore);
    second = Texts::Get("txt_GameStartTimed");
  }
  if (!game.board.IsActivity() && TipsAreDue(player)) The<LevelManager>().ShowTutorialThirdStep();
  if (game.next.currentChallengeData) {
    UILoader::Instance().PushDialog("hud/CanvasLevelStart"_template);
    return;
  }
  The<CanvasManager>().ShowLevelStartLite(second, first);
}

void GameHud::ShowTutorial1stStepModal() {
  if (auto* tutorial = TutorialCanvas::Open()) tutorial->ShowTutorial1stStepModal();
}

void GameHud::ShowTutorialEndWithCurtainAnimation() {
  InTutorial("CurtainAnimation", [](auto& tutorial) { tutorial.ShowTutorialEndWithCurtainAnimation(); });
}

// Score, level, time and stocks

void GameHud::writeCurrentScoreToGUI() {
  With<TopMenu>([](TopMenu& menu) {
    int32_t score = TheBoard().currentScore;
    menu.CountTo(score);
    menu.PulseHalo();
    menu.ShowProgress(The<GameData>().Levels().Progress(score));
  });
}

void GameHud::WriteCurrentLevelOnUI() {
  if (TheBoard().IsActivity()) return;
  With<TopMenu>([](TopMenu& menu) { menu.ShowLevel(TheBoard().currentLevel); });
}

void GameHud::WriteLevelUpToGUI() {
  With<RichTextHelper>([](RichTextHelper& words) { words.PopLevelUpString(TheBoard().currentLevel); });
  WriteCurrentLevelOnUI();
  WriteProcessCurrentLevelBgDesignonUI();
  With<TopMenu>([](TopMenu& menu) {
    menu.ShowProgress(The<GameData>().Levels().Progress(TheBoard().currentScore));
    menu.ShowLevelUpEffect();
  });
}

void GameHud::WriteHighScoreToGamePlayGUI(int highScore) {
  With<TopMenu>([&](TopMenu& menu) { menu.ShowBest(highScore); });
}

void GameHud::WriteChallengedScoreToGamePlayGUI(int theirScore) {
  With<TopMenu>([&](TopMenu& menu) { menu.ShowScoreToBeat(Texts::Get("txt_Beat"), theirScore); });
}

void GameHud::WriteTimeRemaningToGUI(int) {
  With<TopMenu>([](TopMenu& menu) { menu.ShowClock(); });
}

void GameHud::UpdateTimeRemainingOnGUI(int seconds) {
  With<TopMenu>([&](TopMenu& menu) { menu.WriteTime(seconds); });
}

void GameHud::WriteBoostersGemsToGUI() {
  int32_t gems = Player().gems;
  With<GemCounter>([&](GemCounter& counter) { counter.CountTo(gems); });
  for (auto* boosters : The<World>().FindComponents<BlowingTimeCounter>()) boosters->RefreshSoon();
  if (!The<GameData>().gameOverActive) return;
  try {
    With<PanelGameOver>([](PanelGameOver& results) { results.WriteGems(); });
  } catch (const std::exception& error) {
    LogWarning(std::string("WriteBoostersGemsToGUI exception : ") + error.what());
  }
}

void GameHud::ChangeBoosterBackgroundDominantColor(int maxColorId) {
  const Skin& skin = The<SkinManager>().GetCurrentSkin();
  With<BlowingTimeCounter>([&](BlowingTimeCounter& boosters) {
    boosters.ShowCollector(skin.GetBoosterSpriteCleanColor(maxColorId));
  });
}

void GameHud::WriteProcessCurrentLevelBgDesignonUI() {
  const GameData& game = The<GameData>();
  if (game.board.IsActivity()) return;
  With<LevelBackground>([&](LevelBackground& background) {
    background.ShowLevel(game.board.currentLevel, game.IsWinter(), Player().selectedSkinIndex);
  });
}

void GameHud::SetBackGroundBasedOnSkin(int index) {
  const GameData& game = The<GameData>();
  if (game.board.IsActivity()) return;
  With<LevelBackground>([&](LevelBackground& background) {
    background.SetBackGroundBasedOnSkin(index < 0 ? game.board.currentLevel : index + 1,
                                        Player().selectedSkinIndex);
  });
}

// The board is nearly full

void GameHud::ManageBoardAlarm() {
  With<BoardAlarm>([](BoardAlarm& alarm) { alarm.ManageBoardAlarm(); });
}

void GameHud::EnableBoardAlarmTimed(int howMany) {
  With<BoardAlarm>([&](BoardAlarm& alarm) { alarm.EnableBoardAlarmTimed(howMany); });
}

void GameHud::EnableBoardAlarm(bool canProposeBooster) {
  With<BoardAlarm>([&](BoardAlarm& alarm) { alarm.EnableBoardAlarm(canProposeBooster); });
}

void GameHud::DisableBoardAlarm(bool openMouthWideOpen) {
  With<BoardAlarm>([&](BoardAlarm& alarm) { alarm.DisableBoardAlarm(openMouthWideOpen); });
}

// The end of a game

void GameHud::FindAndAnimateCrashedBlocksForRevival() {
  The<LevelEnd>().FindAndAnimateCrashedBlocksForRevival();
}

void GameHud::FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) {
  The<LevelEnd>().FindAndAnimateCrashedBlocksOnGameOver(boardCleared);
}

void GameHud::CancelRevivalOption() {
  The<LevelEnd>().CancelRevivalOption();
}

void GameHud::HideRevivalPopupAndContinueGameFlow() {
  The<LevelEnd>().HideRevivalPopupAndContinueGameFlow();
}

void GameHud::ShowGameOverFull() {
  The<LevelEnd>().ShowGameOverFull();
}

void GameHud::DiscardExtraTimeProposal() {
  The<GameData>().now.currentGameExtraTimeGiven = true;
  With<ExtraTimeProposal>([](ExtraTimeProposal& proposal) { proposal.Hide(); });
}

// What flies in

void GameHud::PopRisingPointMultiplier(int multiplier) {
  With<RichTextHelper>([&](RichTextHelper& words) { words.PopRisingPointMultiplier(multiplier); });
}

void GameHud::PopComboIconForEndless(int count) {
  The<FlyIns>().PopComboIconForEndless(count);
}

void GameHud::PopExtraTimeIcon(int count) {
  The<FlyIns>().PopExtraTimeIcon(count);
}

void GameHud::PopGemAnimationFromBlock(int, int32_t bonusBrickId) {
  The<FlyIns>().PopGemAnimationFromBlock(bonusBrickId);
}

void GameHud::PopGemHolderAnimation(int gemsToAdd, float delay) {
  With<GemCounter>([&](GemCounter& counter) {
    counter.DropGem(delay, [this, &counter, gemsToAdd] {
      counter.PopGemEarnedText(gemsToAdd);
      WriteBoostersGemsToGUI();
    });
  });
}

void GameHud::PopGemEarnedText(int gemsEarned) {
  With<GemCounter>([&](GemCounter& counter) { counter.PopGemEarnedText(gemsEarned); });
}

void GameHud::PopPresentGemAnimationFromBlock(const Reward& present, int32_t bonusBrickId) {
  The<FlyIns>().PopPresentGemAnimationFromBlock(present, bonusBrickId);
}

void GameHud::PopPresentGemAnimationFromBlockToPopup(const Reward& present, int32_t bonusBrickId) {
  The<FlyIns>().PopPresentGemAnimationFromBlockToPopup(present, bonusBrickId);
}

void GameHud::PopPresentGemAnimationFromPopupToPresentPanel(const Reward& present) {
  The<FlyIns>().PopPresentGemAnimationFromPopupToPresentPanel(present);
}

void GameHud::PopPresentGemAnimationFromPresentPanel(const Reward& present, std::string_view fromLocation) {
  The<FlyIns>().PopPresentGemAnimationFromPresentPanel(present, fromLocation);
}

}  // namespace tumbro
