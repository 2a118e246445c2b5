// The social game service.
#pragma once
#include <cstdint>

namespace tumbro {

class SocialFBManager {
 public:
  virtual ~SocialFBManager() = default;

  virtual void SendScore(int32_t /*score*/) {}
};

}  // namespace tumbro
