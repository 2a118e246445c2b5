/*
 * Fills a building's store with passing time, measured in seconds against a capacity that depends
 * on the building's level. `UpdateTime` adds to it and reports a full store to the building, which
 * may answer by calling `Harvest`. The notice on the board is set on loading and after each
 * harvest. The building's tribe, data and level must be set before anything here is called.
 */
#include "village/buildings/ProduceManager.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "village/announcer/Announcer.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

double ProduceManager::MaxCapacity() const {
  return owner.data->totem ? owner.data->totem->rewardPeriod.At(owner.GetCurrentLevel()) : 0;
}

void ProduceManager::LoadCurrentAmountOfProduct() {
  const std::string* text = The<TribeElementDataPacker>().Find(DataType::Product, owner.myTribe->Id(), owner.Key());
  double saved = 0;
  // Text that can't be read, or a number not above zero, leaves the store empty. More than the
  // present level can hold is cut to its capacity.
  if (text && TypeOf<double>()->Parse(&saved, *text) && saved > 0) {
    currentAmountOfProduct = std::min(saved, MaxCapacity());
  }
  UpdateHarvestAnnouncer();
}

void ProduceManager::SendDataForPacking() {
  The<TribeElementDataPacker>().WriteData(DataType::Product, owner.myTribe->Id(), owner.Key(),
                                          PlainNumber(currentAmountOfProduct));
}

void ProduceManager::UpdateTime(double seconds) {
  if (MaxCapacity() == 0 || owner.HasReward()) return;
  currentAmountOfProduct = std::min(currentAmountOfProduct + seconds, MaxCapacity());
  // Below the last level the store stays full and this call comes again with each update; the
  // building ignores it there.
  if (IsFull()) owner.ShowReadyToHarvest();
}

void ProduceManager::Harvest() {
  if (!IsFull()) return;
  currentAmountOfProduct = 0;
  // The old notice goes before the next one is added, as both have the same tribe, building and
  // action.
  The<Announcer>().RemoveEvent(owner.myTribe->Id(), owner.data->id, AnnouncerAction::StorageIsFull);
  UpdateHarvestAnnouncer();
}

void ProduceManager::UpdateHarvestAnnouncer() {
  if (MaxCapacity() == 0) return;
  // Due when the rest is filled: with a capacity of 3600 and 600 seconds in store, 3000 seconds
  // from now.
  The<Announcer>().AddEvent(owner.myTribe->Id(), owner.data->id, AnnouncerAction::StorageIsFull,
                            owner.Described(" ready to harvest "),
                            DateTime::UtcNow().AddSeconds(TimeToStorageGetFull()));
}

}  // namespace tumbro
