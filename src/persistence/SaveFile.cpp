#include "persistence/SaveFile.h"

#include <system_error>

#include "platform/scene/Services.h"

namespace tumbro {

SaveFile::SaveFile(const char* name) : path_(The<Folders>().data.string() + name) {}

bool SaveFile::Exists() const {
  return FileSaver::Exists(path_);
}

std::string SaveFile::ReadBytes(const std::filesystem::path& path) {
  std::string bytes;
  if (std::error_code error = ReadFile(path, bytes)) throw std::system_error(error, path.string());
  return bytes;
}

void SaveFile::WriteBytes(std::string_view bytes, FileSaver::Backup backup) const {
  std::error_code error = The<FileSaver>().Save(path_, bytes, std::move(backup));
  if (error) throw std::system_error(error, path_.string());
}

void SaveFile::Resume(std::string_view latest) const {
  The<FileSaver>().Resume(path_, latest);
}

void SaveFile::Delete() const {
  if (std::error_code error = The<FileSaver>().Delete(path_)) throw std::system_error(error, path_.string());
}

}  // namespace tumbro
