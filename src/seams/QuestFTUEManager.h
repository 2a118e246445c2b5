// Explains quests.
#pragma once
namespace tumbro {

class QuestFTUEManager {
 public:
  virtual ~QuestFTUEManager() = default;

  virtual void OnShamanPowerGetReady() {}
};

}  // namespace tumbro
