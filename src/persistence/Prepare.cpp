/*
 * Prepares the platform below this folder and, as a separate later step, loads the player.
 */
#include "persistence/Prepare.h"

#include "persistence/IOManager.h"
#include "persistence/servers/ProcessDeepLinkMngr.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/time/TimeManager.h"
#include "platform/Prepare.h"
#include "platform/base/Services.h"

namespace tumbro {

void PreparePersistence() {
  PreparePlatform();
}

// The order matters: `SyncManager` is told that the data is there only after the records have been
// loaded.
void LoadPlayer() {
  The<IOManager>().LoadPlayerRecords();
  The<TimeManager_>();
  The<ProcessDeepLinkMngr>();
  The<SyncManager>().OnDataInit();
}

}  // namespace tumbro
