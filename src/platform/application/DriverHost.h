// Runs the driven game in a process of its own, so that it can be ended in order or killed like any other, and started
// again with the same data while the device's clock goes on: "kill 30" comes back 30 hours later.
#pragma once
#include <sys/types.h>

#include <cstdio>
#include <filesystem>
#include <string>

#include "platform/application/Driver.h"

namespace tumbro {

class DriverHost {
 public:
  explicit DriverHost(Driver::Setup);
  ~DriverHost();
  DriverHost(const DriverHost&) = delete;

  // One line of JSON for one command; {"error": …} when it failed.
  std::string Answer(const std::string& command);
  bool Failed() const { return failed_; }

 private:
  nlohmann::ordered_json Do(const std::string& command);
  bool Prepare(std::istringstream& words, const std::string& name);
  void Start();
  void End();
  void Kill();
  std::string Leave();  // waits for the game's process and says how it ended, if not in order
  [[noreturn]] void Play(int commands, int answers);

  Driver::Setup setup_;
  std::filesystem::path fresh_;  // the data folder of a game that was given none
  pid_t game_ = 0;
  FILE* commands_ = nullptr;
  FILE* answers_ = nullptr;
  double elapsed_ = 0;  // by the running game
  bool failed_ = false;
};

}  // namespace tumbro
