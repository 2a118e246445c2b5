// Score, level and what there is to beat: along the top of the game screen.
#pragma once
#include <string>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

class TopMenu final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtCurrentScore;
  Ref<Image> pnlScoreHalo;
  Ref<Slider> sliderLevelUp;
  Ref<Label> txtCurrentLevel;
  Ref<Label> txtLevelMultiplier;  // on the badge: its parent
  Ref<Label> txtHighScoreDefinition_TopMenu;
  Ref<Label> txtHighScore_TopMenu;
  Ref<Label> txtRemainingTime_TopMenu;
  Ref<Node> clock;   // of a timed game
  Ref<Node> record;  // the cup that comes once the best score is beaten

  void Created() override;

 private:
  void Begin();
  void ShowScore();
  void ShowProgress();
  void ShowLevel();
  void ShowLevelUp();

  void ShowScoreToBeat(const std::string& caption, int32_t score);
  void ShowClock();
  void WriteTime(int seconds);

  void CountTo(int32_t score);
  void RaiseBest(int32_t score);
  void PulseHalo();

  int32_t shownScore_ = 0;
  int32_t shownBest_ = -1;  // -1: another's score stands there
};

}  // namespace tumbro
