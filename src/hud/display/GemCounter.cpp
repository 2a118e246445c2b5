/*
 * Keeps the gem number on screen in step with the player's stock and plays the arrival of new
 * gems. Both listeners are added on creation, and the first count follows at the start. A landing
 * raises stocksChanged itself, so the number climbs through the same listener as after any other
 * change.
 */
#include "hud/display/GemCounter.h"

#include <string>

#include "hud/display/Counting.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

Type GemCounter::Describe() {
  return Described<GemCounter>("GemCounter", {Field("txtCurrentGems", &GemCounter::txtCurrentGems),
                                              Field("GemsIconInGame", &GemCounter::gemsIconInGame),
                                              Field("txtGemsEarnedInGame", &GemCounter::txtGemsEarnedInGame)});
}

void GemCounter::Created() {
  // Kept before any fall moves the icon: each fall is reckoned from this place, so one that cuts
  // into another can't shift where the icon comes to rest.
  if (gemsIconInGame) gemIconInGameStartPosition = gemsIconInGame->place.position;
  The<PlayerNews>().stocksChanged.Add(*this, [this] { CountTo(Player().gems); });
  The<PlayerNews>().gemsLanding.Add(*this, [this](int32_t gems, float delay) { PopGemHolderAnimation(gems, delay); });
}

void GemCounter::Started() {
  CountTo(Player().gems);
}

void GemCounter::CountTo(int32_t gems) {
  Count(*txtCurrentGems, shown_, gems, 1);
}

void GemCounter::PopGemHolderAnimation(int gemsToAdd, float delay) {
  // Without an icon nothing is announced from here either, since takeIn belongs to the fall.
  if (!gemsIconInGame) return;
  constexpr float height = 100;
  Node& icon = *gemsIconInGame;
  Vec2 rest = gemIconInGameStartPosition;
  auto takeIn = [this, gemsToAdd] {
    PopGemEarnedText(gemsToAdd);
    The<PlayerNews>().stocksChanged.Raise();
  };
  The<Tweens>()
      .ValueTo(icon, height, 0, 1,
               [&icon, rest](float above) {
                 icon.place.position = rest + Vec2{0, above};
               })
      .Delayed(delay)
      .Eased(ease::OutBounce)
      .OnStart(takeIn);
}

void GemCounter::PopGemEarnedText(int gemsEarned) {
  if (!txtGemsEarnedInGame) return;
  Label& label = *txtGemsEarnedInGame;
  Node& node = *label.node;
  Tweens& tweens = The<Tweens>();
  // The move hangs on the node and the fade on the label, so both must be cancelled: an old fade
  // that ran on would hide the new text when it completes.
  tweens.Cancel(node);
  tweens.Cancel(label);
  // Two gems that arrive while "+3" is shown make "+5"; once the label is hidden, they make "+2".
  // This must be read before the node is made active below.
  earned_ = gemsEarned + (node.Active() ? earned_ : 0);
  label.SetText("+" + ShownNumber(earned_));
  label.colour.a = 1;
  node.place.position = {0, 30};
  node.SetActive(true);
  tweens.MoveTo(node, {0, 60}, 2).Eased(ease::OutExpo);
  tweens.ValueTo(label, 1, 0, 1, [&label](float alpha) { label.colour.a = alpha; })
      .Delayed(1)
      .Eased(ease::OutExpo)
      .OnComplete([&node] { node.SetActive(false); });
}

}  // namespace tumbro
