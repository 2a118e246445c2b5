/*
 * Passes what happens to a node on to one part of a rig. The node's place at creation counts as
 * rest, and each painting hands over only the difference from it, while enabling and disabling
 * decide whether the part is shown.
 */
#include "engine/scene/MonsterPart.h"

namespace tumbro {

Type MonsterPart::Describe() {
  return Described<MonsterPart>(
      "MonsterPart",
      {Field("rig", &MonsterPart::rig), Field("part", &MonsterPart::part), Field("sprite", &MonsterPart::sprite),
       Field("asleep", &MonsterPart::asleep), Field("unit", &MonsterPart::unit)});
}

void MonsterPart::Created() {
  rest_ = node->place;
}

void MonsterPart::BecameEnabled() {
  // A sleeping part is forced into view while enabled and left to the clip otherwise; other parts
  // follow the clip while enabled and are hidden otherwise.
  if (rig) rig->PartNamed(part).shown = asleep ? Rig::Shown::Always : Rig::Shown::ByClip;
}

void MonsterPart::BecameDisabled() {
  if (rig) rig->PartNamed(part).shown = asleep ? Rig::Shown::ByClip : Rig::Shown::Never;
}

// Nothing needs to know before it is seen.
void MonsterPart::Paint(Painter&, const Look&) {
  if (!rig) return;
  Rig::Part& changed = rig->PartNamed(part);
  const Place& now = node->place;
  // Its own unit comes first, then the rig's, then 104: a move of .5 is then 52 pixels.
  float pixels = unit > 0 ? unit : rig->unit > 0 ? rig->unit : 104;
  changed.move = (now.position - rest_.position) * pixels;
  changed.turn = now.rotation - rest_.rotation;
  // A ratio, so the scale at rest must not be 0.
  changed.scale = {now.scale.x / rest_.scale.x, now.scale.y / rest_.scale.y};
  if (!sprite.empty()) changed.picture = sprite;
}

}  // namespace tumbro
