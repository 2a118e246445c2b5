#include "activity/levels/LevelEnergy.h"

#include <exception>

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/Player.h"
#include "persistence/SaveFile.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

// Lies in the player's folder as long as the level runs.
struct TakenEnergy {
  bool consumable = false;  // else one that recharges

  static Type Describe() {
    return Described<TakenEnergy>("TakenEnergy", {Field("Consumable", &TakenEnergy::consumable)});
  }
};

SaveFile TakenSave() {
  return SaveFile(Constants::FileNames::LevelEnergyFile);
}

// Levels go on without their file.
template <class F>
void Try(F&& step) {
  try {
    step();
  } catch (const std::exception& error) {
    LogError(error.what());
  }
}

// Without asking the clock, which isn't to be trusted yet when the game starts.
void Return(const TakenEnergy& taken) {
  UserPref& player = Player();
  DateTime& start = player.rechargeEnergyStartTime;
  if (taken.consumable) {
    ++player.numConsumableEnergy;
  } else if (!start.IsMinimum()) {
    start = start.AddSeconds(-UserPref::SecondsPerEnergyRecharge);
  }
}

}  // namespace

void LevelEnergy::Init() {
  levelRuns_ = TakenSave().Exists();
  if (!levelRuns_) return;
  AllOrNothing whole;
  Try([] {
    if (auto taken = TakenSave().Read<TakenEnergy>()) Return(*taken);
  });
  Spend();
  SavePlayer();
}

bool LevelEnergy::Use() {
  UserPref& player = Player();
  playerEnergyBeforeStart_ = int32_t(player.NumEnergy());
  TakenEnergy taken{player.numConsumableEnergy > 0};
  if (!player.UseEnergy()) return false;
  AllOrNothing whole;
  levelRuns_ = true;
  Try([&] { TakenSave().Write(taken); });
  SavePlayer();
  return true;
}

// Who had no more than fits is full again, and not a little more for the minutes that the level took.
void LevelEnergy::GiveBack() {
  constexpr float full = UserPref::MaxRechargeableEnergy;
  UserPref& player = Player();
  bool fills = float(playerEnergyBeforeStart_) <= full && player.NumEnergy() + 1 >= full;
  fills ? player.SetEnergy(full) : player.AddEnergy(1);
  Spend();
}

void LevelEnergy::Spend() {
  if (std::exchange(levelRuns_, false)) Try([] { TakenSave().Delete(); });
}

}  // namespace tumbro
