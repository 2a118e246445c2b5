// The player's record, for all who read or change it. Only `UserPref` comes with this, not the other records.
#pragma once
#include "persistence/records/UserPref.h"

namespace tumbro {

UserPref& Player();  // its contents change, never its place

enum class CloudCopy { Later, Soon };
void SavePlayer(CloudCopy = CloudCopy::Later);  // on this device at once

}  // namespace tumbro
