// Saves files without making a frame wait for the disk.
//
// A new version is first kept as `Latest(path)`, which outlives a game that is killed. Another thread writes it beside
// the file, brings it to the disk and only then into the file's place: a power cut leaves the old version or the new
// one. It may damage `Latest(path)`, so readers take that only when it's sound, and else the file.
#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <thread>

namespace tumbro {

class FileSaver {
 public:
  // Where the file's old version goes when the new one takes its place.
  struct Backup {
    std::filesystem::path path{};                       // none: it goes
    bool (*isSound)(std::string_view bytes) = nullptr;  // a damaged one must not replace a sound backup
  };

  FileSaver() = default;
  ~FileSaver();  // all is on the disk

  // Of several saves in quick succession only the last reaches the file, and the one before it the backup. What a full
  // disk refuses is tried again with the next save that it takes, and at the end.
  [[nodiscard]] std::error_code Save(const std::filesystem::path&, std::string_view bytes, Backup);
  // Who has read a sound `Latest(path)` says so: if an earlier run left it, it goes into the file's place now.
  void Resume(const std::filesystem::path&, std::string_view latest, Backup);
  // With what unfinished saves have left. A missing one is no error.
  [[nodiscard]] std::error_code Delete(const std::filesystem::path&);
  // It can't be read at the moment and may be sound: until it's deleted, saves fail with this error.
  void LeaveAlone(const std::filesystem::path&, std::error_code);
  bool LeavesAlone(const std::filesystem::path&);
  bool LeavesAnyAlone();
  void Wait();  // until all is on the disk

  bool Fails() const { return fails_; }  // something that was to be saved isn't
  void TryAgain();

  static std::filesystem::path Latest(const std::filesystem::path&);
  static bool Exists(const std::filesystem::path&);

 private:
  struct Version {
    std::filesystem::path path;
    std::string bytes;
    Backup backup;
    std::optional<std::string> before{};  // the version before, if it never reached the file
  };

  std::error_code Keep(Version);
  void RepeatRefused();
  void ForgetRefused(const std::filesystem::path&);
  void Add(Version);
  void Judge() { fails_ = !refused_.empty() || !leftAlone_.empty(); }
  void Work();
  void Place(const Version&);
  static bool PrepareBackup(const Version&);
  std::deque<Version>::iterator FindWaiting(const std::filesystem::path&);

  std::mutex lock_;  // for what follows, and for every change of names in the folder
  std::condition_variable changed_;
  std::deque<Version> waiting_;
  std::deque<Version> refused_;
  std::map<std::filesystem::path, std::error_code> leftAlone_;
  std::filesystem::path placing_;    // the file that the thread is busy with; none when it was deleted meanwhile
  std::atomic<bool> fails_ = false;  // asked in every frame, which must not wait for the disk
  bool busy_ = false;
  bool hurried_ = false;  // somebody waits
  bool over_ = false;
  std::thread thread_;  // since the first save
};

}  // namespace tumbro
