// The card collection.
#pragma once
namespace tumbro {

struct CardCollectionPlayerData;

class CardSystemManager {
 public:
  virtual ~CardSystemManager() = default;

  virtual void InitCardSystemPlayerData(CardCollectionPlayerData&) {}  // fills in a fresh record
};

}  // namespace tumbro
