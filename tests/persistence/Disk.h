// What a kill or a power cut would leave of one folder, at every instant: this program's calls that change names or
// flush files are noted as they come.
#pragma once
#include <condition_variable>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <vector>

namespace tumbro {

class Disk {
 public:
  using Files = std::map<std::string, std::string>;  // bytes by name

  explicit Disk(std::filesystem::path folder);
  ~Disk();

  // What a later start may find, and the least that it must know by then.
  std::map<Files, int> found;
  // Whatever reached the disk can't be lost by a power cut, whatever was saved by no kill.
  void Promise(int saved, std::optional<int> onDisk = {});

  // The thread that saves halts before its next call of that number, until `GoOn`. False: there weren't so many.
  void HaltBefore(int call);
  bool Halted();
  void GoOn();

  static inline bool full = false;  // from now on, for everybody

  // Calls `check` with the least that must be known after each start that may follow: on a full disk, then on one with
  // room.
  static void StartFrom(const std::map<Files, int>& found, const std::function<void(int)>& check);

  // For the calls themselves.
  static inline Disk* current = nullptr;
  void Before();
  void Flushed(const std::filesystem::path&);
  void Renamed(const std::filesystem::path& from, const std::filesystem::path& to);
  void Removed(const std::filesystem::path&);

 private:
  struct Content {
    std::string bytes;
    bool flushed = false;
  };
  struct Change {
    std::string gone, name;  // either may be empty
    Content content{};
  };

  bool IsHere(const std::filesystem::path& path) const { return path.parent_path() == folder_; }
  void Add(Change);
  static void Apply(std::map<std::string, Content>&, const Change&);
  void Note();
  void Find(const std::map<std::string, Content>&, int known);

  std::filesystem::path folder_;
  std::thread::id main_ = std::this_thread::get_id();
  std::mutex lock_;
  std::condition_variable changed_;
  std::set<std::string> flushed_;          // under their present names
  std::map<std::string, Content> onDisk_;  // names as of the folder's last flush
  std::vector<Change> pending_;            // since then
  int saved_ = 0, safe_ = 0;
  int callsLeft_ = -1;
  bool halted_ = false;
};

}  // namespace tumbro
