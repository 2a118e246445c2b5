// This device and this edition of the game, as servers ask for them.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace tumbro {

class Device {
 public:
  static constexpr const char* bundle = "tumbro";
  static constexpr const char* version = "1.0.0";
  static constexpr int versionCode = 1;  // grows with every release

  virtual ~Device() = default;

  // Made at the first start, kept beside the player's records and longer than they live.
  virtual std::string UniqueId();
  virtual std::string Platform();  // "Linux"
  virtual std::string Model();
  virtual std::string System();  // with its version
  // Where it may be, as "DE": by its time zone, and by how it writes numbers. None when the time zone doesn't tell.
  virtual std::vector<std::string> Countries();
  // Answers when the device has an id for advertisers and the player lets them see it.
  virtual void RequestAdvertisingId(std::function<void(const std::string&)> /*answer*/) {}

 private:
  std::string id_;
};

}  // namespace tumbro
