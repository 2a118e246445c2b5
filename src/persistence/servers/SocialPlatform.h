// The play-games service: who is signed in, and the leaderboard. Without one it answers as for a player who isn't.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace tumbro {

class SocialPlatform {
 public:
  using Answer = std::function<void(bool success)>;

  virtual ~SocialPlatform() = default;

  virtual void Activate() {}
  virtual bool Authenticated() { return false; }
  virtual void Authenticate(Answer answer) { answer(false); }

  // The local user
  virtual std::string UserId() { return placeholder; }
  virtual std::string UserName() { return "Player"; }
  virtual std::string UserState() { return "Offline"; }
  bool IsPlaceholder() { return UserId() == placeholder; }

  virtual void ReportScore(int32_t /*score*/, const std::string& /*leaderboard*/, Answer answer) { answer(false); }
  virtual void ShowLeaderboard() {}

 protected:
  static constexpr const char* placeholder = "1000";
};

}  // namespace tumbro
