// As long as it lives, no file can be opened: the process has too many.
#pragma once
#include <sys/resource.h>

namespace tumbro {

class NoFiles {
 public:
  NoFiles() {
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
