// The table "Quests": what may be asked at each of the twelve difficulties.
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

    static Type Describe();
  };
  struct Difficulty {
    std::vector<Definition> quests;
    int32_t sourceLine = 0;
    static Type Describe();
  };

  void Init();  // reads the table; one with a mistake in it throws
  std::string FindFault() const;

  std::vector<Difficulty> difficulties;  // from 1 on

  // One quest that hard, or two that together are. The shaman's power is only asked of players who have it.
  QuestPack GetQuestPack(int32_t difficulty, bool hasShamanPower, Random&) const;

  static Type Describe();

 private:
  Quest GetQuest(int32_t difficulty, QuestType previous, bool hasShamanPower, Random&) const;
};

}  // namespace tumbro
