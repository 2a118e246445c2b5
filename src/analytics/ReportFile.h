// All that the game reports, line by line, in a file of the player's own. It stays on this device unless the deployment
// names a server for it; `ReportSender` then takes the oldest lines there.
//
// The main thread only hands reports over. Another thread writes them down ten times a second: that much is lost when
// the game is killed.
#pragma once
#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "analytics/Properties.h"
#include "platform/base/Random.h"
#include "platform/base/WallClock.h"

namespace tumbro {

class ReportFile {
 public:
  static constexpr size_t mostBytes = 1 << 20;  // then the older half goes
  static constexpr size_t batchBytes = 64 << 10;

  void Init();
  ~ReportFile();  // all is written

  void Add(const char* service, std::string name, Properties = {}, std::optional<Moment> = {});  // else it's now
  void Delete();  // with what isn't written yet

  // The oldest lines, as many as make a batch; empty when there are none. Told on the other thread.
  void ReadBatch(std::function<void(std::string lines)> read);
  void DropBatch();  // the last one read: the server has it

 private:
  struct Report {
    const char* service;
    std::string name;
    Properties properties;
    Moment time;
  };

  void Work();
  void Write(const std::vector<Report>&);
  std::string Line(const Report&);
  void MakeRoom(size_t bytes);
  void DropOldest(size_t bytes);

  std::filesystem::path path_;

  std::mutex lock_;  // for the next ones
  std::condition_variable changed_;
  std::vector<Report> waiting_;
  std::vector<std::function<void()>> orders_;
  bool busy_ = false;
  bool over_ = false;

  // The other thread's
  std::vector<Report> writing_;  // the two lists change places and keep their memory
  Random random_;
  size_t batch_ = 0;  // bytes at the file's start that may be on their way to the server
  bool begun_ = false;
  bool complained_ = false;

  std::thread thread_;  // since the first report
};

}  // namespace tumbro
