// The publisher's service.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct TrelmConfig {
  bool allowGiftCode = false;
  DateTime serverTime;
  bool forceUpgrade = false;

  static Type Describe();
};

class TrelmGM {
 public:
  virtual ~TrelmGM() = default;

  std::string SocialId;               // of the signed-in player
  std::optional<TrelmConfig> Config;  // as it was loaded last

  // Fails with the service's code, or with this when it can't be reached.
  static constexpr int unreachable = -1;
  virtual void RequestUserId(std::function<void(std::string)> /*onSuccess*/, std::function<void(int)> onFail) {
    onFail(unreachable);
  }
  virtual void LoadConfig(std::function<void()> /*onSuccess*/, std::function<void(int)> onFail) { onFail(unreachable); }
  // From then on the player's letters are the same wherever that account plays. The service knows the types.
  virtual void BindSocialAccount(int32_t /*type*/, const std::string& /*uid*/) {}

  // For those who try things out: the log tells the answer.
  void ShowConfig();
  void BindAccount(const std::string& uid) { BindSocialAccount(0, uid); }
  static Type Describe();
};

// Keeps the answer in the player's record.
void RefreshPlayerId(std::function<void()> kept = {});

}  // namespace tumbro
