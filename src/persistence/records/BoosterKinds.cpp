#include "persistence/records/BoosterKinds.h"

#include <stdexcept>

#include "persistence/records/RewardKind.h"
#include "persistence/records/UserPref.h"
#include "platform/base/FirstOf.h"

namespace tumbro {
namespace {

#pragma GCC diagnostic warning "-Wmissing-field-initializers"  // a row leaves nothing out

constexpr BoosterKind kinds[] = {{.name = BoosterName::BlowingBrick,
                                  .word = "Charger",
                                  .tag = "charger",
                                  .message = "Blowing",
                                  .reward = RewardKind::Charger,
                                  .button = "btnBoosterBlowing",
                                  .icon = "imgBlowingIcon",
                                  .rank = 1,
                                  .count = 2,
                                  .refreshSeconds = 600,
                                  .gems = 20,
                                  .usedTimes = &UserPref::boosterChargerUsedTimes},
                                 {.name = BoosterName::CleanColor,
                                  .word = "Collector",
                                  .tag = "collector",
                                  .message = "Collector",
                                  .reward = RewardKind::Collector,
                                  .button = "btnBoosterCleanColor",
                                  .icon = "imgCleanColorIcon",
                                  .rank = 2,
                                  .count = 1,
                                  .refreshSeconds = 1800,
                                  .gems = 30,
                                  .usedTimes = &UserPref::boosterCollectorUsedTimes},
                                 {.name = BoosterName::CleanBoard,
                                  .word = "Smasher",
                                  .tag = "smasher",
                                  .message = "Smasher",
                                  .reward = RewardKind::Smasher,
                                  .button = "btnBoosterSmashBlocks",
                                  .icon = "imgSmashBlocksIcon",
                                  .rank = 3,
                                  .count = 1,
                                  .refreshSeconds = 10800,
                                  .gems = 40,
                                  .usedTimes = &UserPref::boosterSmasherUsedTimes}};

}  // namespace

std::span<const BoosterKind> BoosterKinds::All() {
  return kinds;
}

const BoosterKind* BoosterKinds::Find(BoosterName name) {
  auto all = All();
  return FirstOf(all, [name](const BoosterKind& kind) { return kind.name == name; });
}

const BoosterKind& BoosterKinds::Of(BoosterName name) {
  if (const BoosterKind* kind = Find(name)) return *kind;
  throw std::out_of_range("no booster " + std::to_string(int(name)));
}

RewardKind KindOf(BoosterName name) {
  return BoosterKinds::Of(name).reward;
}

std::optional<BoosterName> BoosterOf(RewardKind kind) {
  for (const BoosterKind& booster : BoosterKinds::All()) {
    if (booster.reward == kind) return booster.name;
  }
  return {};
}

}  // namespace tumbro
