// Small pictures that carry what a move has earned to where it is counted. Each flies by itself once it is there, and
// removes itself.
#pragma once
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

struct PresentObject;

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

  void InitiateFromBlockToPanel(const PresentObject&, float seconds);
  void InitiateFromBlockToPopup(const PresentObject&, float seconds);
  void InitiateFromPopupToPanel(const PresentObject&, float seconds);
  void InitiateFromPanelToBottomUI(const PresentObject& present, float seconds) { ToBottomUI(present, .4f, seconds); }
  void InitiateFromPopoupToBottomUI(const PresentObject& present, float seconds) { ToBottomUI(present, 1, seconds); }

 private:
  void ToBottomUI(const PresentObject&, float scale, float seconds);
  void Begin(const PresentObject&, float scale, float seconds);
};

}  // namespace tumbro
