/*
 * Touches the time and deep-link services, then tells SyncManager that the records are loaded,
 * which requests the first sync.
 */
#include "persistence/servers/PrepareServers.h"

#include "persistence/servers/ProcessDeepLinkMngr.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/time/TimeManager.h"
#include "platform/scene/Services.h"

namespace tumbro {

void PrepareServers() {
  The<TimeManager_>();
  The<ProcessDeepLinkMngr>();
  The<SyncManager>().OnDataInit();
}

}  // namespace tumbro
