#include "progression/cards/CardDialog.h"

#include "platform/paint/Pictures.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"
#include "progression/cards/CardCollections.h"

namespace tumbro {
namespace {

template <class F>
void ForEachGroup(F&& act) {
  act("cards");
  act("cards-0");
  for (const CardCollection& collection : The<CardCollections>().GetCardCollections()) {
    act("cards-" + std::to_string(collection.id));
  }
}

}  // namespace

void CardDialog::Created() {
  ForEachGroup([](const std::string& group) { The<Pictures>().LoadInBackground(group); });
}

void CardDialog::Destroyed() {
  VillageDialog::Destroyed();
  for (CardDialog* other : The<World>().FindComponents<CardDialog>()) {
    if (other != this) return;  // needs them still
  }
  ForEachGroup([](const std::string& group) { The<Pictures>().DropGroup(group); });
}

}  // namespace tumbro
