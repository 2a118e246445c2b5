// One record's file in the player's folder. A new version replaces the old one whole, whatever happens meanwhile.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "persistence/codec/BinaryRecords.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"

namespace tumbro {

class SaveFile {
 public:
  explicit SaveFile(const char* name);  // one of Constants::FileNames

  bool Exists() const;
  // These throw and tell why. The record read is whole or not there at all.
  template <class T>
  T Read() const {
    if (std::optional<T> latest = ReadLatest<T>()) return *latest;
    return RecordFromBinary<T>(ReadBytes(path_));
  }
  template <class T>
  void Write(const T& record) const {
    WriteBytes(ToBinary(record), {});
  }
  // The version before becomes the backup, if it's sound.
  template <class T>
  void Write(const T& record, const SaveFile& backup) const {
    WriteBytes(ToBinary(record), {backup.path_, Holds<T>});
  }
  void CopyTo(const SaveFile& other) const { other.WriteBytes(ReadBytes(path_), {}); }
  void Delete() const;  // a missing one is no error

 private:
  // Nothing when the file is up to date, or a power cut has damaged what was to come.
  template <class T>
  std::optional<T> ReadLatest() const {
    std::string bytes;
    if (ReadFile(FileSaver::Latest(path_), bytes) || !Holds<T>(bytes)) return {};
    Resume(bytes);
    return RecordFromBinary<T>(bytes);
  }
  template <class T>
  static bool Holds(std::string_view bytes) {
    try {
      RecordFromBinary<T>(bytes);
      return true;
    } catch (const BadRecord&) {
      return false;
    }
  }

  static std::string ReadBytes(const std::filesystem::path&);
  void WriteBytes(std::string_view, FileSaver::Backup) const;
  void Resume(std::string_view latest) const;

  std::filesystem::path path_;
};

}  // namespace tumbro
