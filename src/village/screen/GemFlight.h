// Gems that a building gives: they burst out of it in rings, and fly one after the other into the gem counter. They
// have been paid before.
#pragma once
#include <cstdint>
#include <vector>

#include "hud/display/GemCounter.h"
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "toolkit/animations/HitAnimator.h"
#include "toolkit/screens/UISideMenu.h"

namespace tumbro {

class GemCreator;

class GemCounterUI final : public HitReciever {
 public:
  static Type Describe();

  Ref<Label> myText;
  Ref<Node> earned;  // "+10", rises when all have landed
  Ref<BaseAnimation> TextAnimation;
  Ref<GemCounter> wallet;               // always there; counts when all have landed
  bool byPassReceiveAnimation = false;  // too many of them come

  void SetTotalGemCount(int32_t coming);  // the player owns these already
  void Open();
  void OnFinishAnimation();
  void OnReceive(Vec2 hitPosition) override;
  void Created() override;

 private:
  void Write();
  void ShowTextUp();
  void Rest();

  Ref<UISideMenu> mySidePanelController;
  bool counting = false;
  int32_t startValue = 0, counter = 0, totalGemCount = 0;
};

class GemInTribeReward final : public HitAnimator {
 public:
  static Type Describe();

  void Started() override;  // it has come out of the building, and waits
  void Initialize(GemCounterUI&, GemCreator&, bool first, bool last);

 protected:
  void OnEndOffTheAnimation() override;

 private:
  Ref<GemCreator> caller;
  bool firstInQueue = false, lastInQueue = false;
};

class GemCreator final : public Component {
 public:
  static Type Describe();

  Ref<GemCounterUI> counter;

  static bool IsThereAnyGemCreator() { return totalGamCreatorCount > 0; }

  void ShowAnimation(int32_t gems);
  void OnReceiveFirstGem();
  void OnFinishAnimation();

  void Destroyed() override { Land(); }  // perhaps with its scene, on the way

 private:
  void Land();
  void CreateGems(int32_t gems);
  void DrawGemsInCircle(int ring, int32_t gems, float spacing);
  Routine ShowGems(float totalDuration);
  Routine MoveGemsToStartPoint(float totalDuration);

  static inline int totalGamCreatorCount = 0;  // that fly now
  bool flying = false;
  std::vector<Ref<Node>> gemsMovementList;
};

}  // namespace tumbro
