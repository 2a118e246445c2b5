/*
 * Lights the dots below the node up to the level: of five dots at level 2, those with index 0 and
 * 1 are on.
 */
#include "village/menus/TribeElementLevelProgressionBar.h"

#include "platform/base/Named.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type TribeElementLevelProgressionBar::Describe() {
  return Described<TribeElementLevelProgressionBar>("TribeElementLevelProgressionBar", {});
}

void TribeElementLevelProgressionBar::InitBar(int currentLevel) {
  for (auto& dot : node->Children()) {
    // Level 0 lights none, and a level above the number of dots lights them all.
    bool reached = dot->SiblingIndex() < currentLevel;
    dot->Get<Image>()->sprite = reached ? "village/pip-on"_picture : "village/pip-off"_picture;
  }
}

}  // namespace tumbro
