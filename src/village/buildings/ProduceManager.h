// A building's store. Only totems of the old kind fill one; at their last level, a full store is a reward.
#pragma once

namespace tumbro {

class TribeElements;

class ProduceManager {
 public:
  explicit ProduceManager(TribeElements& building) : owner(building) {}

  void LoadCurrentAmountOfProduct();
  void SendDataForPacking();

  void UpdateTime(double seconds);  // none passes while a reward waits
  void Harvest();                   // empties a full store

  double MaxCapacity() const;  // in seconds; 0: this building produces nothing
  bool IsFull() const { return MaxCapacity() > 0 && currentAmountOfProduct >= MaxCapacity(); }
  double TimeToStorageGetFull() const { return MaxCapacity() - currentAmountOfProduct; }

 private:
  void UpdateHarvestAnnouncer();

  TribeElements& owner;
  double currentAmountOfProduct = 0;  // the seconds that it has been filled for
};

}  // namespace tumbro
