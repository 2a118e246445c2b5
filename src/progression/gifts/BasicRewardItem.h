#pragma once
#include "persistence/Reward.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/animations/HitAnimator.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {

// A reward on a screen: its picture, and "x5". `RewardFlight` sends it to the counter of its kind.
class BasicRewardItem : public Component {
 public:
  static Type Describe();

  Ref<Image> myImage;
  Ref<Label> myText;
  bool toMiddle = false;  // of the screen, before it sets out

  void Initialize(const Reward&);
  const Reward& GetReward() const { return reward_; }

  void MultiplyRewardBy(int32_t factor);  // counts up; who pays does so by itself
  void StartAnimation(float delay) { Run(GoToCounter(delay)); }

 protected:
  virtual std::string GetAppropriateSprite(const Reward&) const;

 private:
  Routine GoToCounter(float delay);

  Reward reward_;
};

// Its way to the counter. Where the scene has none for its kind, it lands at once.
class RewardItemHitAnimator final : public HitAnimator {
 public:
  static Type Describe();

  Ref<Node> Effects;     // a trail, begins with the flight
  Ref<Node> flyingText;  // "+5" rises where it sets out

  void StartAnimation(const Reward&);
  void Started() override;

 protected:
  void OnEndOffTheAnimation() override;

 private:
  void CreateFlyingText();
  void LeaveTrail();

  Reward reward_;
};

}  // namespace tumbro
