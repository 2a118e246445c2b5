/*
 * Makes the single records findable as services under their own types, and describes all five as
 * fields for code that handles records generically.
 */
#include "persistence/PlayerRecords.h"

#include "platform/base/Services.h"

namespace tumbro {

PlayerRecords::PlayerRecords() = default;
PlayerRecords::~PlayerRecords() = default;

// The saved game gets no name of its own here: it is reached through `PlayerRecords`.
void PlayerRecords::Init() {
  auto& services = Services::Current();
  services.Name(userPref);
  services.Name(gameBoosters);
  services.Name(cards);
  services.Name(tribe);
}

Type PlayerRecords::Describe() {
  return Described<PlayerRecords>(
      "PlayerRecords",
      {Field("UserPref", &PlayerRecords::userPref), Field("GameBoosters", &PlayerRecords::gameBoosters),
       Field("Cards", &PlayerRecords::cards), Field("Tribe", &PlayerRecords::tribe),
       Field("SavedGameInProgress", &PlayerRecords::savedGameInProgress)});
}

}  // namespace tumbro
