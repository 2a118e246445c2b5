/*
 * Plays the network and the board of friends from the device's preferences. One stored flag stands
 * for being signed in, one stored number for the best score. Answers come during the call itself,
 * so callers must be ready for them before they ask.
 */
#include "shell/social/SocialNetwork.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

constexpr const char* joinedKey = "joinedBoardOfThisDevice";

void Join(bool joined) {
  The<Preferences>().SetBool(joinedKey, joined);
  The<Preferences>().Save();
}

}  // namespace

std::optional<SocialNetwork::Token> SocialNetwork::CurrentToken() {
  if (!The<Preferences>().GetBool(joinedKey)) return {};
  // `SocialFBManager` turns down a token without this permission.
  return Token{"this device", {}, {"user_friends"}};
}

void SocialNetwork::LogIn(const std::string&, SocialAnswer answer) {
  Join(true);
  answer({});
}

void SocialNetwork::LogOut() {
  Join(false);
}

void FriendsBackend::SendEvent(const std::string& key, int64_t score, SocialAnswer answer) {
  Preferences& kept = The<Preferences>();
  // Only a better score replaces the kept one: 300 after 500 leaves 500.
  kept.SetInt(key, int(std::max<int64_t>(score, kept.GetInt(key))));
  kept.Save();
  answer({});
}

void FriendsBackend::GetLeaderboard(const std::string&, int,
                                    std::function<void(const std::string&, const std::vector<Entry>&)> answer) {
  answer({}, {{.score = The<Preferences>().GetInt("LbScore")}});
}

}  // namespace tumbro
