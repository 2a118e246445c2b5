/*
 * Gives developers three adjustable amounts and the tools that spend them: a jump in time, some
 * shamo and some wisdom, besides a flight of gems with a fixed count. The amounts live in one
 * shared SettingForTestTribes. A choice changes a value there, and the matching tool reads it only
 * when tapped, so the latest choice counts.
 */
#include "village/developer/TestScales.h"

#include <algorithm>
#include <chrono>
#include <memory>
#include <vector>

#include "persistence/ShamoManager.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/base/WallClock.h"
#include "platform/paint/Canvas.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/services/SingletonManager.h"
#include "village/records/TribedataSaver.h"
#include "village/screen/GemFlight.h"
#include "village/shamo/WisdomManager.h"

namespace tumbro {
namespace {

struct Scale {
  struct Step {
    int32_t value;
    std::string label;
  };
  std::string name;
  int32_t value;
  std::vector<Step> list;

  // The value must be one of the steps, as the starting values below are, because the step that is
  // found is used directly. For the time scale, 3600 gives "1h".
  std::string Label() const { return std::ranges::find(list, value, &Step::value)->label; }
};

struct SettingForTestTribes {
  Scale time{"timeScale", 1, {{1, "1s"}, {10, "10s"}, {30, "30s"}, {60, "1m"}, {300, "5m"}, {3600, "1h"}}};
  Scale shamo{"shamoScale", 50000, {{100, "100"}, {1000, "1K"}, {10000, "10K"}, {50000, "50K"}}};
  Scale wisdom{"wisdomScale", 100, {{10, "10"}, {100, "100"}, {1000, "1K"}, {10000, "10K"}, {50000, "50K"}}};
};

// Both lambdas keep the scale by reference after this returns, so it must live as long as the
// choice does. A local Scale would not do; the members of the shared settings will.
void AddScale(Scale& scale) {
  std::vector<std::string> labels;
  for (const auto& step : scale.list) labels.push_back(step.label);
  AddDeveloperChoice(
      "Village", labels, [&scale] { return scale.Label(); },
      [&scale](const std::string& label) {
        scale.value = std::ranges::find(scale.list, label, &Scale::Step::label)->value;
        LogInfo(scale.name + '=' + std::to_string(scale.value));
      });
}

// The device's clock, and how far it has been turned.
struct TurnedClock final : WallClock {
  explicit TurnedClock(const WallClock& clock) : device(clock) {}
  Moment Now() const override { return device.Now() + ahead; }
  bool Trusted() const override { return device.Trusted(); }

  const WallClock& device;
  std::chrono::seconds ahead{};
};

void LetTimePass() {
  std::chrono::seconds passed(The<SettingForTestTribes>().time.value);
  // Only the first tap wraps the clock. Later ones find the TurnedClock and add to it, so two taps
  // at "1m" leave it 120 seconds ahead.
  auto* clock = dynamic_cast<TurnedClock*>(&The<WallClock>());
  if (!clock) {
    auto turned = std::make_unique<TurnedClock>(The<WallClock>());
    clock = turned.get();
    // Moving the unique_ptr does not move the clock itself, so the plain pointer stays good. The
    // clock that is replaced has to live on, since the turned one still asks it for the time.
    Services::Current().Replace<WallClock>(std::move(turned));
  }
  clock->ahead += passed;
  TimeManager_& trusted = The<TimeManager_>();
  // Turned by the same amount, but only once it has a start time to count from.
  if (trusted.HasStartTime()) trusted.Turn(trusted.GetCurrentTime() + passed);
}

void AddShamo() {
  The<ShamoManager>().AddShamo(The<SettingForTestTribes>().shamo.value, shamo_type::red, true, {}, true);
}

void AddWisdom() {
  The<WisdomManager>().AddWisdom(float(The<SettingForTestTribes>().wisdom.value));
  The<TribedataSaver>().SaveData(true);
}

// As if a building had given them.
void LetGemsFly() {
  constexpr int32_t some = 10;
  auto* counter = SingletonManager::Get<GemCounterUI>();
  if (!counter) return ShowDeveloperRemark("They fly in a village");
  counter->SetTotalGemCount(some);
  auto& creator = counter->node->GetInParents<Canvas>()->node->Add("gems").Add<GemCreator>();
  // Set before ShowAnimation, so that the flight starts with its counter known.
  creator.counter = counter;
  creator.ShowAnimation(some);
}

}  // namespace

void PrepareTestScales() {
  SettingForTestTribes& scales = The<SettingForTestTribes>();
  AddScale(scales.time);
  AddDeveloperTool("Let it pass", LetTimePass, "Village");
  AddScale(scales.shamo);
  AddDeveloperTool("Give shamo", AddShamo, "Village");
  AddScale(scales.wisdom);
  AddDeveloperTool("Give wisdom", AddWisdom, "Village");
  AddDeveloperTool("Gems of a building", LetGemsFly, "Flights");
}

}  // namespace tumbro
