/*
 * Keeps the guide's step in the TribedataSaver and moves it on when the village reports a tribe,
 * an upgrade or a tap. The reports end in CompleteTutorialStep(), which stores the number after
 * the completed step and raises guideMoved, so that listeners ask again.
 */
#include "village/guide/FTUEManager.h"

#include <cmath>

#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "village/VillageNews.h"
#include "village/records/TribedataSaver.h"
#include "village/tribe/Tribe.h"

namespace tumbro {
namespace {

constexpr int over = 4;

}  // namespace

int FTUEManager::GetFTUEstep() const {
  // The saver holds a float, so it is rounded, not cut: 2.9999 is step 3.
  return int(std::nearbyint(The<TribedataSaver>().GetFloat(FloatDataTypes::FTUEstepKey)));
}

bool FTUEManager::IsOver() const {
  return GetFTUEstep() >= over;
}

bool FTUEManager::ShowsArrows(int step) const {
  if (step != GetFTUEstep() || IsOver()) return false;
  return step > 0 ||
         (The<ShamoManager>().GetShamoAmount(shamo_type::red) >= shamoInNeed && Player().count_TotalGameEnd >= 2);
}

void FTUEManager::CompleteTutorialStep(int step) {
  // A step already passed changes nothing, while a later one skips those between: at step 0,
  // completing 2 stores 3.
  if (step < GetFTUEstep()) return;
  The<TribedataSaver>().SetFloat(FloatDataTypes::FTUEstepKey, float(step + 1));
  The<VillageNews>().guideMoved.Raise();
}

// Who has come this far needs no first steps.
void FTUEManager::Follow(const Tribe& tribe) {
  const TribeElements* house = tribe.Find(elementsType::shamanHouse);
  if (tribe.Id() > 0 || (house && house->GetCurrentLevel() > 0)) CompleteTutorialStep(2);
}

void FTUEManager::Follow(const TribeElements& element, ElementChange change) {
  if (element.myTribe->Id() > 0) return;
  bool house = element.AreYou(elementsType::shamanHouse);
  if (change == ElementChange::UpgradeEnter && house) CompleteTutorialStep(0);
  if (change == ElementChange::UpgradeEnter && element.AreYou(elementsType::totemPillar)) CompleteTutorialStep(3);
  if (change == ElementChange::UpgradeComplete && house) CompleteTutorialStep(1);
}

void FTUEManager::FollowTap(const TribeElements& element) {
  // Without the check for step 2, a tap during step 0 would skip the first upgrade.
  if (element.AreYou(elementsType::shamanHouse) && GetFTUEstep() == 2) CompleteTutorialStep(2);
}

}  // namespace tumbro
