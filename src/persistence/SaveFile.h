// One record's file in the player's folder. A new version replaces the old one whole, whatever happens meanwhile.
#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "persistence/codec/BinaryRecords.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"

namespace tumbro {

class SaveFile {
 public:
  // Names of Constants::FileNames. With a backup, each save keeps the version before there, if it's sound.
  explicit SaveFile(const char* name, const char* backup = nullptr);

  bool Exists() const;
  // Nothing when there is none. Throws BadRecord when it's damaged. When it can't be opened, that's std::system_error,
  // and the file is left alone from then on. Both tell which file and why.
  template <class T>
  std::optional<T> Read() const {
    std::optional<std::string> bytes = ReadBytes();
    if (!bytes) return {};
    try {
      T record = RecordFromBinary<T>(*bytes);
      The<FileSaver>().Resume(path_, {backup_, Holds<T>});
      return record;
    } catch (const BadRecord& bad) {
      throw BadRecord(path_.string() + ": " + bad.what());
    }
  }
  template <class T>
  void Write(const T& record) const {
    WriteBytes(ToBinary(record), {backup_, Holds<T>});
  }
  void Delete() const;  // a missing one is no error

  void LeaveAlone(std::error_code) const;
  bool IsLeftAlone() const;
  void OnceReadable(std::function<void()> join) const;  // does nothing for one that isn't left alone
  bool WasPutAside() const;

 private:
  template <class T>
  static bool Holds(std::string_view bytes) {
    try {
      RecordFromBinary<T>(bytes);
      return true;
    } catch (const BadRecord&) {
      return false;
    }
  }

  std::optional<std::string> ReadBytes() const;
  void WriteBytes(std::string_view, FileSaver::Backup) const;

  std::filesystem::path path_;
  std::filesystem::path backup_;  // none: empty
};

}  // namespace tumbro
