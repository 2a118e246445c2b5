// Everything the player owns. The records change their contents, never their place: keep a reference to the service.
#pragma once
#include <optional>

#include "persistence/records/CardCollectionPlayerData.h"
#include "persistence/records/GameBoosters.h"
#include "persistence/records/GameInProgress.h"
#include "persistence/records/TribePref.h"
#include "persistence/records/UserPref.h"

namespace tumbro {

struct PlayerRecords {
  PlayerRecords();
  ~PlayerRecords();

  UserPref userPref;
  GameBoosters gameBoosters;
  CardCollectionPlayerData cards;
  TribePref tribe;
  std::optional<GameInProgress> savedGameInProgress;  // to go on with when the game scene opens

  void Init();  // the driver then finds UserPref, GameBoosters and the others by their own names
  static Type Describe();
};

}  // namespace tumbro
