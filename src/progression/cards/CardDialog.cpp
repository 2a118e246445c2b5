/*
 * Drops the card pictures once the last open card dialog is destroyed.
 */
#include "progression/cards/CardDialog.h"

#include "platform/base/Services.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/World.h"
#include "progression/cards/CardCollections.h"

namespace tumbro {

void CardDialog::Destroyed() {
  VillageDialog::Destroyed();
  // Card dialogs can lie on top of each other and share these groups, so any other one found keeps
  // them all loaded.
  for (CardDialog* other : The<World>().FindComponents<CardDialog>()) {
    if (other != this) return;  // needs them still
  }
  for (const char* group : {"cards", "cards-0"}) The<Pictures>().DropGroup(group);
  for (const CardCollection& collection : The<CardCollections>().GetCardCollections()) {
    The<Pictures>().DropGroup("cards-" + std::to_string(collection.id));
  }
}

}  // namespace tumbro
