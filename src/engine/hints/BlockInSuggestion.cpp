/*
 * Runs a repeating hint on a brick, with a ghost, a light and an arrow as extras. Nudge starts
 * itself again after each pause until EndAnimation cancels it, puts the brick back and destroys
 * the extras. The tween and the delayed call share one name, and both have to be cancelled.
 */
#include "engine/hints/BlockInSuggestion.h"

#include <cmath>
#include <string>

#include "engine/scene/BrickGhost.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr const char* nudging = "hint";

void Remove(Ref<Node>& shown) {
  if (shown) shown->world.Destroy(*shown);
  shown = nullptr;
}

}  // namespace

void BlockInSuggestion::ShowAnimation(int columns) {
  if (on) {
    return LogError("This Block " + node->name +
                    "shows the animation now and recieves another request for showing animation");
  }
  on = true;
  direction = columns;
  // Taken before the first nudge moves the brick, since EndAnimation returns it to this place.
  firstPos = node->place.position;
  Nudge();

  float length = node->place.scale.x, side = direction > 0 ? 1 : -1;
  destinationShadow = MakeGhost(*node);
  destinationShadow->place.position.x += float(direction);
  Templates& templates = The<Templates>();
  effect = templates.Make("engine/HintLight"_template, *node, [&](Node& light) {
    // Undoes the brick's own stretch: at length 4 the light gets .25, and 4 * .25 = 1.
    light.place.scale.x = 1 / length;
    light.Get<Image>()->sprite = "effects/brick-glow-" + std::to_string(int(std::lround(length)));
  });
  arrow = templates.Make("engine/HintArrow"_template, *node->Parent(), [&](Node& pointer) {
    // Half the brick and half a cell more: length 3 to the left gives (1.5 + .5) * -1 = -2.
    pointer.place.position = firstPos + Vec2{(length * .5f + .5f) * side, 0};
    pointer.Get<Image>()->flipX = direction < 0;
  });
}

// Four times there and back, and after a pause again.
void BlockInSuggestion::Nudge() {
  constexpr float reach = .12f, oneWaySeconds = .3f, pauseSeconds = 3;
  constexpr int nudges = 4;
  The<Tweens>()
      .MoveBy(*node, {direction > 0 ? reach : -reach, 0}, oneWaySeconds)
      .BackAndForth(2 * nudges)
      .Named(nudging)
      .OnComplete([this] {
        After(
            pauseSeconds, [this] { Nudge(); }, nudging);
      });
}

void BlockInSuggestion::EndAnimation() {
  // Disabling the brick leads here even without a hint, and firstPos would then be out of date.
  if (!std::exchange(on, false)) return;
  The<Tweens>().Cancel(*node, nudging);
  CancelCalls(nudging);
  node->place.position = firstPos;
  Remove(destinationShadow);
  Remove(arrow);
  Remove(effect);
}

}  // namespace tumbro
