// Tables for tuning how hard new rows are, written into the folder it is called from.
//   tumbro-difficulty templates [TARGET...]        100 batches of rows for each target, in TARGET.txt
//   tumbro-difficulty combinations [WEIGHT...]     what sums of ten weights come out, in reportAlg.txt
//   tumbro-difficulty average                      a road of floors of about the same difficulty
#include <charconv>
#include <fstream>
#include <iostream>
#include <string>
#include <vector>

#include "engine/levels/BlockGroups.h"
#include "engine/levels/DifficultyReports.h"
#include "engine/levels/DovrinDifficultySpecifier.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"

using namespace tumbro;

namespace {

// Returns the exit code for a wrong call, 2, so that it differs from the 1 of a report that
// failed.
int Complain() {
  std::cerr << "usage: tumbro-difficulty templates [TARGET...] | combinations [WEIGHT...] | average\n"
               "targets and weights are whole numbers from -1000 to 1000\n";
  return 2;
}

// Appends the words as numbers and stops at the first bad one. A count of zero or less, as when
// the program is called without a report, reads nothing and succeeds.
bool ReadNumbers(int count, char** words, std::vector<int32_t>& numbers) {
  constexpr int32_t farthest = 1000;
  for (int i = 0; i < count; i++) {
    std::string word = words[i];
    int32_t number = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The number must fill its word: "12x" is refused because reading ends before the x. So is
    // 1001, while 1000 passes.
    if (error != std::errc() || end != word.data() + word.size() || std::abs(number) > farthest) return false;
    numbers.push_back(number);
  }
  return true;
}

// Replaces a file of that name, lets write fill it, and tells whether that worked.
template <class F>
bool WriteReport(const std::string& name, F&& write) {
  std::ofstream file(name);
  write(file);
  // Closing writes out what is still buffered. Testing the file before that could miss a full
  // disk.
  file.close();
  std::cout << (file ? name + " is written\n" : name + " can't be written\n");
  return bool(file);
}

bool WriteTemplates(std::vector<int32_t> targets, Random& random) {
  if (targets.empty()) targets = {-200, -100, -45, -20, 0, 20, 45};
  bool written = true;
  for (int32_t target : targets) {
    // The report stands on the right of &=, so it is written even after another one failed. Target
    // -45 goes to "-45.txt".
    written &= WriteReport(std::to_string(target) + ".txt",
                           [&](std::ostream& file) { ReportTemplates(file, target, random); });
  }
  return written;
}

bool WriteCombinations(std::vector<int32_t> weights, Random& random) {
  constexpr int numberOfSequence = 10;
  // Without weights from the caller, each block group gives its own.
  if (weights.empty()) {
    for (const LevelDiffItem& item : BlockGroups) weights.push_back(item.difficultyWeight);
  }
  return WriteReport("reportAlg.txt", [&](std::ostream& file) {
    LogError(std::to_string(ReportCombinations(file, weights, numberOfSequence, random)));
  });
}

bool FindRoad(Random& random) {
  constexpr int values[] = {1, 1, 1, 1, 1, 3, 3, 4, 5, 5, 6, 6, 3, 3, 4};
  constexpr int targetAvg = 1, telorance = 2, picks = 3;
  std::vector<DovrinDifficultySpecifier::Entry> floors;
  // The size is taken before the entry is added, so names run from Floor1 to Floor15.
  for (int value : values) floors.push_back({"Floor" + std::to_string(floors.size() + 1), value});
  bool found = DovrinDifficultySpecifier().FindSequencewhichSatisfyTarget(floors, targetAvg, telorance, picks, random);
  if (!found) LogError("With this condition, it is not possible to satisfy them");
  return found;
}

}  // namespace

int main(int count, char** arguments) {
  std::string report = count > 1 ? arguments[1] : "";
  std::vector<int32_t> numbers;
  // Numbers are read before the report's name is looked at, so a bad one leads to the usage text
  // whatever the report.
  if (!ReadNumbers(count - 2, arguments + 2, numbers)) return Complain();
  Random random;
  bool done = false;
  if (report == "templates") {
    done = WriteTemplates(numbers, random);
  } else if (report == "combinations") {
    done = WriteCombinations(numbers, random);
  } else if (report == "average" && numbers.empty()) {
    done = FindRoad(random);
  } else {
    return Complain();
  }
  return done ? 0 : 1;
}
