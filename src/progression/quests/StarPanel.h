#pragma once
#include <optional>

#include "platform/motion/Particles.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "progression/season/BattlePassManager.h"

namespace tumbro {

// Slides in at the screen's left edge: how many stars the season's stage has, and where new ones land.
class SliderStartBattlePass final : public Component {
 public:
  static Type Describe();

  Ref<Label> currentStarTxt;
  Ref<Node> star;
  Ref<Particles> glints;
  std::function<void(std::optional<int32_t> completed)> counted;  // a star has been seen; the stage that it completed

  void Open();
  void CloseAfter(float seconds);
  void Hop();            // something touches its star
  void OnReceiveStar();  // the one of a finished pack. It counts once it has been paid

  void Created() override;

 private:
  void OnLoad();
  void CountStar();

  int32_t needed_ = 0;
  bool landed_ = false;
  std::optional<StarEarned> earned_;
};

}  // namespace tumbro
