/*
 * Gives the boosters' figures the few moves that their animations ask for: current that shrinks, a
 * creature that turns, and the food it thinks of. Describe ties each field to a name, and the
 * methods rely on those references being set.
 */
#include "effects/BoosterFigures.h"

#include <cmath>

#include "engine/scene/BrickDesign.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Type SmasherPrefab::Describe() {
  return Described<SmasherPrefab>("SmasherPrefab", {Field("figure", &SmasherPrefab::figure),
                                                    Field("Effect_Softstar", &SmasherPrefab::effect_Softstar)});
}

Type ElectricBoosterPrefab::Describe() {
  return Described<ElectricBoosterPrefab>(
      "ElectricBoosterPrefab", {Field("prefabElectricGround", &ElectricBoosterPrefab::prefabElectricGround)});
}

void ElectricBoosterPrefab::ScaleElectricEffectDown(float delay, float seconds) {
  The<Tweens>()
      .ScaleTo(*prefabElectricGround->node, {.1f, .1f}, seconds)
      .Delayed(delay)
      .Eased(ease::InQuad)
      .OnComplete([this] { prefabElectricGround->rate = 100; });
}

Type CollectorPrefab::Describe() {
  return Described<CollectorPrefab>("CollectorPrefab", {Field("figure", &CollectorPrefab::figure),
                                                        Field("MagicEffect", &CollectorPrefab::magicEffect)});
}

void CollectorPrefab::RotateSquirrel(float targetPosX) {
  bool left = node->place.position.x > targetPosX;
  LogInfo(left ? "Rotate Left" : "Rotate Right");
  float& width = figure->node->place.scale.x;
  // Positive width looks left, negative right. Starting from the absolute value keeps the size and
  // lets repeated calls agree instead of flipping back.
  width = left ? std::abs(width) : -std::abs(width);
}

void CollectorPrefab::LongFor(int colour) {
  // Colours run from 0 to 4, and one part is shown for a match. A colour outside that range hides
  // all five.
  for (int each = 0; each < 5; each++) {
    figure->PartNamed("food-" + ColourName(each)).shown = each == colour ? Rig::Shown::Always : Rig::Shown::Never;
  }
}

}  // namespace tumbro
