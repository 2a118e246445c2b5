// The social game service.
#pragma once
#include <cstdint>

namespace tumbro {

class SocialFBManager {
 public:
  virtual ~SocialFBManager() = default;

  // Once per process. A user who is signed in already is told to `SyncManager::OnFacebookId`.
  virtual void FBInit() {}
  virtual void SendScore(int32_t /*score*/) {}
};

}  // namespace tumbro
