// As long as it lives, no file can grow beyond a few bytes.
#pragma once
#include <sys/resource.h>

#include <csignal>

namespace tumbro {

class FullDisk {
 public:
  FullDisk() {
    getrlimit(RLIMIT_FSIZE, &before_);
    rlimit few{100, before_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &few);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &before_);
    std::signal(SIGXFSZ, signalled_);
  }
  FullDisk(const FullDisk&) = delete;

 private:
  rlimit before_;
  void (*signalled_)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

}  // namespace tumbro
