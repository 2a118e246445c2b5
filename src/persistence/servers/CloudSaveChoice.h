// Asks the player which of two differing states to go on with: the cloud's or this device's.
#pragma once
#include <functional>
#include <optional>

namespace tumbro {

struct UserPref;

class CloudSaveChoice {
 public:
  virtual ~CloudSaveChoice() = default;

  // Answers once. Nothing: the player didn't choose, and all stays as it is.
  virtual void Ask(const UserPref& /*cloud*/, std::function<void(std::optional<bool> useCloud)> answered) {
    answered({});
  }
};

}  // namespace tumbro
