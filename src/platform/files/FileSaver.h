// Saves the player's files without making a frame wait for the disk, and whole: each by itself, and those that belong
// together.
//
// All new versions first go into one file, the first log, which outlives a game that is killed. Another thread brings
// them to the disk, in the second log, and only then puts each into its file's place. So at every moment
// - a kill leaves the first log, as it was after the last save;
// - a power cut may damage that one. Then the second has all that was on its way into its place.
// Both are numbered, and at the start the later sound one counts before the files. Once all lies in its place they are
// emptied, but stay: whoever copies a backup over the folder replaces them, too.
#pragma once
#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <thread>

#include "platform/files/SaveLog.h"

namespace tumbro {

// Main thread only, for files in the player's folder.
class FileSaver {
 public:
  FileSaver() = default;
  ~FileSaver();  // all is on the disk
  void Init();   // finds what an earlier run has left

  // The version before goes into the backup, if there is to be one and it's sound. Of several saves in quick succession
  // only the last reaches the file. What a full disk refuses is tried again with the next save, and at the end.
  [[nodiscard]] std::error_code Save(const std::filesystem::path&, std::string_view bytes,
                                     const std::filesystem::path& backup = {});
  [[nodiscard]] std::error_code Delete(const std::filesystem::path&);  // a missing one is no error
  // What was saved last, wherever it lies. One that can't be read is put aside.
  [[nodiscard]] std::error_code Read(const std::filesystem::path&, std::string& bytes);
  bool Exists(const std::filesystem::path&) const;

  // For what can't be read or is damaged: it's kept under another name, and the game goes on without it. Where that
  // can't be done, all files stay as they are until the next start.
  void PutAside(const std::filesystem::path&, const std::string& why);
  void DeleteAside();  // of all starts
  bool LeavesAll() const { return bool(leavesAll_); }

  // What is saved and deleted between these reaches the disk as one, at the last `EndWhole`.
  void BeginWhole() { ++wholes_; }
  void EndWhole();

  bool Fails() const { return refused_ || leavesAll_; }  // something that was to be saved isn't
  void TryAgain();
  // Until all is on the disk, except what belongs to an unfinished whole. False when some must stay in the log for now.
  bool Wait();

 private:
  using Version = SaveLog::Version;

  std::optional<Version> Find(const std::filesystem::path&) const;
  std::error_code Change(const std::filesystem::path&, Version);
  std::error_code WriteLog();
  void EmptyLogs() const;
  void LeaveAll(const std::filesystem::path&, std::error_code);
  void Wake();

  void Work();
  std::error_code Place(SaveLog&) const;
  static std::error_code Replace(const std::filesystem::path&, const Version&, uint64_t sum);

  std::filesystem::path folder_;
  std::map<std::string, Version> unlogged_;  // of an unfinished whole, or refused by the disk
  int wholes_ = 0;
  bool refused_ = false;         // and nothing new has come since
  std::error_code leavesAll_{};  // why

  mutable std::mutex lock_;  // for what follows, and for the first log. Never held while the disk is waited for
  std::condition_variable changed_;
  SaveLog log_;       // what isn't in its place yet
  bool due_ = false;  // some of it can go there
  bool busy_ = false;
  bool hurried_ = false;  // somebody waits
  bool over_ = false;
  std::thread thread_;  // since the first save
};

}  // namespace tumbro
