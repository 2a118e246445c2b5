// Saves files without making a frame wait for the disk, and whole: each by itself, and those that belong together.
//
// All new versions first go into one file, the log, which outlives a game that is killed. Another thread brings them to
// the disk, in a second log, and only then puts each into its file's place. So at every moment
// - a kill leaves the first log, as it was after the last save;
// - a power cut may damage that one. The second log then has what the thread was putting into place; without one, no
//   file was being touched.
// At the start, what a sound log holds counts before the files, but not before one that somebody has put there since.
// Both go once all lies in its place.
//
// A file that can't be read may be sound, and without it the others would keep only half of what belongs together, like
// a price without its goods. So nothing is saved until it can be read again or is gone. If the next start can't read it
// either, it's put aside, and what was to be saved meanwhile counts.
#pragma once
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <system_error>
#include <thread>
#include <vector>

#include "platform/files/SaveLog.h"

namespace tumbro {

// Main thread only, and one folder at a time: the player's.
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
  // disk refuses is tried again with the next save, and at the end.
  [[nodiscard]] std::error_code Save(const std::filesystem::path&, std::string_view bytes, Backup);
  // With what an unfinished save has left. A missing one is no error.
  [[nodiscard]] std::error_code Delete(const std::filesystem::path&);
  // What was saved last, wherever it lies.
  [[nodiscard]] std::error_code Read(const std::filesystem::path&, std::string& bytes);
  bool Exists(const std::filesystem::path&);
  // Who has read a sound file tells where its backup goes: if an earlier run left it in the log, it goes into its
  // place.
  void Resume(const std::filesystem::path&, Backup);

  // What is saved and deleted between these reaches the disk as one, at the last `EndWhole`.
  void BeginWhole() { ++wholes_; }
  void EndWhole();

  // It can't be read at the moment: all saves fail with this error.
  void LeaveAlone(const std::filesystem::path&, std::error_code);
  // As soon as it can be, `join` puts it together with what has stood in for it. Without one, that's for the next
  // start.
  void OnceReadable(const std::filesystem::path&, std::function<void()> join);
  void LeaveNoneAlone();  // for who deletes all
  bool LeavesAlone(const std::filesystem::path& path) const { return leftAlone_.contains(path); }
  bool LeavesAnyAlone() const { return !leftAlone_.empty(); }
  bool HasPutAside(const std::filesystem::path& path) const { return putAside_.contains(path); }  // at this start
  void DeleteAside(const std::filesystem::path& folder);                                          // of all starts
  // Until all is on the disk, except what belongs to an unfinished whole. False when some must stay in the log for now.
  bool Wait();

  bool Fails() const { return refused_ || LeavesAnyAlone(); }  // something that was to be saved isn't
  void TryAgain();

  // The first log of the file's folder.
  static std::filesystem::path Latest(const std::filesystem::path&);

 private:
  struct Version {
    std::optional<std::string> bytes{};  // none: the file is to go
    Backup backup{};
    std::optional<std::string> before{};  // the version before, if it never reached the file
    bool waitsForReader = false;          // an earlier run's: only its reader knows a sound backup
    uint64_t number = 0;
  };
  using Versions = std::map<std::filesystem::path, Version>;
  struct Unread {
    std::error_code error{};
    std::function<void()> join{};
  };

  std::error_code Open(const std::filesystem::path&);
  const Version* Find(const std::filesystem::path&) const;
  bool IsMissingForGood(const std::filesystem::path&);
  std::error_code Change(const std::filesystem::path&, Version);
  std::error_code WriteLog();
  void AddTo(std::vector<LoggedSave>&, const Versions&, const Versions& newer = {});
  KnownPlace& PlaceOf(const std::filesystem::path&);
  std::error_code WriteFirstLog(const std::vector<LoggedSave>&, const std::filesystem::path& log);
  void KeepUnsaved();
  void ForgetUnsaved();
  void TakeUp(const std::filesystem::path&, const LoggedSave&);
  std::vector<LoggedSave> TakeUpUnsaved(const std::filesystem::path& folder);
  bool JoinReadable();
  void Wake();

  void Work();
  static std::error_code Place(const Versions&, const std::vector<LoggedSave>&);
  static void PlaceBackup(const Versions&, const std::filesystem::path&, const Version&);
  void Forget(const Versions& placed);

  std::filesystem::path folder_;
  Versions unlogged_;  // of an unfinished whole, or refused by the disk
  std::map<std::filesystem::path, Unread> leftAlone_;
  std::set<std::filesystem::path> putAside_;
  std::filesystem::path unsaved_;  // a log of `unlogged_` for the next start; empty when there is none
  int wholes_ = 0;
  bool isNew_ = false;  // some are, since the last try: wholes may begin and end in every frame
  bool refused_ = false;

  std::mutex lock_;  // for what follows, and for the first log. Never held while the disk is waited for
  std::condition_variable changed_;
  Versions logged_;  // not in their places yet
  std::map<std::filesystem::path, KnownPlace> places_;
  std::set<std::filesystem::path> backups_;  // their places change by themselves
  uint64_t count_ = 0;
  bool due_ = false;  // some of these can go there
  bool busy_ = false;
  bool hurried_ = false;  // somebody waits
  bool over_ = false;
  std::thread thread_;  // since the first save
};

}  // namespace tumbro
