/*
 * Talks to the migration server and remembers how far this device has come with moving an account.
 * The social id, the token and the prompted mark live in the preferences, which are saved at each
 * change; whether the move is done lives in the player's record. A request goes through
 * CommonServerCommunication, whose analyzer gets the reply's text, and ErrorTracker tells whether
 * a code handed to it stands for a failure.
 */
#include "persistence/servers/MigrationManager.h"

#include <algorithm>

#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/GameServer.h"
#include "persistence/servers/MigrationPanels.h"
#include "persistence/servers/SocialPlatform.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

constexpr const char* socialIdKey = "dm_socialId";
constexpr const char* tokenKey = "dm_token";
constexpr const char* promptedKey = "dm_prompted";

std::string Meaning(const std::string& code) {
  static const std::pair<const char*, const char*> meanings[] = {
      {"40013", "params error"},      {"40014", "invalid token"},    {"40015", "user not found"},
      {"40016", "invalid device id"}, {"40017", "invalid socialId"}, {"40018", "invalid action"},
      {"40019", "can't cancel"}};
  for (auto& [known, meaning] : meanings) {
    if (code == known) return meaning;
  }
  // A code that isn't listed keeps its number in the text, so the log still tells which it was.
  return "unknown error with the code " + code;
}

}  // namespace

void MigrationManager::OnSocialCalled() {
  SocialPlatform& platform = The<SocialPlatform>();
  // A placeholder platform or the id "0" counts as nobody; the stored id is then emptied, so that
  // an earlier player's doesn't linger.
  bool signedIn = !platform.IsPlaceholder() && platform.UserId() != "0";
  The<Preferences>().SetText(socialIdKey, signedIn ? platform.UserId() : "");
  The<Preferences>().Save();
}

std::string MigrationManager::SocialId() const {
  return The<Preferences>().GetText(socialIdKey);
}

std::string MigrationManager::Token() const {
  return The<Preferences>().GetText(tokenKey);
}

void MigrationManager::SetToken(const std::string& token) {
  LogInfo("the migration has a new token");  // whoever knows it can take the account
  The<Preferences>().SetText(tokenKey, token);
  The<Preferences>().Save();
}

bool MigrationManager::Prompted() const {
  return The<Preferences>().GetInt(promptedKey) == 1;
}

void MigrationManager::SetPrompted(bool prompted) {
  The<Preferences>().SetInt(promptedKey, prompted);
  The<Preferences>().Save();
}

bool MigrationManager::IsDone() const {
  return Player().isDone;
}

void MigrationManager::SetDone(bool done) {
  UserPref& userPref = Player();
  userPref.isDone = done;
  SavePlayer(CloudCopy::Soon);
}

void MigrationManager::CommonServerCommunication(Component& asker, const std::string& serverDescription, Value request,
                                                 std::function<void(const std::string&)> responseAnalyzer) {
  if (!IsSilent) The<MigrationPanels>().ShowWaiting(true);
  // IsSilent is copied now, as it may change before the answer comes: the panel is hidden only if
  // this call has shown it.
  auto answered = [serverDescription, responseAnalyzer, silent = IsSilent](const ServerReply& reply) {
    if (!reply.error.empty()) {
      LogError("Error in communicate with " + serverDescription + " server in migration: " + reply.error);
    }
    // Runs after an error too, when the text may be empty, so an analyzer must cope with that.
    responseAnalyzer(reply.text);
    if (!silent) The<MigrationPanels>().ShowWaiting(false);
  };
  AskServer(asker, The<DeploymentSettings>().ServerAddressPrefix + "/v2/migration", WriteJson(request), {}, answered,
            IsSilent ? 10 : 30);
}

bool MigrationManager::ErrorTracker(const std::string& code, const std::string& serverDescription) {
  // "0" is success. With "40014" the log gets INVALID TOKEN and the code, and the caller gets
  // true.
  if (code == "0") return false;
  std::string meaning = Meaning(code);
  // Taking an unsigned char keeps toupper defined for bytes above 127.
  std::transform(meaning.begin(), meaning.end(), meaning.begin(), [](unsigned char c) { return std::toupper(c); });
  LogError("In server communication there is an error to communicate with " + serverDescription +
           " server, the error is :" + meaning + " with this code " + code);
  return true;
}

}  // namespace tumbro
