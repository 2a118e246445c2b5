// The social game service.
#pragma once
namespace tumbro {

class SocialFBManager {
 public:
  virtual ~SocialFBManager() = default;

  // Once per process. A user who is signed in already is told to `SyncManager::OnFacebookId`.
  virtual void FBInit() {}
};

}  // namespace tumbro
