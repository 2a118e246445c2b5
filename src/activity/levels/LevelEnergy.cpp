#include "activity/levels/LevelEnergy.h"

#include "persistence/Player.h"

namespace tumbro {

bool LevelEnergy::Use() {
  UserPref& player = Player();
  playerEnergyBeforeStart_ = int32_t(player.NumEnergy());
  if (!player.UseEnergy()) return false;
  SavePlayer();
  return true;
}

// Who had no more than fits is full again, and not a little more for the minutes that the level took.
void LevelEnergy::GiveBack() {
  constexpr float full = UserPref::MaxRechargeableEnergy;
  UserPref& player = Player();
  bool fills = float(playerEnergyBeforeStart_) <= full && player.NumEnergy() + 1 >= full;
  fills ? player.SetEnergy(full) : player.AddEnergy(1);
}

}  // namespace tumbro
