/*
 * Reaches the player's record inside the `PlayerRecords` service and saves it, passing
 * `CloudCopy::Soon` on as `important`.
 */
#include "persistence/Player.h"

#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Services.h"

namespace tumbro {

UserPref& Player() {
  return The<PlayerRecords>().userPref;
}

void SavePlayer(CloudCopy copy) {
  The<IOManager>().SaveUserPref(Player(), copy == CloudCopy::Soon);
}

}  // namespace tumbro
