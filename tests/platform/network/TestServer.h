// The stand-in game server as a process of its own, for as long as this lives.
#pragma once
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <functional>
#include <string>

#include "platform/base/Eventually.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/scene/World.h"

namespace tumbro {

class TestServer {
 public:
  TestServer() {
    auto program = std::filesystem::path(__FILE__).parent_path() / "../../../tools/game-server";
    int ends[2];
    if (::pipe(ends) != 0) throw std::runtime_error("no pipe");
    process_ = ::fork();
    if (process_ == 0) {
      ::dup2(ends[1], STDOUT_FILENO);
      ::execlp("python3", "python3", program.c_str(), "--quiet", nullptr);
      ::_exit(1);
    }
    ::close(ends[1]);
    char line[1000] = "";
    FILE* output = ::fdopen(ends[0], "r");
    if (!std::fgets(line, sizeof line, output)) throw std::runtime_error("the server doesn't start");
    std::fclose(output);
    std::string text(line);  // "TUMBRO_SETTINGS=FILE ./play"
    settings = text.substr(text.find('=') + 1, text.find(' ') - text.find('=') - 1);
  }
  ~TestServer() {
    ::kill(process_, SIGTERM);
    ::waitpid(process_, nullptr, 0);
  }
  TestServer(const TestServer&) = delete;

  std::string settings;  // a file for TUMBRO_SETTINGS

  // "http://127.0.0.1:40001/" of <TimeSite>
  std::string Setting(const std::string& name) const {
    std::string text;
    if (ReadFile(settings, text)) throw std::runtime_error("the server's settings can't be read");
    size_t start = text.find('<' + name + '>') + name.size() + 2;
    return text.substr(start, text.find('<', start) - start);
  }

 private:
  pid_t process_;
};

// Lets frames pass, as fast as the machine does, until it is so.
inline bool WaitUntil(const std::function<bool()>& done) {
  return Eventually(done, [] { The<World>().Frame(.01f); });  // what the game waits for by itself needn't take as long
}

}  // namespace tumbro
