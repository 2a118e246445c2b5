// What is seen of a building: its present level, how it feels a tap, and how it grows.
#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "toolkit/motion/TWEEN.h"

namespace tumbro {

class TribeElements;

class VisualPart final : public Component {
 public:
  static Type Describe();

  Ref<Image> permanentSprite;

  float Roof() const;  // its highest point, above the foot
  void LiveABit();

  void Created() override;

 private:
  void ShowLevel();
  void OnClickAnimation();
  void ShowParticleEffect();  // builders at work
  void OnUpgradeAnimation();
  void ScaleUp();
  void Scale(const char* name, float from, float to, float seconds, Pattern, float power, OnFinish = {});

  Ref<TribeElements> building;
  Ref<TWEEN> tween;
};

}  // namespace tumbro
