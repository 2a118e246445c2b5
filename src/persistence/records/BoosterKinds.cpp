/*
 * Holds the fixed table of boosters and answers lookups in it, by a booster's name or by the
 * reward that stands for it. The table is constant and lives as long as the program, so the spans,
 * pointers and references handed out stay valid. `Find` tolerates a number without a row while
 * `Of` throws; `KindOf` goes through `Of`, and `BoosterOf` is its inverse.
 */
#include "persistence/records/BoosterKinds.h"

#include <stdexcept>

#include "persistence/records/RewardKind.h"
#include "platform/base/FirstOf.h"

namespace tumbro {
namespace {

#pragma GCC diagnostic warning "-Wmissing-field-initializers"  // a row leaves nothing out

// The rows stand in rising rank, and `GameBoosters::BestUnlocked` walks them by index, so a new
// row belongs where its rank puts it. The index isn't the enum's number: `CleanBoard` is 1 there
// but has index 2 here.
constexpr BoosterKind kinds[] = {{.name = BoosterName::BlowingBrick,
                                  .word = "Charger",
                                  .tag = "charger",
                                  .message = "Blowing",
                                  .reward = RewardKind::Charger,
                                  .button = "btnBoosterBlowing",
                                  .rank = 1,
                                  .count = 2,
                                  .refreshSeconds = 600,
                                  .gems = 20,
                                  .tips = 2,
                                  .usedTimes = "BoosterChargerUsedTimes"},
                                 {.name = BoosterName::CleanColor,
                                  .word = "Collector",
                                  .tag = "collector",
                                  .message = "Collector",
                                  .reward = RewardKind::Collector,
                                  .button = "btnBoosterCleanColor",
                                  .rank = 2,
                                  .count = 1,
                                  .refreshSeconds = 1800,
                                  .gems = 30,
                                  .tips = 2,
                                  .usedTimes = "BoosterCollectorUsedTimes"},
                                 {.name = BoosterName::CleanBoard,
                                  .word = "Smasher",
                                  .tag = "smasher",
                                  .message = "Smasher",
                                  .reward = RewardKind::Smasher,
                                  .button = "btnBoosterSmashBlocks",
                                  .rank = 3,
                                  .count = 1,
                                  .refreshSeconds = 10800,
                                  .gems = 40,
                                  .tips = 3,
                                  .usedTimes = "BoosterSmasherUsedTimes"}};

}  // namespace

std::span<const BoosterKind> BoosterKinds::All() {
  return kinds;
}

const BoosterKind* BoosterKinds::Find(BoosterName name) {
  auto all = All();
  return FirstOf(all, [name](const BoosterKind& kind) { return kind.name == name; });
}

// For names that must have a row. One from outside the enum, such as 7, ends in the exception, so
// take `Find` where the number may be unknown.
const BoosterKind& BoosterKinds::Of(BoosterName name) {
  if (const BoosterKind* kind = Find(name)) return *kind;
  throw std::out_of_range("no booster " + std::to_string(int(name)));
}

RewardKind KindOf(BoosterName name) {
  return BoosterKinds::Of(name).reward;
}

// Searches by reward: `Smasher` gives `CleanBoard`, while `Gem` has no row and gives nothing,
// which `PresentObject` takes to mean gems.
std::optional<BoosterName> BoosterOf(RewardKind kind) {
  for (const BoosterKind& booster : BoosterKinds::All()) {
    if (booster.reward == kind) return booster.name;
  }
  return {};
}

}  // namespace tumbro
