// The village's notice board: what will be done when, and which upgrades the player can pay now, in all tribes.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Tribe;

enum class AnnouncerAction : int32_t { RewardAvailable, TotemUpgradeAvailabe, StorageIsFull, UpgradeComplete };
inline auto Names(AnnouncerAction*) {
  return std::array{"RewardAvailable", "TotemUpgradeAvailabe", "StorageIsFull", "UpgradeComplete"};
}

class Announcer {
 public:
  using ShamoAmounts = std::array<int32_t, 2>;  // red, green

  void Init();

  // Where an upgrade arrow belongs. `VillageNews::remarksChanged` tells when to ask again.
  bool CanUpgradeSomewhere() const;
  bool CanUpgradeIn(int tribeId) const;

  // For the buildings
  void AddEvent(int tribeId, int tribeElementId, AnnouncerAction, std::string description, const DateTime& due);
  void RemoveEvent(int tribeId, int tribeElementId, AnnouncerAction);
  void AddShamoInNeedData(int tribeId, int tribeElementId, std::string description, ShamoAmounts);
  void RemoveShamoInNeed(int tribeId, int tribeElementId);

  // Notices of rewards that no building of the tribe holds are taken down.
  void ValidateAnnouncement(const Tribe&);

  void OnShamoChange();
  void SaveData() const;                // into the village's record
  void ReloadDataAfterReadFromCloud();  // from it

 private:
  friend class AnnouncerView;  // for developers

  struct Record {
    std::string name, description;  // name: "0,2,UpgradeComplete", or "0,2" where shamo is needed
    ShamoAmounts shamoInNeed{};
    DateTime eventTime;
  };
  using Records = std::vector<Record>;

  static bool Remove(Records&, std::string_view name);
  static bool Has(const Records&, std::string_view name);
  static void Read(Records&, std::string_view part, bool (*readThird)(Record&, std::string_view));
  static std::string Written(const Records&, std::string (*third)(const Record&));
  void Place(Record);
  void InitializeTimer();
  void Fire();

  Records ShamoInNeedData;     // of all buildings that wait for nothing else
  Records TimeEventData;       // by due time; of several at the same time, the first to come
  Records ReadyEventToInform;  // they have come due
  Records ReadyShamoInNeed;    // those of the first that the player can pay
  Ref<Component> timer;
};

}  // namespace tumbro
