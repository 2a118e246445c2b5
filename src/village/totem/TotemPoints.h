// Wisdom that comes while a totem of the old kind is seen: it flies there as a point, the totem shakes, and a bar tells
// how much the next level still needs.
#pragma once
#include <cstdint>

#include "platform/base/Describe.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Slider.h"
#include "toolkit/animations/HitAnimator.h"

namespace tumbro {

class TotemPointBar final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> cg;
  Ref<Slider> barCurrent;

  void InitBar(int32_t currentAmount, int32_t addedAmount, int32_t maxAmount, int level, int maxLevel);
  void Created() override;

 private:
  void FadeOut();
};

class TotemHitReciever final : public HitReciever {
 public:
  static Type Describe();
  void OnReceive(Vec2 hitPosition) override;
};

// Rises, grows, then flies to the totem.
class HarvestIcon final : public HitAnimator {
 public:
  static Type Describe();
  void Started() override;
};

// Sends off the points. Stands at the totem.
class HarvestAnimator final : public Component {
 public:
  static Type Describe();

  Ref<TotemHitReciever> totem;
  Ref<TotemPointBar> bar;

  void GenerateHarvestIcons(int32_t amount);
  void Created() override;

 private:
  void ShowFloatingText(int32_t amount, Vec2 origin);
};

}  // namespace tumbro
