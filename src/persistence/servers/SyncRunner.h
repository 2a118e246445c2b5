#pragma once
#include <optional>
#include <string>

#include "persistence/servers/SyncData.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct ServerReply;
struct SyncResult;

// Decides when the cloud is asked, and what its answer means.
class SyncRunner : public Component {
 public:
  void RunSync(bool runNow, bool force);

  void Started() override;  // signs in to the play-games service
  void Update() override;

 private:
  bool MaySend() const;
  void Send();
  void Answered(const ServerReply&, SyncResult, const SyncData& sent);
  void Compare(const SyncData& cloud, const SyncData& sent);
  void Obeyed();  // the server has taken the forced records, or has its own way
  void InsistOnLocalData();
  void LetPlayerChoose(const SyncData& cloud);
  void Chosen(bool useCloud, const SyncData& cloud);
  void SetForce(bool);
  void useCloudData(const SyncData& cloud);
  void onSocialCalled(bool success);

  bool pendingRequest = false;
  bool isBusy = false;
  double lastSyncTime = 0;
  bool isImportant = false;
  bool isForce = false;  // also kept in the preferences until the server has obeyed
  // The player has chosen this device's records: the next request is forced too, if it leaves at once. A later one
  // could undo what has been played elsewhere meanwhile.
  bool isChosen_ = false;
  std::string refused_;      // the cloud's copy that the player didn't want
  bool askedLater_ = false;  // the player wants to choose after the next start
  bool socialGot = false;
  bool socialCalled = false;
  int refusals_ = 0;  // answers in a row that didn't obey a forced request
  double notBefore_ = 0;
};

}  // namespace tumbro
