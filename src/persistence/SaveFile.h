// One record's file in the player's folder. A new version replaces the old one whole, whatever happens meanwhile.
#pragma once
#include <filesystem>
#include <optional>
#include <string>

#include "persistence/codec/BinaryRecords.h"

namespace tumbro {

class SaveFile {
 public:
  // Names of Constants::FileNames. With a backup, each save keeps the version before there, if it's sound.
  explicit SaveFile(const char* name, const char* backup = nullptr);

  bool Exists() const;
  // Nothing when there is none. One that can't be read or is damaged is put aside, and `fault` tells which and why.
  template <class T>
  std::optional<T> Read(std::string* fault = nullptr) const {
    std::optional<std::string> bytes = ReadBytes(fault);
    if (!bytes) return {};
    try {
      return RecordFromBinary<T>(*bytes);
    } catch (const BadRecord& bad) {
      PutAside(bad.what());
      if (fault) *fault = path_.string() + ": " + bad.what();
      return {};
    }
  }
  template <class T>
  void Write(const T& record) const {
    WriteBytes(ToBinary(record));
  }
  void Delete() const;  // a missing one is no error
  void PutAside(const std::string& why) const;

 private:
  std::optional<std::string> ReadBytes(std::string* fault) const;
  void WriteBytes(const std::string&) const;

  std::filesystem::path path_;
  std::filesystem::path backup_;  // none: empty
};

}  // namespace tumbro
