// What the board and its screens ask of the quests. They hear what happens from `GameNews`.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

namespace tumbro {

class QuestManager {
 public:
  virtual ~QuestManager() = default;

  // The template of the open quest pack's picture; empty when all its quests are done, or there is none.
  virtual std::string HasUnsatisfiedQuestPack() { return {}; }

  // The brick that holds a new quest
  virtual std::string HasQuestBrick(int32_t /*brickId*/) { return {}; }  // its template, if that brick is to hold it
  virtual void UnsuccessQuetBrickAttaching() {}

  virtual std::optional<int> IsThereAnyLengthQuest() { return {}; }  // the wanted length
};

}  // namespace tumbro
