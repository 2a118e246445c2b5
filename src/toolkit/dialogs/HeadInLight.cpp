/*
 * Rearranges a panel once, on creation, if a game stands and nothing holds the touches: the shade
 * turns transparent, a Lookout is made on its node, and the panel moves down.
 */
#include "toolkit/dialogs/HeadInLight.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {

void HeadInLight::Created() {
  constexpr float chin = 400;
  BoardLock& board = The<BoardLock>();
  if (!board.GameStands() || board.Holders(BoardLock::Touches) > 0) return;  // another dialog hides the head
  shade->colour.a = 0;
  The<Templates>().Make("toolkit/Lookout"_template, *shade->node);
  // The pivot is the middle of the top edge, so a taller panel grows downwards, away from the
  // head.
  panel->place.pivot = {.5f, 1};
  panel->place.position = {0, chin};
}

}  // namespace tumbro
