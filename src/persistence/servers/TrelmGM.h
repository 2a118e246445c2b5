// The publisher's service.
#pragma once
#include <functional>
#include <string>

namespace tumbro {

class TrelmGM {
 public:
  virtual ~TrelmGM() = default;

  std::string SocialId;  // of the signed-in player

  // Fails with the service's code, or with this when it can't be reached.
  static constexpr int unreachable = -1;
  virtual void RequestUserId(std::function<void(std::string)> /*onSuccess*/, std::function<void(int)> onFail) {
    onFail(unreachable);
  }
};

// Keeps the answer in the player's record.
void RefreshPlayerId(std::function<void()> kept = {});

}  // namespace tumbro
