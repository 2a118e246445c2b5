/*
 * Turns events of the game into sync requests and supplies the data for them. Saves, deletions and
 * newly known ids all pass through Sync, which hands them to the SyncRunner that Init creates. The
 * runner calls Snapshot only when it sends, so several requests in a row end as one with the
 * newest state. Init has to come before OnDataInit, or the first request finds no runner.
 */
#include "persistence/servers/SyncManager.h"

#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/GameServer.h"
#include "persistence/servers/RemoteData.h"
#include "persistence/servers/SyncRunner.h"
#include "platform/base/Log.h"
#include "platform/files/FileSaver.h"
#include "platform/network/Http.h"
#include "platform/scene/World.h"

namespace tumbro {

void SyncManager::Init() {
  Node& kept = The<World>().Kept();
  runner = kept.Add("SyncManager").Add<SyncRunner>();
  kept.Add("RemoteData").Add<RemoteData>();
}

void SyncManager::OnDataInit() {
  // Must be set before the call below, since Sync drops everything until then.
  dataLoaded = true;
  Sync(true, false);
}

void SyncManager::OnDataSave(bool syncNow) {
  // A silent save neither raises the count nor requests a sync.
  if (!dataLoaded || silent_) return;
  // Raised before the request, so the copy that is sent carries the new count.
  Player().saveCount++;
  Sync(syncNow, false);
}

void SyncManager::OnDataDelete(bool syncNow, bool forceLocalData) {
  Sync(syncNow, forceLocalData);
}

void SyncManager::OnFacebookId(const std::string& id) {
  facebookId = id;
  // Not important: the new id may wait until the runner's usual spacing has passed.
  Sync(false, false);
  The<PlayerNews>().playerIdKnown.Raise("Facebook", id);
}

void SyncManager::OnDeviceId(const std::string& id, const std::string& distinct) {
  deviceId = id;
  distinctId = distinct;
  Sync(false, false);
}

void SyncManager::OnUmId(const std::string& id, const std::string& name) {
  umId = id;
  umName = name;
  Sync(false, false);
}

void SyncManager::OnRemoteDataReceived() {
  The<Device>().RequestAdvertisingId([](const std::string& id) { The<PlayerNews>().playerIdKnown.Raise("ADID", id); });
}

void SyncManager::OnReadFromServer() {
  The<PlayerNews>().recordsReadFromServer.Raise();
}

// A request that comes too early is dropped, not queued. An id told before OnDataInit isn't lost,
// though: it is stored first, and the snapshot for the first sync includes it.
void SyncManager::Sync(bool important, bool forceLocalData) {
  // The cloud must not take what stands in for files that are left as they are.
  if (dataLoaded && runner && !The<FileSaver>().LeavesAll()) runner->RunSync(important, forceLocalData);
}

// The social id and name are left unset here; the runner fills them in when it sends.
SyncData SyncManager::Snapshot() const {
  Device& device = The<Device>();
  const PlayerRecords& records = The<PlayerRecords>();
  SyncData data;
  data.deviceId = DeviceIDManager::GetDeviceID();
  data.tarnuDeviceId = device.UniqueId();
  data.bundle = Device::bundle;
  data.version = Device::version;
  data.platform = device.Platform();
  data.device = device.Model();
  data.os = device.System();
  data.tgaDeviceId = deviceId;
  data.tgaDistinctId = distinctId;
  data.umId = umId;
  data.umName = umName;
  data.fbId = facebookId;
  data.timeUtc = DateTime::UtcNow();
  data.userPrefs = records.userPref;
  // Works on the copy, so the player's own record isn't changed by taking a snapshot.
  data.userPrefs->FitEveryZone();
  data.boosters = records.gameBoosters;
  data.cardData = records.cards;
  data.tribePrefs = records.tribe;
  return data;
}

Type SyncManager::Describe() {
  return Described<SyncManager>("SyncManager", {}, {Operation("test", &SyncManager::test)});
}

void SyncManager::test(const std::string& content) {
  const std::string& server = The<DeploymentSettings>().ServerAddressPrefix;
  if (!OnThisMachine(server)) return LogInfo("there is no game server on this machine");
  // Carries the text from the first callback to the second, both of which may run after this
  // function has returned.
  auto said = std::make_shared<std::string>();
  AskServer(
      *runner, server + "/test", content, [said](const std::string& text) { *said = text; },
      [said](const ServerReply& reply) {
        LogInfo("the game server says " + (reply.error.empty() ? *said : reply.error));
      });
}

}  // namespace tumbro
