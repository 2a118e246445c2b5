#include "persistence/SaveFile.h"

#include <system_error>

namespace tumbro {

SaveFile::SaveFile(const char* name, const char* backup) : path_(The<Folders>().data.string() + name) {
  if (backup) backup_ = The<Folders>().data.string() + backup;
}

bool SaveFile::Exists() const {
  return The<FileSaver>().Exists(path_);
}

std::optional<std::string> SaveFile::ReadBytes() const {
  std::string bytes;
  std::error_code error = The<FileSaver>().Read(path_, bytes);
  if (!error) return bytes;
  if (IsMissing(error)) return {};
  LeaveAlone(error);
  throw std::system_error(error, path_.string());
}

void SaveFile::WriteBytes(std::string_view bytes, FileSaver::Backup backup) const {
  std::error_code error = The<FileSaver>().Save(path_, bytes, std::move(backup));
  if (error) throw std::system_error(error, path_.string());
}

void SaveFile::Delete() const {
  if (std::error_code error = The<FileSaver>().Delete(path_)) throw std::system_error(error, path_.string());
}

void SaveFile::LeaveAlone(std::error_code error) const {
  The<FileSaver>().LeaveAlone(path_, error);
}

bool SaveFile::IsLeftAlone() const {
  return The<FileSaver>().LeavesAlone(path_);
}

void SaveFile::OnceReadable(std::function<void()> join) const {
  The<FileSaver>().OnceReadable(path_, std::move(join));
}

bool SaveFile::WasPutAside() const {
  return The<FileSaver>().HasPutAside(path_);
}

}  // namespace tumbro
