// The social network and the game's board of friends on it, as far as this device has them. Without either the device
// is a little network of its own: whoever plays here can join with a tap, and stands on the board alone.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace tumbro {

using SocialAnswer = std::function<void(const std::string& error)>;  // empty: it worked

class SocialNetwork {
 public:
  struct Token {
    std::string text;
    std::string userId;  // empty: known to nobody but this device
    std::vector<std::string> permissions;
  };

  virtual ~SocialNetwork() = default;

  // `shown` hears when the network's own pages cover the game, and when they leave.
  virtual void Init(std::function<void()> done, std::function<void(bool game)> /*shown*/) { done(); }
  virtual void ActivateApp() {}                 // for the network's own count of players
  virtual std::optional<Token> CurrentToken();  // none: nobody is signed in
  virtual void LogIn(const std::string& permissions, SocialAnswer);
  virtual void LogOut();

  struct Person {
    std::string id, name;
  };
  using People = std::function<void(const std::string& error, const std::vector<Person>&)>;
  virtual void GetProfile(People answer) { answer("nobody knows this device", {}); }  // one: the player
  virtual void GetFriends(People answer) { answer({}, {}); }
};

class FriendsBackend {
 public:
  struct Entry {
    std::string socialId, name;
    std::optional<int64_t> score;
  };

  virtual ~FriendsBackend() = default;

  virtual void SignIn(const SocialNetwork::Token&, SocialAnswer answer) { answer({}); }
  virtual void SendEvent(const std::string& key, int64_t score, SocialAnswer);  // delivered in any case, perhaps later
  virtual void GetLeaderboard(const std::string& shortCode, int count,
                              std::function<void(const std::string& error, const std::vector<Entry>&)>);
  virtual void Disconnect(SocialAnswer answer) { answer({}); }
};

}  // namespace tumbro
