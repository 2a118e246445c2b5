/*
 * Declares the bar for a picture's progress and the check points along it. Init sets the start,
 * Increase raises the target by one piece, and Update lets the bar follow.
 */
#pragma once
#include <vector>

#include "activity/jigsaw/PuzzleProgress.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// A layer's end on the bar, with what it brings.
class PuzzleProcessCheckPoint final : public Component {
 public:
  static Type Describe();
  Ref<Node> On, Off;
  Ref<Image> RewardIcon;
  Ref<Label> RewardNumText;

  void Init(const Reward&);
  void Reach(bool animate);
  bool Reached() const { return _value; }

 private:
  bool _value = false;
};

// How much of the picture is there.
class PuzzleProcessBar final : public Component {
 public:
  static Type Describe();
  Ref<Slider> ProcessBar;
  Ref<Node> CheckPointContainer;

  void Init(const PuzzleProgress&);
  void Increase() { ++CurrentValue; }
  // The layer must be one for which Init has made a point.
  Node* CheckPoint(int layer) const { return _checkPointList[layer]->node; }
  void Update() override;

 private:
  void Show(bool animate);

  int CurrentValue = 0;
  float _animatedValue = 0;
  // Not 0, because Show divides by it.
  int _totalNeedValue = 1;
  // Runs parallel to _checkPointList, one entry per layer: the pieces needed up to that layer's
  // end.
  std::vector<int> _checkPointShowNeedValues;
  std::vector<Ref<PuzzleProcessCheckPoint>> _checkPointList;
};

}  // namespace tumbro
