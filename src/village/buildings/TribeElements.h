// A building of the tribe that is on the screen. How it looks is for others to show: they follow `VillageNews`.
#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "village/buildings/ProduceManager.h"
#include "village/buildings/RewardManager.h"
#include "village/buildings/UpgradeManager.h"
#include "village/content/TribesData.h"

namespace tumbro {

class Tribe;

class TribeElements final : public Component {
 public:
  static constexpr double upgradeSeconds = 2.5;      // of dust; the new level stands a moment later
  static constexpr double DelayForShowReward = 0.5;  // from the new level to its reward's bubble

  static Type Describe();

  Tribe* myTribe = nullptr;
  const BuildingData* data = nullptr;
  UpgradeManager upgradeManager{*this};
  ProduceManager produceManager{*this};
  RewardManager rewardManager{*this};

  int GetCurrentLevel() const { return currentLevel; }
  bool HasNextLevel() const { return currentLevel < lastLevel; }
  bool MeetTheLevel(int level) const { return currentLevel >= level; }
  bool AreYou(elementsType type) const { return data->kind == type; }
  bool HasReward() const { return rewardManager.HasReward(); }
  std::string Key() const { return std::to_string(data->id); }  // in the record
  std::string NameKey() const;                                  // among the texts
  std::string Picture(int level) const;                         // may not exist yet

  // For fingers, buttons and the driver
  void OnBeingClicked() { Tapped(true); }    // the building
  void OnRewardClicked() { Tapped(false); }  // its reward's bubble
  void ONBeingClickedFromOverallMenu();
  void OnClickUpgrade() { upgradeManager.OnClickForUpgrade(); }
  void OnClickFinishUpgradeNow();

  MenuInfo GetMenuInfo();
  OverallInfo GetOverallInfo();

  // For the tribe
  void Start_(Tribe&);
  void SendDataForPacking();
  void OnTribeComplete() { rewardManager.PresentRewardToPlayer(false); }

  // For its managers
  void GetLevelUp();
  void AddShamoInNeedAnnouncer();
  void OnStartUpgrade_DefineRewardsAndAnnouncer();
  void ShowReadyToHarvest();
  std::string Described(const char* what) const;  // for the notice board: "TREE of Clover Meadow upgrade complete "

 private:
  void Tapped(bool withAnimation);
  void OnClickHarvest();

  int currentLevel = 0;
};

}  // namespace tumbro
