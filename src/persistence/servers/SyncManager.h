// Keeps a copy of the player's records on the game server. Saves queue a request; the runner sends the newest one.
#pragma once
#include <string>

#include "persistence/servers/SyncData.h"
#include "platform/base/Ref.h"

namespace tumbro {

class SyncRunner;

class SyncManager {
 public:
  void Init();

  void OnDataInit();  // the local records are loaded; nothing is sent before
  void OnDataSave(bool syncNow);
  void OnDataDelete(bool syncNow, bool forceLocalData);
  // Who else knows the player, and by what name: the server is told.
  void OnFacebookId(const std::string& facebookId);
  void OnDeviceId(const std::string& deviceId, const std::string& distinctId);  // the analytics service's
  void OnUmId(const std::string& umId, const std::string& umName);
  void OnRemoteDataReceived();
  void OnReadFromServer();  // the local records have been replaced by the cloud's

  void Sync(bool important, bool forceLocalData);
  SyncData Snapshot() const;  // the records as they are now, and whose they are

  // For developers: sends a text to a server on this machine; the log tells what comes back.
  void test(const std::string& content);
  static Type Describe();

  // Saves within don't reach the cloud: what they write came from it.
  template <class F>
  void Silently(F&& save) {
    bool before = std::exchange(silent_, true);
    save();
    silent_ = before;
  }

 private:
  Ref<SyncRunner> runner;
  bool dataLoaded = false;
  bool silent_ = false;
  SyncData::OptionalText facebookId, deviceId, distinctId, umId, umName;
};

}  // namespace tumbro
