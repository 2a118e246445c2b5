/*
 * Finds the pictures under the art folder and sorts them into groups by the rules of atlases.txt.
 * FindGroups walks the folder and hands each picture to `add`, where RuleFor chooses its group and
 * scale. Scripts are only gathered on that walk; RunScripts draws them afterwards, and their
 * folders are walked in the same way. A Source carries a function that reads or draws its SVG when
 * somebody calls it, while the files it depends on are listed in the group at once.
 */
#include "Sources.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>

#include "Scripts.h"

namespace fs = std::filesystem;

namespace {

struct Rule {
  std::string group;
  std::string path;
  double scale = 1;
  // RuleFor sets this on the rule in the list, not on the copy that it returns. FindGroups warns
  // of rules where it stays false.
  bool fits = false;  // something
};

std::vector<Rule> ReadRules(const fs::path& file) {
  std::vector<Rule> rules;
  std::istringstream lines(ReadFile(file));
  std::string line;
  while (std::getline(lines, line)) {
    // Without a # find gives npos, and the whole line stays. Lines with fewer than two words are
    // skipped.
    std::istringstream words(line.substr(0, line.find('#')));
    Rule rule;
    if (!(words >> rule.group >> rule.path)) continue;
    std::string option;
    while (words >> option) {
      if (!option.starts_with("scale=")) throw std::runtime_error(file.string() + ": unknown option " + option);
      // Cuts off the six letters of "scale=", so "scale=0.5" gives 0.5.
      rule.scale = std::stod(option.substr(6));
    }
    rules.push_back(rule);
  }
  return rules;
}

// Whether the rule is for this picture or for a folder it lies in. A * in the rule stands for any number.
bool Fits(const Rule& rule, const std::string& name, std::string& number) {
  // The rule village/hut* fits village/hut12/door: the * takes "12", `at` is then 13, and a slash
  // stands there. It doesn't fit village/huts, as a * needs at least one digit.
  size_t at = 0;
  for (char letter : rule.path) {
    if (letter == '*') {
      size_t end = std::min(name.find_first_not_of("0123456789", at), name.size());
      if (end == at) return false;
      number = name.substr(at, end - at);
      at = end;
    } else if (at == name.size() || name[at++] != letter) {
      return false;
    }
  }
  return at == name.size() || name[at] == '/';
}

// The longest fitting path wins: for ui/buttons/play the rule ui/buttons beats ui. Of two equally
// long ones the earlier line wins. The number is kept apart for the best rule, because Fits also
// writes to `number` when a later letter doesn't match.
Rule RuleFor(const std::string& name, std::vector<Rule>& rules) {
  Rule* best = nullptr;
  std::string number, numberOfBest;
  for (Rule& rule : rules) {
    if ((best && rule.path.size() <= best->path.size()) || !Fits(rule, name, number)) continue;
    best = &rule;
    numberOfBest = number;
  }
  if (!best) throw std::runtime_error("art/atlases.txt names no atlas for " + name);
  best->fits = true;
  Rule rule = *best;
  // One rule can thus make many groups: with the number 12, hut* becomes hut12.
  if (size_t at = rule.group.find('*'); at != std::string::npos) rule.group.replace(at, 1, numberOfBest);
  return rule;
}

std::string OutputOf(const std::string& command) {
  FILE* pipe = popen(command.c_str(), "r");
  if (!pipe) throw std::runtime_error("cannot run " + command);
  std::string output;
  std::array<char, 65536> buffer;
  while (size_t count = fread(buffer.data(), 1, buffer.size(), pipe)) output.append(buffer.data(), count);
  if (pclose(pipe) != 0) throw std::runtime_error("failed: " + command);
  return output;
}

// Plain bricks of every colour and length are drawn by the folder's brick.sh.
std::vector<Source> Bricks(const fs::path& folder, const std::string& prefix) {
  // For each of 5 colours there are 8 bricks, 5 eyes and a mouth, so 70 pictures a folder.
  // brick.sh runs only when a picture's readSvg is called. The scale of 1 is replaced in
  // FindGroups.
  std::vector<Source> bricks;
  auto add = [&](const std::string& name, const std::string& arguments) {
    std::string command = "sh '" + (folder / "brick.sh").string() + "' " + arguments;
    bricks.push_back({prefix + "/" + name, 1, [command] { return OutputOf(command); }});
  };
  for (std::string colour : {"blue", "pink", "red", "yellow", "teal"}) {
    for (std::string length : {"1", "2", "3", "4"}) {
      add("brick-" + colour + "-" + length, colour + " " + length);
      add("bonus-" + colour + "-" + length, colour + " " + length + " bonus");
    }
    for (std::string eye : {"up", "shut", "side", "joy", "fear"})
      add("eye-" + eye + "-" + colour, colour + " 1 " + eye + " eye");
    add("mouth-fear-" + colour, colour + " 1 gasp eye");
  }
  return bricks;
}

std::vector<fs::path> FilesIn(const fs::path& folder) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.is_regular_file()) files.push_back(entry.path());
  }
  // Directories are listed in no fixed order. Sorted files keep the order of the pictures, and
  // with it the group's fingerprint, the same from run to run.
  std::sort(files.begin(), files.end());
  return files;
}

}  // namespace

std::string ReadFile(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error("cannot read " + path.string());
  return {std::istreambuf_iterator<char>(file), {}};
}

std::map<std::string, Group> FindGroups(const fs::path& art, const fs::path& drawn) {
  std::vector<Rule> rules = ReadRules(art / "atlases.txt");
  std::map<std::string, Group> groups;
  auto add = [&](Source source, const std::vector<fs::path>& madeFrom) {
    // Throws when no rule fits, so atlases.txt must cover every picture. The name is needed here,
    // before `source` is moved away.
    Rule rule = RuleFor(source.name, rules);
    source.scale = rule.scale;
    Group& group = groups[rule.group];
    group.sources.push_back(std::move(source));
    group.files.insert(group.files.end(), madeFrom.begin(), madeFrom.end());
  };
  auto addSvg = [&](const fs::path& file, const fs::path& folder) {
    // The name depends on the folder that is walked: art/ui/star.svg becomes ui/star, and a
    // script's picture is named from the script's own folder.
    std::string name = fs::relative(file, folder).replace_extension().string();
    add({name, 1, [file] { return ReadFile(file); }}, {file});
  };
  std::vector<fs::path> scripts;
  for (const fs::path& file : FilesIn(art)) {
    if (file.filename() == "brick.svg.in") {
      fs::path folder = file.parent_path();
      std::vector<fs::path> madeFrom = {file, folder / "brick.sh", art / "bricks/brick.sh"};
      for (Source& brick : Bricks(folder, fs::relative(folder, art).string())) add(std::move(brick), madeFrom);
    } else if (file.extension() == ".py") {
      scripts.push_back(file);
    } else if (file.extension() == ".svg" && file.stem() != "whole") {
      addSvg(file, art);
    }
  }
  for (const fs::path& folder : RunScripts(scripts, art.parent_path(), art, drawn)) {
    for (const fs::path& file : FilesIn(folder)) {
      if (file.extension() == ".svg") addSvg(file, folder);
    }
  }
  for (const Rule& rule : rules) {
    // This also meets a rule that does fit pictures but lost each of them to a longer one.
    if (!rule.fits) std::cerr << "warning: art/atlases.txt names " << rule.path << ", but there is no such picture\n";
  }
  for (auto& [name, group] : groups) {
    // All bricks of a folder list the same files, so there are many doubles. std::unique only
    // drops neighbours, hence the sorting first.
    std::sort(group.files.begin(), group.files.end());
    group.files.erase(std::unique(group.files.begin(), group.files.end()), group.files.end());
  }
  return groups;
}
