// The publisher's service.
#pragma once
#include <functional>
#include <string>

namespace tumbro {

class TrelmGM {
 public:
  virtual ~TrelmGM() = default;

  std::string SocialId;  // of the signed-in player

  // Fails with the service's code, or with -1 when it can't be reached.
  virtual void RequestUserId(std::function<void(std::string)> /*onSuccess*/, std::function<void(int)> onFail) {
    onFail(-1);
  }
};

}  // namespace tumbro
