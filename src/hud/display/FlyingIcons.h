// Small pictures that carry what a move has earned to where it is counted. Each flies by itself once it is there, and
// removes itself.
#pragma once
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

struct Reward;

// To the score.
class ComboScoreIcon final : public Component {
 public:
  static Type Describe() { return Described<ComboScoreIcon>("ComboScoreIcon", {}); }
  void Started() override;
};

// To the clock: a second more.
class ComboTimeIcon final : public Component {
 public:
  static Type Describe() { return Described<ComboTimeIcon>("ComboTimeIcon", {}); }
  void Started() override;
};

// To the gem counter.
class BonusGemIcon final : public Component {
 public:
  static Type Describe() { return Described<BonusGemIcon>("BonusGemIcon", {}); }
  void Started() override;
};

// To a place on its dialog, fading on the way.
class AnimatedGem final : public Component {
 public:
  static Type Describe() {
    return Described<AnimatedGem>("AnimatedGem", {Field("destination", &AnimatedGem::destination)});
  }
  Vec2 destination;
  void Started() override;
};

// A present on one of its ways, `seconds` long.
class PresentIcon final : public Component {
 public:
  static Type Describe() { return Described<PresentIcon>("PresentIcon", {Field("gem", &PresentIcon::gem)}); }
  std::string gem;  // the picture of a present of gems

  void InitiateFromBlockToPanel(const Reward&, float seconds);
  void InitiateFromBlockToPopup(const Reward&, float seconds);
  void InitiateFromPopupToPanel(const Reward&, float seconds);
  void InitiateFromPanelToBottomUI(const Reward& present, float seconds) { ToBottomUI(present, .4f, seconds); }
  void InitiateFromPopoupToBottomUI(const Reward& present, float seconds) { ToBottomUI(present, 1, seconds); }

 private:
  void ToBottomUI(const Reward&, float scale, float seconds);
  void Begin(const Reward&, float scale, float seconds);
};

}  // namespace tumbro
