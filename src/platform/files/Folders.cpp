/*
 * Works out where the game's folders are and does the reading and writing itself, on POSIX calls.
 * A write goes through `WriteBeside`, `TakePlace` and `FlushFolder`, in this order, and
 * `WriteWhole` is all three. The small `File` class owns the handle and leaves the reason of a
 * failure in errno. `LastError` picks it up from there, so nothing that may change errno can come
 * between the failing call and it.
 */
#include "platform/files/Folders.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>

#ifndef TUMBRO_CONTENT_DIR
#define TUMBRO_CONTENT_DIR ""
#endif
#ifndef TUMBRO_BUILT_DIR
#define TUMBRO_BUILT_DIR ""
#endif
#ifndef TUMBRO_INSTALLED_DIR
#define TUMBRO_INSTALLED_DIR "../share/tumbro"
#endif

namespace tumbro {
namespace {

namespace fs = std::filesystem;

fs::path FromEnvironment(const char* name) {
  const char* value = std::getenv(name);
  return value ? fs::path(value) : fs::path();
}

fs::path Home() {
  fs::path home = FromEnvironment("HOME");
  // A relative HOME counts as none, then the user database decides, and at last the root.
  if (home.is_absolute()) return home;
  const passwd* user = ::getpwuid(::getuid());
  return user ? user->pw_dir : "/";
}

// Where an installed game finds what it needs; a build has no such folder beside it.
fs::path Installed() {
  std::error_code error;
  // From /usr/bin the default leads to /usr/bin/../share/tumbro, which becomes /usr/share/tumbro.
  return (fs::read_symlink("/proc/self/exe", error).parent_path() / TUMBRO_INSTALLED_DIR).lexically_normal();
}

fs::path OwnFolder() {
  return UserFolder("XDG_DATA_HOME", ".local/share") / "tumbro";
}

std::error_code LastError() {
  return {errno, std::generic_category()};
}

class File {
 public:
  File(const fs::path& path, int flags) : handle_(::open(path.c_str(), flags | O_CLOEXEC, 0666)) {}
  ~File() {
    if (handle_ >= 0) ::close(handle_);
  }
  File(const File&) = delete;
  explicit operator bool() const { return handle_ >= 0; }

  bool Write(std::string_view bytes) {
    // The system may take only a part, so the rest is offered again until nothing is left. A
    // signal that came in between is no failure.
    while (!bytes.empty()) {
      ssize_t written = ::write(handle_, bytes.data(), bytes.size());
      if (written < 0 && errno == EINTR) continue;
      if (written < 0) return false;
      bytes.remove_prefix(written);
    }
    return true;
  }

  bool ReadAll(std::string& bytes) {
    constexpr off_t largest = 64 << 20;  // none of the game's own is larger
    char part[1 << 16];
    // Zeroed, so that a failing `fstat` counts as size 0 and leaves it to `read` to tell the
    // error.
    struct stat about {};
    ::fstat(handle_, &about);
    // Set by hand, since no call has failed here and `ReadFile` reports what is in errno.
    if (about.st_size > largest) return errno = EFBIG, false;
    bytes.reserve(size_t(about.st_size));  // growing would copy large files twice
    while (true) {
      ssize_t count = ::read(handle_, part, sizeof part);
      if (count < 0 && errno == EINTR) continue;
      // 0 is the end of the file. After an error `bytes` keeps the part that was read before.
      if (count <= 0) return count == 0;
      bytes.append(part, count);
    }
  }

  bool ReachDisk() { return ::fsync(handle_) == 0; }

 private:
  int handle_;
};

}  // namespace

Folders::Folders() : data(OwnFolder()), content(FromEnvironment("TUMBRO_CONTENT")) {
  std::error_code error;
  fs::path installed = Installed();
  bool isInstalled = fs::is_directory(installed, error);
  // Taken before `content` gets its fallback: a folder named by the environment serves for both,
  // but for `built` only if it has an "atlas".
  built = content;
  if (content.empty()) content = isInstalled ? installed : TUMBRO_CONTENT_DIR;
  if (built.empty() || !fs::exists(built / "atlas", error)) built = isInstalled ? installed : TUMBRO_BUILT_DIR;
}

fs::path UserFolder(const char* variable, const char* usual) {
  fs::path folder = FromEnvironment(variable);
  // A relative path would depend on where the game was started, so it counts as not set.
  return folder.is_absolute() ? folder : Home() / usual;
}

void MakePrivate(const fs::path& folder) {
  std::error_code error;
  fs::create_directories(fs::absolute(folder, error).parent_path(), error);
  // `mkdir` gives the rights as it makes the folder, so it's never open to others, not even for a
  // moment. It fails if the folder exists, and then only the game's usual one is closed
  // afterwards.
  bool made = ::mkdir(folder.c_str(), S_IRWXU) == 0;
  if (made || folder != OwnFolder()) return;
  fs::permissions(folder, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, error);
}

void RemoveLinks(const fs::path& path) {
  std::error_code error;
  auto unlock = [&](const fs::path& folder) {  // else they might stay, or not be seen
    fs::permissions(folder, fs::perms::owner_all, fs::perm_options::add, error);
  };
  // Asked before `is_directory`, which follows links and would lead the walk out of the folder.
  // `remove` takes the link, not what it points to, and needs rights in the folder around it.
  if (fs::is_symlink(path, error)) {
    unlock(path.parent_path());
    fs::remove(path, error);
  } else if (fs::is_directory(path, error)) {
    unlock(path);
    for (const auto& inside : fs::directory_iterator(path, error)) RemoveLinks(inside);
  }
}

std::error_code ReadFile(const fs::path& path, std::string& bytes) {
  bytes.clear();
  std::error_code ignored;
  if (fs::is_other(path, ignored)) return make_error_code(std::errc::not_supported);  // a pipe, a device: without end
  File file(path, O_RDONLY);
  // The result is made before `file` is closed, so closing can't change the errno it is made from.
  return file && file.ReadAll(bytes) ? std::error_code() : LastError();
}

bool IsMissing(std::error_code error) {
  return error == std::errc::no_such_file_or_directory || error == std::errc::not_a_directory;
}

fs::path Beside(const fs::path& path) {
  return fs::path(path) += ".new";
}

std::error_code WriteBeside(const fs::path& path, std::string_view bytes, Flush flush) {
  std::error_code error;
  if (path.has_parent_path()) fs::create_directories(path.parent_path(), error);
  if (error) return error;
  fs::path fresh = Beside(path);
  fs::remove_all(fresh, error);  // what lies there may lead to another file, or be a folder
  // With O_EXCL this fails if something still lies there, instead of writing into it.
  File file(fresh, O_WRONLY | O_CREAT | O_EXCL);
  if (file && file.Write(bytes) && (flush == Flush::No || file.ReachDisk())) return {};
  // Kept before `unlink` can change errno. The incomplete file goes, so it can't take the old
  // one's place.
  error = LastError();
  ::unlink(fresh.c_str());
  return error;
}

std::error_code TakePlace(const fs::path& path) {
  fs::path fresh = Beside(path);
  // Both names are in one folder, so `rename` swaps them in a single step. If it fails, the old
  // file stays and the new version is dropped.
  if (::rename(fresh.c_str(), path.c_str()) == 0) return {};
  std::error_code error = LastError();
  ::unlink(fresh.c_str());
  return error;
}

std::error_code FlushFolder(const fs::path& folder) {
  // A bare file name has an empty parent path, which stands for the current folder.
  File file(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY);
  if (!file) return LastError();
  // Some file systems can't, and needn't.
  return file.ReachDisk() || errno == EINVAL || errno == ENOTSUP ? std::error_code() : LastError();
}

std::error_code WriteWhole(const fs::path& path, std::string_view bytes) {
  // The bytes reach the disk before the name points to them. An error from the last step comes
  // when the new version has already taken its place.
  std::error_code error = WriteBeside(path, bytes);
  if (!error) error = TakePlace(path);
  return error ? error : FlushFolder(path.parent_path());
}

}  // namespace tumbro
