// The results of a classic or timed game, and what to do next. It pays out the game's experience, which brings up the
// rank dialog, after a new rank the chest, and the shamo counter.
#pragma once
#include <cstdint>
#include <string>

#include "engine/state/SceneCommand.h"
#include "hud/results/XPRankCircle.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"
#include "toolkit/animations/FadeInFadeOut.h"

namespace tumbro {

class PanelGameOver final : public Component {
 public:
  static Type Describe();
  // The panel's pictures are large: called when a game begins to end, this has them there in time.
  static void Prepare();
  static void PayUnseen();  // all that it pays, for whoever shows less of it

  Ref<Label> txtTitle;
  Ref<Label> txtCurrentGameScore;
  Ref<Label> txtGameOverFullHighScore;
  Ref<Image> pnlEffectPnlGOFull;
  Ref<Node> btnGameoverFullShareHighlight;
  Ref<Node> pnlGameOverFullShamanHolder;
  Ref<Node> imgBaloonGameOverFull;
  Ref<XPRankCircle> pnlRankCircleGameOver;
  Ref<Node> imgNewBest;
  Ref<FadeInFadeOut> rays;
  Ref<Node> pnlPiggyBank;
  Ref<Label> txtCurrentGems;
  Ref<Button> btnGoToActivity;
  Ref<Button> mapButton;

  // `highscore` is the best score before this game; `message` begins with the title.
  void init(int32_t score, int32_t highscore, const std::string& message);

  void GameOverFullRestart_Clicked();
  void ClickHomeButton();
  void Btn_ShowLeaderboard_Clicked();
  void Btn_BuyGems_Clicked();
  void Btn_ShowSettings_Clicked();
  void Btn_PiggyBank_Clicked();
  void Btn_Share_Clicked();
  void BtnGoToActivityClicked();
  void OpenMaskSelection();

  void Created() override;

 private:
  void ShowNewBest();
  void Flash();
  void CountScore(int32_t score);
  void WriteMessage(const std::string& message, int32_t best);
  void PayExperience(int32_t score);
  static void PayVillageBonus();
  void WriteGems();
  void WakeShaman();
  void ShowBalloon();
  void ShowOffers();
  void Leave(SceneCommandEnum next, CommandReferrer = CommandReferrer::None);

  int32_t score_ = 0;  // the board forgets it when the player looks at the map
};

}  // namespace tumbro
