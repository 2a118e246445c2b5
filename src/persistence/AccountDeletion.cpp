#include "persistence/AccountDeletion.h"

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/RunningGame.h"
#include "persistence/servers/SyncManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"

namespace tumbro {

bool DeleteAccount() {
  PlayerRecords& records = The<PlayerRecords>();
  IOManager& files = The<IOManager>();
  int32_t saveCount = records.userPref.saveCount;
  LogInfo("### Delete Account saveCount : " + std::to_string(saveCount));
  if (!files.DeleteAccount_Triggered()) {
    AllOrNothing whole;
    files.SavePlayerRecords();  // or the rest would go as soon as the disk allows it
    files.SaveTribeData(records.tribe, false, false);
    The<Preferences>().Delete(Constants::PlayerPrefKey::SyncForced);
    The<Preferences>().SetText("DeleteAccount", "true");  // the settings go on offering it
    The<Preferences>().Save();
    return false;
  }
  files.LoadPlayerRecords();  // there are none: it makes new ones
  records.savedGameInProgress.reset();
  records.userPref.saveCount = saveCount;  // the server has seen so many
  The<PlayerNews>().tribeReplaced.Raise(records.tribe, false);
  SavePlayer();
  The<RunningGame>().TakeNewRecords();
  The<SyncManager>().OnDataDelete(true, true);
  return true;
}

}  // namespace tumbro
