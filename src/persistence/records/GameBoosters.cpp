/*
 * Tracks the player's stock of boosters and how long a used one still needs to come back. New
 * entries take their values from `BoosterKinds`, and entries are matched by name, so the list's
 * order carries no meaning.
 */
#include "persistence/records/GameBoosters.h"

#include <algorithm>

#include "persistence/records/BoosterKinds.h"
#include "platform/base/FirstOf.h"

namespace tumbro {

// Ends at 0 once the time has passed. With 600 seconds to refresh, a use 150 seconds ago leaves
// 450, which `PercentToRefill` turns into 0.75.
double Booster::SecondsToRefill() const {
  return std::max(0., Seconds(lastUsed.AddSeconds(refreshSeconds) - DateTime::UtcNow()));
}

double Booster::PercentToRefill() const {
  // A booster without a refresh time counts as back, which also avoids dividing by zero.
  return refreshSeconds > 0 ? SecondsToRefill() / refreshSeconds : 0;
}

Type Booster::Describe() {
  return Described<Booster>(
      "Booster", {Field("BoosterName", &Booster::boosterName), Field("LastUsed", &Booster::lastUsed),
                  Field("RefreshCost", &Booster::refreshCost), Field("RefreshSeconds", &Booster::refreshSeconds),
                  Field("Count", &Booster::count), Field("Unlocked", &Booster::unlocked),
                  Field("InfoShown", &Booster::infoShown)});
}

GameBoosters GameBoosters::OfNewPlayer() {
  GameBoosters boosters;
  for (const BoosterKind& kind : BoosterKinds::All()) {
    boosters.boosterList.push_back({.boosterName = kind.name,
                                    .refreshCost = kind.gems,
                                    .refreshSeconds = kind.refreshSeconds,
                                    .count = kind.count});
  }
  return boosters;
}

// Only appends: boosters already in the list keep their count, last use and unlocked state.
void GameBoosters::AddMissing() {
  for (const Booster& booster : OfNewPlayer().boosterList) {
    if (!Find(booster.boosterName)) boosterList.push_back(booster);
  }
}

Booster* GameBoosters::Find(BoosterName name) {
  return FirstOf(boosterList, [&](const Booster& booster) { return booster.boosterName == name; });
}

bool GameBoosters::IsUnlocked(BoosterName name) const {
  const Booster* booster = Find(name);
  return booster && booster->unlocked;
}

// `upTo` is an index into `BoosterKinds::All()` and must be below its size. From 2, with
// `CleanBoard` locked and `CleanColor` unlocked, it stops at 1 and gives `CleanColor`. Index 0 is
// returned without asking whether it is unlocked.
BoosterName GameBoosters::BestUnlocked(size_t upTo) const {
  auto kinds = BoosterKinds::All();
  while (upTo > 0 && !IsUnlocked(kinds[upTo].name)) --upTo;
  return kinds[upTo].name;
}

Type GameBoosters::Describe() {
  return Described<GameBoosters>("GameBoosters", {Field("BoosterList", &GameBoosters::boosterList)});
}

}  // namespace tumbro
