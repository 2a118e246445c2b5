/*
 * Translates the words of letters, jigsaw levels and treasure tables into kinds of rewards.
 */
#include "persistence/records/RewardWords.h"

#include "persistence/records/RewardKind.h"

namespace tumbro {
namespace {

constexpr RewardWords words[] = {
    {.kind = RewardKind::Gem, .letter = "gems", .picture = "GEM", .treasure = "0"},
    {.kind = RewardKind::Collector, .letter = "cloud2", .picture = "COLLECTOR", .treasure = "1"},
    {.kind = RewardKind::Smasher, .letter = "hammer", .picture = "SMASHER", .treasure = "2"},
    {.kind = RewardKind::Charger, .letter = "cloud1", .picture = "CHARGER", .treasure = "3"},
    {.kind = RewardKind::Shamo, .treasure = "4"},
    {.kind = RewardKind::Card, .treasure = "5"},
};

}  // namespace

// `whose` picks the column to search: "2" under `treasure` gives `Smasher`, though its enum number
// is 1. Rows such as `Shamo` leave columns empty, so an empty word must match nothing, or it would
// find them.
std::optional<RewardKind> RewardWords::Find(std::string_view RewardWords::*whose, std::string_view word) {
  for (const RewardWords& each : words) {
    if (!word.empty() && each.*whose == word) return each.kind;
  }
  return {};
}

// The position is the meaning here: in "0|5|0|0" the 5 belongs to `Smasher`. Reordering would
// change what existing records pay.
std::span<const RewardKind> RewardWords::OfBuildings() {
  static constexpr RewardKind kinds[] = {RewardKind::Gem, RewardKind::Smasher, RewardKind::Collector,
                                         RewardKind::Charger};
  return kinds;
}

}  // namespace tumbro
