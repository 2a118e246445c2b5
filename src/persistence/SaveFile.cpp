/*
 * Puts one record's bytes into its file through `FileSaver` and gets them back. Failed writes and
 * deletions throw `std::system_error`, while a failed read returns nothing.
 */
#include "persistence/SaveFile.h"

#include <system_error>

#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"

namespace tumbro {

// The name is appended as plain text: no separator is put between folder and name.
SaveFile::SaveFile(const char* name, const char* backup) : path_(The<Folders>().data.string() + name) {
  if (backup) backup_ = The<Folders>().data.string() + backup;
}

bool SaveFile::Exists() const {
  return The<FileSaver>().Exists(path_);
}

std::optional<std::string> SaveFile::ReadBytes(std::string* fault) const {
  std::string bytes;
  std::error_code error = The<FileSaver>().Read(path_, bytes);
  if (!error) return bytes;
  // A missing file leaves `fault` untouched, so the caller can tell a first start from a file that
  // can't be read.
  if (fault && !IsMissing(error)) *fault = path_.string() + ": " + error.message();
  return {};
}

void SaveFile::WriteBytes(const std::string& bytes) const {
  if (std::error_code error = The<FileSaver>().Save(path_, bytes, backup_)) {
    throw std::system_error(error, path_.string());
  }
}

void SaveFile::Delete() const {
  if (std::error_code error = The<FileSaver>().Delete(path_)) throw std::system_error(error, path_.string());
}

void SaveFile::PutAside(const std::string& why) const {
  The<FileSaver>().PutAside(path_, "is damaged: " + why);
}

}  // namespace tumbro
