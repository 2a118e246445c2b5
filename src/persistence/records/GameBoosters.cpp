#include "persistence/records/GameBoosters.h"

#include <algorithm>

#include "platform/base/FirstOf.h"

namespace tumbro {

double Booster::SecondsToRefill() const {
  return std::max(0., Seconds(lastUsed.AddSeconds(refreshSeconds) - DateTime::Now()));
}

double Booster::PercentToRefill() const {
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
  auto make = [](BoosterName name, int32_t count, double refreshSeconds, int32_t refreshCost) {
    Booster booster;
    booster.boosterName = name;
    booster.count = count;
    booster.refreshSeconds = refreshSeconds;
    booster.refreshCost = refreshCost;
    return booster;
  };
  return {{make(BoosterName::BlowingBrick, 2, 600, 20), make(BoosterName::CleanColor, 1, 1800, 30),
           make(BoosterName::CleanBoard, 1, 10800, 40)}};
}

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

Type GameBoosters::Describe() {
  return Described<GameBoosters>("GameBoosters", {Field("BoosterList", &GameBoosters::boosterList)});
}

}  // namespace tumbro
