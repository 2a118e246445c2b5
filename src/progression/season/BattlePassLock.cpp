/*
 * Moves the gate to another place as a timed sequence: bars in, crouch, two halves of a leap, bars
 * out. The tweens run by themselves and the waits between them set the pace, so a changed duration
 * needs its wait changed too. The whole routine takes 1.5 seconds.
 */
#include "progression/season/BattlePassLock.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Type BattlePassLock::Describe() {
  return Described<BattlePassLock>(
      "BattlePassLock", {Field("myBars", &BattlePassLock::myBars), Field("lockPart", &BattlePassLock::lockPart)});
}

Routine BattlePassLock::JumpToPosition(Vec2 goal) {
  Tweens& tweens = The<Tweens>();
  Vec2 drawnIn{0, 1};
  Vec2 whole{1, 1};
  Vec2 crouched{.6f, .6f};
  Vec2 high{1.6f, 1.6f};
  Vec2 landed{.9f, .9f};
  Vec2 midway = (node->place.position + goal) * .5f;
  for (auto& bar : myBars) tweens.ScaleTo(*bar, drawnIn, .375f).Eased(ease::InCubic);
  co_await Seconds(.375);
  tweens.ScaleTo(*lockPart, crouched, .25f).Eased(ease::OutBack);
  co_await Seconds(.25);
  tweens.MoveTo(*node, midway, .25f).Eased(ease::InQuad);
  tweens.ScaleTo(*lockPart, high, .175f);
  co_await Seconds(.25);
  tweens.MoveTo(*node, goal, .25f).Eased(ease::OutQuad);
  tweens.ScaleTo(*lockPart, landed, .25f);
  co_await Seconds(.25);
  // This swing goes on for 1.375 seconds after the routine has ended.
  tweens.ScaleTo(*lockPart, whole, 1.75f).Eased(ease::OutElastic);
  for (auto& bar : myBars) tweens.ScaleTo(*bar, whole, .375f).Eased(ease::OutCubic);
  co_await Seconds(.375);
}

}  // namespace tumbro
