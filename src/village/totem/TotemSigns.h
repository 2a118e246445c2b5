// What stands before a totem of the old kind: how long its upgrade still takes, or how soon it gives something again.
#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

class TribeElements;

class TimePlank final : public Component {
 public:
  static Type Describe();

  Ref<Slider> barFill;
  Ref<Label> timeText;

  void UpdateInfo(double remaining, double whole);  // in seconds
};

class BoardOfUpgrading final : public Component {
 public:
  static Type Describe();

  Ref<TimePlank> plank;
  Ref<Node> FinishNow;  // only at the building that was tapped last
  Ref<Label> EquivalentGem;
  // Some places on the land are too low or too high for them: then they keep between the heights of these nodes.
  bool overridePositionsBar = false, overridePositionsButton = false;
  Ref<Node> upperClamp, lowerClamp;

  void SetupBoard(Vec2 buttonPosition, Vec2 barPosition);  // in the world
  void OnClickFinishNow();
  void Created() override;
  void Started() override;

 private:
  void Show();

  Ref<TribeElements> building;
};

class TotemRewardBubbleLevel5 final : public Component {
 public:
  static Type Describe();

  Ref<TimePlank> plank;

  void Created() override;

 private:
  void Show();

  Ref<TribeElements> building;
};

}  // namespace tumbro
