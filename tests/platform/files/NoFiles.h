// As long as it lives, no file can be opened: the process has too many.
#pragma once
#include <sys/resource.h>

#include <system_error>

namespace tumbro {

class NoFiles {
 public:
  NoFiles() {
    // The sanitizer needs files to look at a type for the first time, and this one is thrown when there are none.
    std::system_error error{std::error_code()};
    const std::runtime_error& asRuntimeError = error;
    const std::exception& asException = error;
    const std::system_error& asItIs = error;
    (void)asRuntimeError.what(), (void)asException.what(), (void)asItIs.code();
    getrlimit(RLIMIT_NOFILE, &before_);
    rlimit none{0, before_.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
  }
  ~NoFiles() { setrlimit(RLIMIT_NOFILE, &before_); }
  NoFiles(const NoFiles&) = delete;

 private:
  rlimit before_;
};

}  // namespace tumbro
