/*
 * Sends the newest snapshot to the game server and settles what to do when the server's copy
 * differs. RunSync only notes a request; Update sends it once MaySend agrees, one at a time.
 * Answered passes a differing copy to Compare, which takes it, insists on the local one or asks
 * the player. Nothing is sent before Started has led to onSocialCalled. A wish to force the local
 * records is also kept in the preferences until the server has obeyed.
 */
#include "persistence/servers/SyncRunner.h"

#include <algorithm>
#include <cmath>

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/RunningGame.h"
#include "persistence/servers/CloudSaveChoice.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/GameCenterUtil.h"
#include "persistence/servers/GameServer.h"
#include "persistence/servers/MigrationManager.h"
#include "persistence/servers/ServerOrders.h"
#include "persistence/servers/SocialPlatform.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/servers/TrelmGM.h"
#include "platform/base/Log.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr double spacing = 300;  // seconds between plain syncs
constexpr const char* forceDue = Constants::PlayerPrefKey::SyncForced;

// Checked while the answer is read, so StateOf and Compare may use userPrefs without looking.
bool IsSound(const SyncData& cloud) {
  if (!cloud.userPrefs) return false;
  const UserPref& userPref = *cloud.userPrefs;
  return userPref.shamanRank >= 1 && userPref.levelToLoad >= 0 && userPref.userHighScore >= 0;
}

// The account has been deleted since: what the cloud knows of it must not come back.
bool IsGone(const std::string& saveDataId) {
  return saveDataId != Player().saveDataId;
}

// Tells one copy from another.
std::string StateOf(const SyncData& cloud) {
  return cloud.userPrefs->saveDataId + ' ' + std::to_string(cloud.userPrefs->saveCount) + ' ' + cloud.timeUtc.ToText();
}

}  // namespace

void SyncRunner::Started() {
  SocialPlatform& platform = The<SocialPlatform>();
  UserPref& userPref = Player();
  // Added rather than assigned, because a request may have set the flag already.
  isForce |= The<Preferences>().GetBool(forceDue);
  platform.Activate();
  if (platform.Authenticated()) {
    // All three ways must end in onSocialCalled, signed in or not: until then MaySend refuses.
    onSocialCalled(true);
  } else if (userPref.gameCenterAutoConnectStatus == GameCenterUtil::triedByItself) {
    onSocialCalled(false);
  } else {
    // The status is saved before the question is put, so that the game asks by itself only once,
    // even if it ends before the answer.
    if (userPref.gameCenterAutoConnectStatus == GameCenterUtil::neverTried) {
      userPref.gameCenterAutoConnectStatus = GameCenterUtil::triedByItself;
      // Not counted: the server knows a new player by a count of 0.
      The<SyncManager>().Silently([] { SavePlayer(); });
    }
    // The answer may come when the runner is gone, which the Ref shows.
    platform.Authenticate([self = Ref<SyncRunner>(this)](bool success) {
      if (self) self->onSocialCalled(success);
    });
  }
  The<PlayerNews>().playerIdKnown.Raise("DeviceID", DeviceIDManager::GetDeviceID());
  The<PlayerNews>().playerIdKnown.Raise("TarnuDUID", The<Device>().UniqueId());
}

void SyncRunner::onSocialCalled(bool success) {
  SocialPlatform& platform = The<SocialPlatform>();
  // Success with the placeholder id counts as not signed in.
  socialGot = success && !platform.IsPlaceholder();
  socialCalled = true;
  if (socialGot) The<GameCenterUtil>().OnPlayerConnectedSaveThisState();
  The<PlayerNews>().playerIdKnown.Raise("GPG", socialGot ? platform.UserId() : "Not Logged In");
  The<MigrationManager>().OnSocialCalled();
  // Nobody's id is the same on all devices: their players would share one mailbox.
  The<TrelmGM>().SocialId = platform.IsPlaceholder() ? "" : platform.UserId();
}

void SyncRunner::RunSync(bool runNow, bool force) {
  pendingRequest = true;
  // Requests add up: a plain one that follows an important one doesn't make it wait, and one
  // without force doesn't withdraw an earlier force.
  isImportant |= runNow;
  if (force) SetForce(true);
}

// Outlives the process: after a deletion the player is invited to quit at once.
void SyncRunner::SetForce(bool force) {
  isForce = force;
  auto& preferences = The<Preferences>();
  // The preferences are written only when the wish changes.
  if (preferences.GetBool(forceDue) == force) return;
  if (force) {
    preferences.SetBool(forceDue, true);
  } else {
    preferences.Delete(forceDue);
  }
  preferences.Save();
}

void SyncRunner::Update() {
  if (!pendingRequest || isBusy) return;
  if (MaySend()) return Send();
  // The player's choice holds only for a sync that can go at once. If sending has to wait, the
  // later one is forced only if isForce is set.
  isChosen_ = false;
}

bool SyncRunner::MaySend() const {
  double now = node->world.clock.realTime;
  // A plain request has to wait: after a sync at 1000, it goes only once the clock is past 1300.
  if (!isImportant && now - lastSyncTime <= spacing) return false;
  // These two hold back important requests as well.
  if (now < notBefore_ || !socialCalled) return false;
  const std::string& server = The<DeploymentSettings>().ServerAddressPrefix;
  // A server on this machine can be reached without a connection.
  return !server.empty() && (OnThisMachine(server) || The<Connection>().Online());
}

void SyncRunner::Send() {
  The<IOManager>().KeepSaveCount();
  SyncData data = The<SyncManager>().Snapshot();
  data.socialId = socialGot ? The<SocialPlatform>().UserId() : "";
  data.socialName = socialGot ? The<SocialPlatform>().UserName() : "";
  // The choice is used up by this one sync.
  data.force = std::exchange(isChosen_, false) || isForce;
  // Cleared before the answer comes, so a save made in the meantime sets them again and is sent
  // afterwards.
  pendingRequest = isImportant = false;
  lastSyncTime = node->world.clock.realTime;

  std::string text = WriteSyncData(data);
  auto result = std::make_shared<SyncResult>();
  auto read = [result](const std::string& answer) {
    *result = RecordFromJson<SyncResult>(answer, "the game server's answer");
    if (result->data && !IsSound(*result->data)) throw BadRecord("the cloud's copy can't be used");
  };
  // Keeps what was sent, because the player's records may have changed by the time the answer is
  // compared with it.
  auto answered = [this, result, sent = std::move(data)](const ServerReply& reply) {
    Answered(reply, std::move(*result), sent);
  };
  AskServer(*this, The<DeploymentSettings>().ServerAddressPrefix + "/v2/users/", text, read, answered);
  // Only the flag is cleared. The preference stays until Obeyed, so a failed sync can restore the
  // wish from it.
  isForce = false;
  isBusy = true;  // last: what throws before must not block the next one
}

void SyncRunner::Answered(const ServerReply& reply, SyncResult result, const SyncData& sent) {
  isBusy = false;
  std::string error = reply.error;
  if (!error.empty()) {
    // A request that failed is queued again, as a plain one. An error the server itself reports is
    // not: that waits for the next request.
    pendingRequest = true;
  } else if (result.error) {
    error = std::to_string(result.error->code);
  }
  The<PlayerNews>().apiCalled.Raise({ApiCall::Api::Sync, error, reply.seconds});
  if (!error.empty()) {
    isForce |= The<Preferences>().GetBool(forceDue);
    return;
  }
  if (IsGone(sent.userPrefs->saveDataId)) result.data.reset();
  if (result.data) {
    Compare(*result.data, sent);
  } else if (sent.force) {
    Obeyed();
  }
  FollowOrders(*this, result);
}

void SyncRunner::Obeyed() {
  refusals_ = 0;
  askedLater_ = false;
  // A wish that came while this sync was under way has set isForce again and must outlive this
  // answer.
  if (!isForce) SetForce(false);  // no newer wish
}

void SyncRunner::Compare(const SyncData& cloud, const SyncData& sent) {
  // A new player is sent with a count of 0. A copy that comes back with 1 is taken as the server's
  // having accepted it, not as a conflict.
  bool firstSave = sent.userPrefs->saveCount == 0 && cloud.userPrefs->saveCount == 1;
  if (firstSave) return Obeyed();
  // The server's force goes first and wins even over a forced local copy.
  if (cloud.force) {
    Obeyed();
    useCloudData(cloud);
  } else if (sent.force || StateOf(cloud) == refused_) {
    InsistOnLocalData();
  } else if (!askedLater_) {
    // A player who put the question off isn't asked again until a sync has been obeyed.
    LetPlayerChoose(cloud);
  }
}

// At once the first time, then after longer and longer pauses.
void SyncRunner::InsistOnLocalData() {
  // The pauses are 0, 2, 4, 8 and so on up to 256 seconds, then 300 each time.
  double pause = refusals_ == 0 ? 0 : std::min(std::exp2(refusals_), spacing);
  notBefore_ = node->world.clock.realTime + pause;
  ++refusals_;
  isChosen_ = true;
  RunSync(true, The<Preferences>().GetBool(forceDue));
}

void SyncRunner::LetPlayerChoose(const SyncData& cloud) {
  // Keeps Update from sending while the question is open. Requests made meanwhile stay queued.
  isBusy = true;
  auto chosen = [self = Ref<SyncRunner>(this), cloud, player = Player().saveDataId](std::optional<bool> useCloud) {
    if (!self) return;
    self->isBusy = false;
    self->askedLater_ = !useCloud;
    // No value means later. An answer given after the account was deleted is ignored.
    if (useCloud && !IsGone(player)) self->Chosen(*useCloud, cloud);
  };
  The<CloudSaveChoice>().Ask(*cloud.userPrefs, chosen);
}

void SyncRunner::Chosen(bool useCloud, const SyncData& cloud) {
  if (useCloud) return useCloudData(cloud);
  // Remembered so that Compare insists on the local records when this same copy comes back,
  // instead of asking again.
  refused_ = StateOf(cloud);
  isChosen_ = true;
  RunSync(true, false);
}

void SyncRunner::useCloudData(const SyncData& cloud) {
  PlayerRecords& records = The<PlayerRecords>();
  IOManager& files = The<IOManager>();
  // Lives until the function returns, so all the saves below fall within it.
  AllOrNothing whole;
  records.userPref = *cloud.userPrefs;
  records.userPref.FitEveryZone();
  // Whatever the cloud's copy lacks is replaced by a fresh start, not by the local records, so
  // that the two players don't mix.
  records.gameBoosters = cloud.boosters.value_or(GameBoosters{});
  records.gameBoosters.AddMissing();
  files.RefreshGameBoosterStaticData(records.gameBoosters);
  records.cards = cloud.cardData.value_or(CardCollectionPlayerData::OfNewPlayer());
  bool village = cloud.tribePrefs && cloud.tribePrefs->IsValid();
  records.tribe = village ? *cloud.tribePrefs : TribePref{};

  files.SaveCardCollectionPlayerData(records.cards);
  The<PlayerNews>().tribeReplaced.Raise(records.tribe, true);
  // Counted saves would raise the save count just taken from the cloud and send its own data back.
  The<SyncManager>().Silently([&] {
    files.SaveTribeData(records.tribe, false, false);
    files.SaveGameBooster(records.gameBoosters, false);
    SavePlayer();
  });
  The<SyncManager>().OnReadFromServer();
  The<RunningGame>().TakeNewRecords();
  The<Scenes>().Load("LevelLoader");
  // A request still waiting was for the records that have just been replaced.
  pendingRequest = false;
}

}  // namespace tumbro
