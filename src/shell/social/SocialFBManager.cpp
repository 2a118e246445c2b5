/*
 * Takes the player through a chain of answers: start the network, get a token, sign in to the
 * board of friends, send the best score, fetch the list. Each step starts the next from its
 * callback, and a refused login or sign-in ends in one common failure path. Listeners learn of the
 * outcome through `changed`, and read the state from the list and the connection check. The saved
 * `facebookConnected` flag outlives the session.
 */
#include "shell/social/SocialFBManager.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "persistence/Player.h"
#include "persistence/servers/SyncManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Ask.h"

namespace tumbro {
namespace {

constexpr const char* leaderboard = "TumbroLB";
constexpr int entryCount = 10;

}  // namespace

void SocialFBManager::CallFBInit() {
  // The first call starts the network; later ones go straight to the login, so `Init` runs once.
  if (std::exchange(_fbInitCalled, true)) return CallFBLogin();
  auto shown = [](bool game) {
    LogInfo(std::string("Is game showing? ") + (game ? "yes" : "no"));
    // The bool becomes the clock's speed: 0 stops the world while the network's pages cover the
    // game, 1 lets it run again.
    The<World>().clock.scale = game;
  };
  auto begun = [this] {
    The<SocialNetwork>().ActivateApp();
    CallFBLogin();
  };
  The<SocialNetwork>().Init(begun, shown);
}

void SocialFBManager::CallFBLogin() {
  SocialNetwork& network = The<SocialNetwork>();
  // Whoever still has a token skips the login window but goes through the same checks.
  if (network.CurrentToken()) return LoggedIn({});
  if (!_forceUserToLogin) return;
  network.LogIn("email,user_friends,public_profile", [this](const std::string& error) { LoggedIn(error); });
}

void SocialFBManager::LoggedIn(const std::string& error) {
  if (!error.empty()) LogInfo("the social login failed: " + error);
  auto token = The<SocialNetwork>().CurrentToken();
  // The token decides, not the error text: an error is logged, yet a usable token still goes on.
  if (!token || token->text.empty()) return Fail();
  // The id is passed on before the permission check, so it arrives even if the player withholds
  // the friends list.
  if (!token->userId.empty()) The<SyncManager>().OnFacebookId(token->userId);
  const auto& permissions = token->permissions;
  if (std::find(permissions.begin(), permissions.end(), "user_friends") == permissions.end()) return Fail();
  The<FriendsBackend>().SignIn(*token, [this](const std::string& refused) { SignedIn(refused); });
}

void SocialFBManager::Fail() {
  // Reset, so that a later automatic `CallFBInit` doesn't open the login unasked.
  _forceUserToLogin = false;
  // The loading scene tries to connect by itself, so a failure there brings no message.
  if (The<Scenes>().Active() != "LevelLoader") Tell(Texts::Get("txt_FacebookLoginFailed"));
  changed.Raise();
}

void SocialFBManager::SignedIn(const std::string& error) {
  if (!error.empty()) {
    LogInfo("the board of friends refuses the player: " + error);
    return Fail();
  }
  UserPref& player = Player();
  player.facebookConnected = true;
  // The score goes out before the list is requested, so that the board can already hold it.
  SendScore(player.userHighScore);
  SavePlayer();
  GetFriendScores();
}

void SocialFBManager::GetFriendScores() {
  LogInfo("Getting Friend Scores");
  using Entries = std::vector<FriendsBackend::Entry>;
  The<FriendsBackend>().GetLeaderboard(leaderboard, entryCount, [this](const std::string& error, const Entries& found) {
    // On an error the old list stays and `changed` isn't raised.
    if (!error.empty()) return LogInfo("the friends' scores don't come: " + error);
    friendsList.clear();
    for (const auto& entry : found) {
      if (entry.score) friendsList.push_back({entry.socialId, entry.name, *entry.score});
    }
    // With 5 entries this logs 4. The cast comes before the subtraction, which keeps it signed.
    The<GameLog>().LogFacebookConnected(int32_t(friendsList.size()) - 1);  // without the player
    changed.Raise();
  });
}

void SocialFBManager::SendScore(int64_t score) {
  The<FriendsBackend>().SendEvent("LbScore", score, [](const std::string& error) {
    LogInfo(error.empty() ? "Score Sent Succesfully" : "SendScore encountered errors : " + error);
  });
}

void SocialFBManager::LogOut() {
  The<SocialNetwork>().LogOut();
  UserPref& player = Player();
  player.facebookConnected = false;
  SavePlayer();
  _forceUserToLogin = false;
  friendsList.clear();
  // The list is already empty when listeners hear of it, and they hear of it even if disconnecting
  // reports an error.
  The<FriendsBackend>().Disconnect([this](const std::string&) { changed.Raise(); });
}

void SocialFBManager::GetProfile() {
  using People = std::vector<SocialNetwork::Person>;
  The<SocialNetwork>().GetProfile([this](const std::string& error, const People& found) {
    if (found.empty()) return LogInfo("the network doesn't tell who plays: " + error);
    playerName = found.front().name;
    Player().userFacebookId = found.front().id;
    SavePlayer();
  });
}

void SocialFBManager::GetFriends() {
  using People = std::vector<SocialNetwork::Person>;
  The<SocialNetwork>().GetFriends([this](const std::string& error, const People& found) {
    if (!error.empty()) return LogInfo("the network doesn't tell of friends: " + error);
    friendsList.clear();
    // These entries have no score and keep the default of 0.
    for (const auto& person : found) friendsList.push_back({person.id, person.name});
    changed.Raise();
  });
}

bool SocialFBManager::IsConnected() const {
  // The saved flag is enough, so a returning player counts as connected before a token is there.
  return Player().facebookConnected || The<SocialNetwork>().CurrentToken();
}

bool SocialFBManager::IsOwn(const SocialLeaderBoardItem& item) const {
  auto token = The<SocialNetwork>().CurrentToken();
  // On the device's own board both ids are empty and therefore equal, which makes its single entry
  // the player's.
  return token && token->userId == item.fbID;
}

}  // namespace tumbro
