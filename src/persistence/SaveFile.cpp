#include "persistence/SaveFile.h"

#include <system_error>

#include "persistence/AllOrNothing.h"

namespace tumbro {

SaveFile::SaveFile(const char* name, const char* backup) : path_(The<Folders>().data.string() + name) {
  if (backup) backup_ = The<Folders>().data.string() + backup;
}

bool SaveFile::Exists() const {
  return FileSaver::Exists(path_);
}

std::optional<std::string> SaveFile::ReadBytes(const std::filesystem::path& path) const {
  std::string bytes;
  std::error_code error = ReadFile(path, bytes);
  if (!error) return bytes;
  if (IsMissing(error)) return {};
  LeaveAlone(error);
  throw std::system_error(error, path.string());
}

void SaveFile::WriteBytes(std::string_view bytes, FileSaver::Backup backup) const {
  The<FormerFiles>().Keep(path_);
  std::error_code error = The<FileSaver>().Save(path_, bytes, std::move(backup));
  if (error) throw std::system_error(error, path_.string());
}

void SaveFile::Delete() const {
  The<FormerFiles>().Keep(path_);
  if (std::error_code error = The<FileSaver>().Delete(path_)) throw std::system_error(error, path_.string());
}

void SaveFile::LeaveAlone(std::error_code error) const {
  The<FileSaver>().LeaveAlone(path_, error);
}

bool SaveFile::IsLeftAlone() const {
  return The<FileSaver>().LeavesAlone(path_);
}

}  // namespace tumbro
