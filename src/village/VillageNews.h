// What happens in the village. Screens subscribe with themselves as owner; the village never knows them.
#pragma once
#include <vector>

#include "platform/base/Event.h"

namespace tumbro {

class Tribe;
class TribeElements;
struct Reward;

enum class ElementChange {
  UpgradeEnter,  // dust, until `TribeElements::upgradeSeconds` have passed
  UpgradeComplete,
  ReadyToUpgradeEnter,
  ReadyToUpgradeExit,
  FullUpgradeEnter  // told before the UpgradeComplete that led there
};

struct VillageNews {
  Event<Tribe&> tribeShown;  // its buildings are there, behind the clouds
  Event<TribeElements&, ElementChange> elementChanged;
  Event<TribeElements&> elementHarvested;  // by any tap, and by a choice in the list
  Event<TribeElements&> elementTapped;     // it shows that it felt that
  Event<> focusMoved;                      // ask `Tribe::HasTribeElementFocus` again
  Event<TribeElements&> elementOpened;     // its menu is wanted: `TribeElements::GetMenuInfo`
  Event<TribeElements&> rewardChanged;     // its bubble comes or goes: `TribeElements::HasReward`
  // And paid. True: in the list, not at the building
  Event<TribeElements&, const std::vector<Reward>&, bool> rewardClaimed;
  Event<int> tribeCompleted;      // its id. Told once, after all has been paid and saved
  Event<const Reward&> welcomed;  // to a new tribe, with a booster. It has been paid
  Event<> remarksChanged;         // ask the `Announcer` again where an upgrade arrow belongs
  Event<> guideMoved;             // ask the `FTUEManager` again which arrows show
};

}  // namespace tumbro
