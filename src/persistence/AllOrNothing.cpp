#include "persistence/AllOrNothing.h"

#include <algorithm>

#include "persistence/codec/BinaryRecords.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

std::filesystem::path JournalPath() {
  return The<Folders>().data / "before.gd";
}

// The saver may put the latest version into the file's place at this very moment.
std::error_code ReadNow(const std::filesystem::path& path, std::optional<Bytes>& content) {
  Bytes bytes;
  std::error_code error = ReadFile(FileSaver::Latest(path), bytes.data);
  if (error) error = ReadFile(path, bytes.data);
  if (!error) content = std::move(bytes);
  return error == std::errc::no_such_file_or_directory ? std::error_code() : error;
}

// The journal may come from somebody else, with the rest of a player's folder.
bool LiesInFolder(const std::string& name) {
  return !name.empty() && name != "." && name != ".." && name.find_first_of(std::string_view("/\0", 2)) == name.npos;
}

}  // namespace

AllOrNothing::AllOrNothing() {
  ++The<FormerFiles>().holders_;
}

AllOrNothing::~AllOrNothing() {
  FormerFiles& former = The<FormerFiles>();
  if (--former.holders_ == 0) former.Forget();
}

Type FormerFiles::File::Describe() {
  return Described<File>("FormerFile", {Field("Name", &File::name), Field("Content", &File::content)});
}

Type FormerFiles::Describe() {
  return Described<FormerFiles>("FormerFiles", {Field("Files", &FormerFiles::files_)});
}

void FormerFiles::Keep(const std::filesystem::path& path) {
  std::string name = path.filename().string();
  auto isThis = [&](const File& file) { return file.name == name; };
  if (holders_ == 0 || std::any_of(files_.begin(), files_.end(), isThis)) return;
  File file{name};
  std::error_code error = ReadNow(path, file.content);
  if (!error) {
    files_.push_back(std::move(file));
    error = WriteBeside(JournalPath(), ToBinary(*this), Flush::No);
  }
  if (!error) error = TakePlace(JournalPath());
  if (error) LogWarning("a kill may now separate what belongs together: " + error.message());
}

void FormerFiles::Forget() {
  if (files_.empty()) return;
  files_.clear();
  std::error_code error;
  std::filesystem::remove(JournalPath(), error);
  if (error) LogError("what has just been saved may be undone at the next start: " + error.message());
}

void FormerFiles::Undo() {
  std::string bytes;
  if (holders_ > 0 || ReadFile(JournalPath(), bytes)) return;
  try {
    ReadBinary(bytes, ValueOf(*this));
  } catch (const BadRecord& bad) {
    LogWarning(std::string("a power cut has damaged the journal: ") + bad.what());
    files_.clear();
  }
  FileSaver& saver = The<FileSaver>();
  for (const File& file : files_) {
    if (!LiesInFolder(file.name)) continue;
    std::filesystem::path path = The<Folders>().data / file.name;
    std::error_code error = file.content ? saver.Save(path, file.content->data, {}) : saver.Delete(path);
    if (error) LogError("can't undo a half-finished save of " + path.string() + ": " + error.message());
  }
  std::error_code ignored;
  std::filesystem::remove(JournalPath(), ignored);
  files_.clear();
}

}  // namespace tumbro
