/*
 * Checks how quests count, how packs of them are drawn, which tables are refused and what becomes
 * of stored quests. A quest counts up from count to threshold and is then satisfied. QuestDefiner_
 * draws packs from a table, whose faults FindFault names, and the packs are stored as binary
 * records. Reading them back applies rules too, so that damaged bytes give no pack instead of a
 * quest that can't be done.
 */
#include "progression/quests/Quest.h"

#include <gtest/gtest.h>

#include "persistence/codec/BinaryRecords.h"
#include "platform/base/Random.h"
#include "platform/files/ContentTable.h"
#include "progression/quests/QuestDefiner.h"

namespace tumbro {
namespace {

TEST(QuestTest, CountsWhatItAsksForAndNoMoreThanItMisses) {
  struct Case {
    Quest quest;
    QuestType event;
    const char* value;
    int amount, counted;
  };
  using enum QuestType;
  // Both quests miss two, since they stand at 3 of 5. The first wants the value "2", the second
  // names none.
  const Quest red{.expectedValue = "2", .count = 3, .type = Color, .threshold = 5, .thresholdTemp = 5};
  const Quest any{.count = 3, .type = Combo, .threshold = 5, .thresholdTemp = 5};
  Quest done = any;
  done.satisfied = true;
  // Of an amount of 4 just the missing 2 are counted. Another value, another type, an amount of 0
  // or a quest that is already satisfied counts nothing.
  for (const Case& each : {Case{red, Color, "2", 1, 1}, Case{red, Color, "1", 1, 0}, Case{red, Length, "2", 1, 0},
                           Case{any, Combo, "", 4, 2}, Case{any, Combo, "", 0, 0}, Case{done, Combo, "", 1, 0}}) {
    Quest quest = each.quest;
    EXPECT_EQ(quest.Increase(each.event, each.value, each.amount), each.counted);
    EXPECT_EQ(quest.count, each.quest.count + each.counted);
    EXPECT_EQ(quest.satisfied, each.quest.satisfied || quest.count == 5);
  }
}

TEST(QuestTest, PacksAreAsHardAsAskedAndNeverHaveTwoOfAKind) {
  const auto definer = ReadContentTable<QuestDefiner_>("Quests");
  Random random(7);
  for (int difficulty = 1; difficulty <= QuestDefiner_::hardest; difficulty++) {
    std::set<size_t> sizes;
    // Three hundred draws for each difficulty, so that every size that is possible turns up in the
    // set.
    for (int i = 0; i < 300; i++) {
      QuestPack pack = definer.GetQuestPack(difficulty, false, random);
      sizes.insert(pack.items.size());
      EXPECT_FALSE(pack.HasUnsatisfied(QuestType::shamanPowerUsage)) << "of a player without it";
      // The size is looked at first, because a pack of one has no second item to compare.
      EXPECT_TRUE(pack.items.size() == 1 || pack.items[0].type != pack.items[1].type);
      for (const Quest& quest : pack.items) EXPECT_GT(quest.Missing(), 0);
    }
    // Up to difficulty 6 packs of one and of two must both occur; above it, packs of two alone.
    EXPECT_EQ(sizes, (difficulty <= 6 ? std::set<size_t>{1, 2} : std::set<size_t>{2})) << difficulty;
  }
}

TEST(QuestTest, ATableWhoseQuestsCantBeDoneIsRefused) {
  const auto good = ReadContentTable<QuestDefiner_>("Quests");
  using enum QuestType;
  using Quests = std::vector<QuestDefiner_::Definition>;
  const QuestDefiner_::Definition red{Color, "2", 5}, combo{Combo, "", 2}, power{shamanPowerUsage, "", 1};
  // In turn: a quest of no type, a length without a number, a level that is no quest here, a
  // threshold of 0, the same colour twice with just the shaman's power beside it, and no quests at
  // all.
  for (const Quests& quests :
       {Quests{red, combo, {Void, "", 1}}, Quests{red, combo, {Length, "", 3}}, Quests{red, combo, {levelUp, "2", 1}},
        Quests{red, combo, {Color, "1", 0}}, Quests{red, red, power}, Quests{}}) {
    QuestDefiner_ table = good;
    // A table with two sound quests must pass first. That way the fault found afterwards can come
    // only from the quests put in their place.
    table.difficulties[3].quests = {red, combo};
    EXPECT_EQ(table.FindFault(), "");
    table.difficulties[3].quests = quests;
    EXPECT_NE(table.FindFault(), "");
  }
}

TEST(QuestTest, WhatCantBeReadIsNothing) {
  QuestPack pack{{{.expectedValue = "3", .count = 2, .type = QuestType::Length, .threshold = 9, .thresholdTemp = 9}}};
  QuestData data{.questPack = pack, .brickQuestHolderId = "17", .numberOfInitializedQuestPack = 2, .listening = false};
  QuestData read = ReadQuestData(Bytes{ToBinary(data)});
  ASSERT_TRUE(read.questPack);
  EXPECT_EQ(read.questPack->items[0].count, 2);
  EXPECT_EQ(read.questPack->OpenLength(), 3);
  EXPECT_EQ(read.brickQuestHolderId, "17");
  // It was written as false, but a game that has been read listens.
  EXPECT_TRUE(read.listening);

  // No bytes, bytes that are no record, and a readable pack without quests all count as no pack.
  EXPECT_FALSE(ReadQuestPack({}));
  EXPECT_FALSE(ReadQuestPack(Bytes{"no quests"}));
  EXPECT_FALSE(ReadQuestPack(Bytes{ToBinary(QuestPack{})}));
  pack.items[0].expectedValue = "long";
  EXPECT_FALSE(ReadQuestPack(Bytes{ToBinary(pack)}));
  pack.items[0] = {.expectedValue = "9", .type = QuestType::Color, .threshold = 9, .thresholdTemp = 9};
  EXPECT_FALSE(ReadQuestPack(Bytes{ToBinary(pack)})) << "no brick has that colour";
  // The pack in data is a copy from before the changes above and still good. An id that is no
  // number is read as an empty one.
  data.brickQuestHolderId = "no brick";
  EXPECT_EQ(ReadQuestData(Bytes{ToBinary(data)}).brickQuestHolderId, "");
}

}  // namespace
}  // namespace tumbro
