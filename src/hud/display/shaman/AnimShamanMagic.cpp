/*
 * Plays the shaman's magic on one brick and then removes it from the game. The booster entry in
 * AnimTimingManager and the timed game's Wait are set at the start and lifted together in a
 * delayed call after time1 + time2, 4 seconds in all. That call hangs on Main and holds the brick
 * by its own reference, so it doesn't need this object any more. Progress is saved after the
 * removal.
 */
#include "hud/display/shaman/AnimShamanMagic.h"

#include "engine/scene/BrickFace.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/Main.h"
#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Rig.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/time/DelayExecute.h"

namespace tumbro {
namespace {

constexpr float time1 = .5f;  // until it rises, and at the end until the music is back
constexpr float time2 = 3.5f;

}  // namespace

void AnimShamanMagic::ExecuteAnimation() {
  Main* main = SingletonManager::Get<Main>();
  // Checked before anything is held, because the delayed call that lets go again needs Main.
  if (!target_ || !main) return;
  LogInfo("AnimShaman Executing");
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::ShamanDestroy);
  The<SoundTrigger>().PlayShamanPower(false);
  GameEngineTimeBased::Wait(true);
  if (Node* shaman = main->node->world.Find("shamanOnGame")) {
    shaman->Get<Rig>()->Play("magic");
    shaman->Get<Rig>()->Queue("idle");
  }

  Node& brick = *target_;
  // The node's name is the brick's id in digits; std::stoi throws on a name that doesn't start
  // with a number.
  int length = BrickLengthOf(std::stoi(brick.name));
  The<Templates>().Make("effects/ShamanGlow"_template, brick, [length](Node& glow) {
    // A brick of length 4 gets a glow at a quarter of its width and the picture brick-glow-4, so a
    // picture has to exist for every length that can be chosen.
    glow.place.scale.x = 1 / float(length);
    glow.Get<Image>()->sprite = "effects/brick-glow-" + std::to_string(length);
  });
  brick.place.z = -5;
  if (auto* face = brick.Get<BrickFace>()) face->Show(BrickFace::Eyes::Up, time1 + time2);
  The<Tweens>().MoveTo(brick, {brick.place.position.x, destinationHeight}, time2).Delayed(time1).Eased(ease::InCirc);
  main->After(time1 + time2, [main, target = target_] {
    // The brick may have gone in the meantime. Then nothing is destroyed, but the waiting still
    // has to end.
    if (target) TakeAndDestroy(std::stoi(target->name));
    The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::ShamanDestroy);
    GameEngineTimeBased::Wait(false);
    The<IOManager>().SaveGameProgress();  // not before: whoever is cut short here still has his power
  });
  // Music belongs to no scene: it comes back in any case.
  DelayExecute::ExecuteAfter([] { The<SoundTrigger>().SetMusicOn(); }, time1 + time2 + time1);
}

}  // namespace tumbro
