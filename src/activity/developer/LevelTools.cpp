#include "activity/developer/LevelTools.h"

#include <string>
#include <vector>

#include "activity/home/TumbroBundleManager.h"
#include "activity/levels/PlayActivityMode.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "shell/developer/DeveloperTools.h"

namespace tumbro {
namespace {

// Winning one counts as winning the next.
void PlayActivityTestLevel(const std::string& number) {
  The<TumbroBundleManager>();  // the levels lie in its bundles
  Player().currentActiveTheme = "activity";
  Player().AddEnergy(1);
  PlayLevel(DORevora::LevelPlayingSource::HomePage, size_t(std::stoi(number) - 1));
}

}  // namespace

void PrepareLevelTools() {
  constexpr int most = 15;  // in one picture
  std::vector<std::string> numbers;
  for (int number = 1; number <= most; ++number) numbers.push_back(std::to_string(number));
  AddDeveloperChoice(
      "Picture levels", numbers, [] { return std::string(); }, PlayActivityTestLevel);
}

}  // namespace tumbro
