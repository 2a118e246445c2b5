/*
 * Takes text commands and answers each with one line of JSON, while the game runs in a forked
 * child. Until then Prepare gathers settings in setup_; Start makes two pipes and forks, Play
 * loops in the child, and Do sends a command down and waits for one line back. Each such line
 * carries the game's elapsed time beside the answer, so the parent can move the clock on even
 * after a kill. Leave reaps the child and readies setup_ for the next run.
 */
#include "platform/application/DriverHost.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <cstring>
#include <iomanip>
#include <stdexcept>

#include "platform/base/Log.h"

namespace tumbro {
namespace {

using Json = nlohmann::ordered_json;

// False at the end of the stream or on an error, and the line then keeps its old text. Only a
// newline is cut: "ok\n" has length 4 - 1 = 3 and gives "ok", while a last line without one stays
// whole.
bool ReadLine(FILE* from, std::string& line) {
  char* text = nullptr;
  size_t room = 0;
  ssize_t length = getline(&text, &room, from);
  if (length > 0) line.assign(text, size_t(length) - (text[length - 1] == '\n'));
  std::free(text);
  return length > 0;
}

Moment ReadMoment(std::istringstream& words) {
  std::tm parts{};
  words >> std::get_time(&parts, "%Y-%m-%dT%H:%M:%SZ");
  if (words.fail()) throw std::runtime_error("write the time as 2026-01-31T12:00:00Z");
  return std::chrono::system_clock::from_time_t(timegm(&parts));
}

}  // namespace

DriverHost::DriverHost(Driver::Setup setup) : setup_(std::move(setup)) {
  // A write to a child that has died would otherwise end this process too. Ignored, the loss shows
  // as an end of file in ReadLine.
  std::signal(SIGPIPE, SIG_IGN);
  if (setup_.options.width == 0) setup_.options.width = 1080, setup_.options.height = 1920;
}

DriverHost::~DriverHost() {
  if (game_) {
    // The closed pipe is what ends the loop in Play. Waiting in Leave before that would last
    // forever, as the child waits for commands.
    std::fclose(std::exchange(commands_, nullptr));
    Leave();
  }
  std::error_code ignored;
  if (!fresh_.empty()) std::filesystem::remove_all(fresh_, ignored);
}

std::string DriverHost::Answer(const std::string& command) {
  Json answer;
  try {
    answer = Do(command);
  } catch (const std::exception& error) {
    answer = {{"error", error.what()}};
  }
  // Once set it stays set. An error object that the game itself sent counts as much as an
  // exception caught here.
  failed_ = failed_ || (answer.is_object() && answer.contains("error"));
  return answer.dump(-1, ' ', false, Json::error_handler_t::replace);
}

nlohmann::ordered_json DriverHost::Do(const std::string& command) {
  std::istringstream words(command);
  std::string name;
  words >> name;
  if (name == "start" || name == "restart" || name == "kill") {
    if (name != "start" && !game_) throw std::runtime_error("the game isn't running: start");
    if (name == "start" && game_) throw std::runtime_error("the game is running: restart or kill");
    // Throws when the game ended badly, and then nothing starts. The old process is reaped by
    // then, so the next command has to be "start".
    if (name == "restart") End();
    if (name == "kill") Kill();
    // Comes after End or Kill, where Leave adds the time played, and before Start, because the
    // child gets its copy of setup_ at the fork.
    if (int hours = 0; words >> hours) setup_.clock += std::chrono::hours(hours);  // the player was away so long
    Start();
    return Json::object();
  }
  if (!game_) {
    if (Prepare(words, name)) return Json::object();
    throw std::runtime_error("the game isn't running: data, seed, clock, country, screen and then start");
  }
  std::fprintf(commands_, "%s\n", command.c_str());
  std::fflush(commands_);
  std::string line;
  // Commands and answers go in lock step, one line each. No line means that the child has gone, so
  // it is reaped here.
  if (!ReadLine(answers_, line)) throw std::runtime_error("the game " + Leave());
  Json answer = Json::parse(line);
  elapsed_ = answer["elapsed"];
  return answer["answer"];
}

bool DriverHost::Prepare(std::istringstream& words, const std::string& name) {
  if (name == "data") {
    words >> setup_.options.data;
  } else if (name == "seed") {
    words >> setup_.seed;
  } else if (name == "country") {
    words >> setup_.country;
  } else if (name == "screen") {
    words >> setup_.options.width >> setup_.options.height;
  } else if (name == "clock") {
    setup_.clock = ReadMoment(words);
  } else {
    return false;
  }
  if (words.fail() || setup_.options.width <= 0 || setup_.options.height <= 0) {
    throw std::runtime_error('"' + name + "\" needs another value");
  }
  return true;
}

void DriverHost::Start() {
  if (setup_.options.data.empty()) {
    std::string name = std::filesystem::temp_directory_path() / "tumbro-XXXXXX";
    // Fills in the X's in place. The folder stays in the options, so a restart finds the same
    // data, and fresh_ marks it for removal by the destructor.
    if (!mkdtemp(name.data())) throw std::runtime_error(name + ": " + std::strerror(errno));
    setup_.options.data = fresh_ = name;
  }
  int down[2], up[2];
  if (pipe(down) || pipe(up)) throw std::runtime_error(std::string("no pipe: ") + std::strerror(errno));
  // Text still in the buffers would be copied by the fork and written twice, as the child flushes
  // its own copy.
  std::fflush(nullptr);
  game_ = fork();
  if (game_ < 0) throw std::runtime_error(std::string("no process: ") + std::strerror(errno));
  if (game_ == 0) {
    // Each side closes the ends it doesn't use. If the child kept this one, it would hold its own
    // command pipe open and never see the end.
    close(down[1]);
    close(up[0]);
    Play(down[0], up[1]);
  }
  close(down[0]);
  close(up[1]);
  commands_ = fdopen(down[1], "w");
  answers_ = fdopen(up[0], "r");
  std::string line;
  // Waits for the empty answer that Play sends once the driver is built, which keeps the later
  // answers in step with their commands.
  if (!ReadLine(answers_, line)) throw std::runtime_error("the game " + Leave());
}

// The game's own process.
void DriverHost::Play(int commands, int answers) {
  dup2(STDERR_FILENO, STDOUT_FILENO);  // nothing may come between the answers
  FILE* in = fdopen(commands, "r");
  FILE* out = fdopen(answers, "w");
  int result = 0;
  try {
    Driver driver(setup_);
    auto answer = [&](const Json& what) {
      Json line = {{"elapsed", driver.Elapsed()}, {"answer", what}};
      std::fprintf(out, "%s\n", line.dump(-1, ' ', false, Json::error_handler_t::replace).c_str());
      std::fflush(out);
    };
    answer(Json::object());
    for (std::string command; ReadLine(in, command);) {
      try {
        answer(driver.Do(command));
      } catch (const std::exception& error) {
        // A failed command is answered and the game goes on; what is thrown outside this loop ends
        // the process with 1.
        answer({{"error", error.what()}});
      }
    }
    driver.Quit();
  } catch (const std::exception& error) {
    LogError(error.what());
    result = 1;
  }
  std::fflush(nullptr);
  // Skips the exit handlers and static destructors inherited from the host. It doesn't flush
  // either, hence the line before.
  _exit(result);
}

void DriverHost::End() {
  std::fclose(std::exchange(commands_, nullptr));
  std::string end = Leave();
  if (!end.empty()) throw std::runtime_error("the game " + end);
}

void DriverHost::Kill() {
  kill(game_, SIGKILL);
  Leave();
}

std::string DriverHost::Leave() {
  int status = 0;
  waitpid(std::exchange(game_, 0), &status, 0);
  if (commands_) std::fclose(std::exchange(commands_, nullptr));
  std::fclose(std::exchange(answers_, nullptr));
  // Counts up to the last answer: if that said 90 seconds, the next run's clock starts 90 seconds
  // later.
  setup_.clock += std::chrono::duration_cast<Moment::duration>(std::chrono::duration<double>(elapsed_));
  elapsed_ = 0;
  ++setup_.seed;  // another run, other luck
  if (WIFSIGNALED(status)) return std::string("crashed: ") + strsignal(WTERMSIG(status));
  return WEXITSTATUS(status) ? "ended with an error, see the log" : "";
}

}  // namespace tumbro
