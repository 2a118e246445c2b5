// Connects the player with friends: signs in, posts the best score, fetches theirs.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "shell/social/SocialNetwork.h"

namespace tumbro {

struct SocialLeaderBoardItem {
  std::string fbID, name;
  int64_t highscore = 0;
};

class SocialFBManager {
 public:
  // Opens the network's login only when the player wants it: `_forceUserToLogin`.
  void CallFBInit();
  bool _forceUserToLogin = false;

  void SendScore(int64_t score);
  void GetFriendScores();
  void LogOut();

  // What the network itself tells: the player's name and id, and friends without a score.
  void GetProfile();
  void GetFriends();

  bool IsConnected() const;
  bool IsOwn(const SocialLeaderBoardItem&) const;

  std::string playerName;
  std::vector<SocialLeaderBoardItem> friendsList;  // the best first
  Event<> changed;                                 // the list, or who is signed in

 private:
  void CallFBLogin();
  void LoggedIn(const std::string& error);
  void SignedIn(const std::string& error);
  void Fail();

  bool _fbInitCalled = false;
};

}  // namespace tumbro
