/*
 * Tells the player, in a short message just above the button, that the place behind it is still
 * closed.
 */
#include "hud/display/NotOpenYet.h"

#include "platform/scene/Node.h"
#include "toolkit/dialogs/UIGameMessage.h"

namespace tumbro {

Type NotOpenYet::Describe() {
  return Described<NotOpenYet>("NotOpenYet", {}, {Operation("Say", &NotOpenYet::Say)});
}

void NotOpenYet::Say() {
  constexpr float middle = 3.5f, above = 1.3f;
  UIGameMessage::DisplayMessage("txt_NotOpenYet", {middle, node->WorldPosition().y + above}, 1.5f);
}

}  // namespace tumbro
