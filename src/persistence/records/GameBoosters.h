// The player's boosters. Look one up by its name, never by its position.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

// `BoosterKinds` tells what each of them is.
enum class BoosterName : int32_t {
  CleanBoard = 1,    // the Smasher splits long bricks
  BlowingBrick = 2,  // the Charger sets one brick off
  CleanColor = 3,    // the Collector takes the dominant colour
};
inline auto Names(BoosterName*) {
  return EnumNames<BoosterName>{{"CleanBoard", BoosterName::CleanBoard},
                                {"BlowingBrick", BoosterName::BlowingBrick},
                                {"CleanColor", BoosterName::CleanColor}};
}

struct Booster {
  BoosterName boosterName = BoosterName::CleanBoard;
  DateTime lastUsed;
  int32_t refreshCost = 0;    // gems for one
  double refreshSeconds = 0;  // until a used one comes back
  int32_t count = 0;
  bool unlocked = false;
  bool infoShown = false;  // it has been introduced

  double SecondsToRefill() const;
  double PercentToRefill() const;  // 1 right after a use, 0 when it is back

  static Type Describe();
};

struct GameBoosters {
  std::vector<Booster> boosterList;

  static GameBoosters OfNewPlayer();
  void AddMissing();  // as a new player has them

  Booster* Find(BoosterName);  // null when the player's list lacks it
  const Booster* Find(BoosterName name) const { return const_cast<GameBoosters*>(this)->Find(name); }
  bool IsUnlocked(BoosterName) const;
  BoosterName BestUnlocked(size_t upTo) const;  // of the kinds up to this one; the first is everybody's

  static Type Describe();
};

}  // namespace tumbro
