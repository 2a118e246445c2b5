// What a season's quests may ask for, at each of the twelve difficulties: the table "Quests", or one of its own with
// the same form.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "progression/quests/Quest.h"

namespace tumbro {

class Random;

class QuestDefiner_ {
 public:
  static constexpr int32_t hardest = 12;

  struct Definition {
    QuestType type = QuestType::Color;
    std::string expectedValue;
    int32_t threshold = 0;
    std::string description;  // for designers
    int32_t sourceLine = 0;

    Quest ToQuest() const;
    static Type Describe();
  };
  struct Difficulty {
    std::vector<Definition> quests;
    int32_t sourceLine = 0;
    static Type Describe();
  };

  std::string FindFault() const;

  std::vector<Difficulty> difficulties;                           // from 1 on
  std::string questLengthSymbolDescription = "txt_Quest_Length";  // the text that explains the season's sign on bricks

  // One quest that hard, or two that together are. The shaman's power is only asked of players who have it.
  QuestPack GetQuestPack(int32_t difficulty, bool hasShamanPower, Random&) const;

  static Type Describe();

 private:
  Quest GetQuest(int32_t difficulty, QuestType previous, bool hasShamanPower, Random&) const;
};

}  // namespace tumbro
