/*
 * Flies an orb from the booster's button to the middle of the board, lets it hover, and dives it
 * onto the target brick, which is then set off. ExecuteAnimation queues the whole course at the
 * start: Fly lays out the tweens and the rig's clips, while two calls on Main handle the impact
 * and the end. Both calls hold the orb by Ref, so they still do the rest of their work when it has
 * gone.
 */
#include "effects/AnimElectricBooster.h"

#include "effects/BoosterFigures.h"
#include "effects/BoosterUse.h"
#include "engine/state/GameData.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "persistence/AllOrNothing.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr BoosterUse charger{BoosterName::BlowingBrick, "txt_ChargerError"};
constexpr float flight = .6f, hover = 1.5f, dive = .6f, fade = .5f;
// .6 + 1.5 + .6: the orb hits after 2.7 seconds, and End follows at 3.2, when the fade is over.
constexpr float impact = flight + hover + dive;

void Fly(Node& orb, Vec2 target) {
  Tweens& tweens = The<Tweens>();
  tweens.MoveTo(orb, {3.5f, 4.5f}, flight).Eased(ease::InOutQuart);
  tweens.ScaleTo(orb, {1.2f, 1.2f}, flight).Eased(ease::InCirc);
  // The second pair of tweens waits for 2.1 seconds, until the first flight and the hover have
  // passed.
  tweens.MoveTo(orb, target, dive).Delayed(flight + hover).Eased(ease::InCirc);
  tweens.ScaleTo(orb, {.6f, .6f}, dive).Delayed(flight + hover).Eased(ease::InCirc);
  Rig& rig = *orb.Get<Rig>();
  rig.Play("charge");
  rig.Queue("shake");
  rig.Queue("dive");
}

void SetOff(Node& brick) {
  int32_t id = std::stoi(brick.name);
  MakeEffect("effects/ChargerHit"_template, brick.place.position, -5);
  The<GameEngine>().RemoveOneBlowingBrick(id);
}

}  // namespace

void AnimElectricBooster::ExecuteAnimation() {
  LogInfo("Executing Blowing Booster Animation");
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  if (!targetBrickGameObject_) return charger.Refuse();

  Ref<Node> orb = charger.Begin();
  main->After(impact + fade, [orb] {
    if (orb) orb->world.Destroy(*orb);
    charger.End();
  });
  main->After(impact, [orb, target = targetBrickGameObject_] {
    if (orb) The<Tweens>().ScaleTo(*orb, {}, fade).Eased(ease::OutExpo);
    iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactMedium);
    AllOrNothing whole;  // a gem that the blast frees saves the game as well
    if (target) SetOff(*target);
    // Spend stays within the same bracket as the blast, so that the used booster and its effect
    // are stored together.
    charger.Spend();
  });
  The<SoundTrigger>().PlayBlowingBooster();
  Fly(*orb, targetBrickGameObject_->WorldPosition());
  auto* current = orb->Get<ElectricBoosterPrefab>();
  current->After(flight, [current] { current->ActivateElectricity(); });
  // Shrinking begins at .6, the moment the current is switched on, and is done at .975.
  current->ScaleElectricEffectDown(flight, .375f);
}

}  // namespace tumbro
