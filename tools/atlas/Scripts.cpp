/*
 * Runs Python scripts that draw pictures, each into a folder of its own, and skips those whose
 * last result still holds. RunScripts starts a Run in a thread for each script that defines
 * pictures(). Run compares the fingerprint kept in the folder's `done` with a fresh one from
 * FingerprintOf, and draws anew when they differ or `done` is absent.
 */
#include "Scripts.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <future>
#include <set>
#include <sstream>
#include <stdexcept>

#include "Fingerprint.h"
#include "Sources.h"

namespace fs = std::filesystem;

namespace {

// Of everything that the script had read when it drew into the folder, as it is now.
std::string FingerprintOf(const fs::path& folder, const fs::path& root, const fs::path& runner) {
  Fingerprint fingerprint;
  fingerprint.Add(ReadFile(runner));
  // Each line is a path relative to `root`. The script's run must leave this list in the folder,
  // as ReadFile throws without it.
  std::istringstream inputs(ReadFile(folder / "inputs"));
  for (std::string input; std::getline(inputs, input);) {
    fs::path path = root / input;
    fingerprint.Add(input);
    // A folder counts by the sorted names in it, not by their contents. A path that is gone adds
    // just its own name, so its loss shows too.
    if (fs::is_directory(path)) {
      for (const fs::path& file : std::set<fs::path>(fs::directory_iterator(path), {}))
        fingerprint.Add(file.filename());
    } else if (fs::exists(path)) {
      fingerprint.Add(ReadFile(path));
    }
  }
  return fingerprint.Text();
}

void Run(const fs::path& script, const fs::path& runner, const fs::path& root, const fs::path& folder) {
  fs::path done = folder / "done";
  if (fs::exists(done) && ReadFile(done) == FingerprintOf(folder, root, runner)) return;
  fs::remove_all(folder);
  fs::create_directories(folder);
  std::string command = "python3";
  for (const fs::path& argument : {runner, root, script, folder}) command += " '" + argument.string() + "'";
  if (std::system(command.c_str()) != 0) throw std::runtime_error("failed: " + command);
  // Comes last, after success: a failed script leaves no `done` and runs again next time.
  std::ofstream(done) << FingerprintOf(folder, root, runner);
}

}  // namespace

std::vector<fs::path> RunScripts(const std::vector<fs::path>& scripts, const fs::path& project, const fs::path& root,
                                 const fs::path& drawn) {
  fs::path runner = project / "tools/atlas/draw.py";
  std::vector<fs::path> folders;
  std::vector<std::future<void>> running;
  for (const fs::path& script : scripts) {
    if (ReadFile(script).find("\ndef pictures()") == std::string::npos) continue;  // only helps others
    std::string name = fs::relative(script, root).replace_extension().string();
    // root/village/huts.py draws into drawn/village-huts.
    std::replace(name.begin(), name.end(), '/', '-');
    folders.push_back(drawn / name);
    running.push_back(std::async(std::launch::async, Run, script, runner, root, folders.back()));
  }
  // get() waits for the thread and throws here what its Run threw.
  for (auto& one : running) one.get();
  return folders;
}
