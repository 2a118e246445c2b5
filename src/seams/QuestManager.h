// Counts what quests ask for while a game runs.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "platform/base/Geometry.h"

namespace tumbro {

class QuestManager {
 public:
  virtual ~QuestManager() = default;

  virtual void OnEliminateBrick(int /*length*/, int /*colorId*/, Vec2 /*blockPosition*/, Vec2 /*lengthIconPos*/) {}
  virtual void OnComboDown(int /*count*/) {}
  virtual void OnlevelUp() {}
  virtual void OnUseShamanPower() {}
  virtual void OnGatheringShamo(int /*amount*/) {}
  virtual void OnReadyToSlide() {}
  virtual void OnRevival() {}
  virtual void SaveData() {}  // into GameData.QuestDataSource

  // The template of the open quest pack's picture; empty when all its quests are done, or there is none.
  virtual std::string HasUnsatisfiedQuestPack() { return {}; }

  // The brick that holds a new quest
  virtual std::string HasQuestBrick(int32_t /*brickId*/) { return {}; }  // its template, if that brick is to hold it
  virtual void AttachQuestPrefabToTargetBrick() {}
  virtual void UnsuccessQuetBrickAttaching() {}

  virtual std::optional<int> IsThereAnyLengthQuest() { return {}; }  // the wanted length
};

}  // namespace tumbro
