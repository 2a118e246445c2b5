// What the boosters' templates carry besides their rigs.
#pragma once
#include "platform/motion/Particles.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct SmasherPrefab final : Component {
  Ref<Rig> figure;
  Ref<Node> effect_Softstar;  // shines while it flies to the board

  static Type Describe();
};

struct ElectricBoosterPrefab final : Component {
  Ref<Particles> prefabElectricGround;  // current below the orb, hidden at first

  static Type Describe();
  void ActivateElectricity() { prefabElectricGround->node->SetActive(true); }
  void ScaleElectricEffectDown(float delay, float seconds);
};

struct CollectorPrefab final : Component {
  Ref<Rig> figure;
  Ref<Node> magicEffect;  // hidden at first

  static Type Describe();
  void LongFor(int colour);
  void RotateSquirrel(float targetPosX);  // looks to where it goes
};

}  // namespace tumbro
