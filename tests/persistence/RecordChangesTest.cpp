/*
 * Checks how two sets of changes to the same record are joined. AddChanges gets the record found,
 * the one both sides began with and the one now, and writes the joined result into found. Numbers,
 * lists, texts and cards each follow a rule of their own.
 */
#include "persistence/RecordChanges.h"

#include <gtest/gtest.h>

#include "persistence/records/CardCollectionPlayerData.h"
#include "persistence/records/UserPref.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

TEST(RecordChangesTest, NothingIsLostOrCountedTwice) {
  UserPref before;
  before.gems = 100;
  before.shamanRank = 8;
  before.currentActiveTheme = "winter";
  before.shamoAmountStorage = "100;0";
  UserPref found = before, now = before;
  // Gems add up by difference: found has 40, and now went from 100 to 240, so 40 + 140 = 180.
  found.gems -= 60;
  found.shamanMaskIndexesUnlocked = {0, 4};  // for these
  found.shamanRank = 9;
  found.userHighScore = 900;
  found.musicOn = false;
  found.shamoAmountStorage = "5100;2";
  now.gems -= 60;
  // Lists are united: 0 stands in both and is kept once, 4 and 5 come from one side each.
  now.shamanMaskIndexesUnlocked = {0, 5};
  now.gems += 200;
  now.shamanRank = 9;
  // Both sides raised the score from the same start, and the higher one, 900, stays.
  now.userHighScore = 500;
  now.currentActiveTheme = "";
  now.shamoAmountStorage = "130;0";
  EXPECT_TRUE(AddChanges(ValueOf(found), ValueOf(before), ValueOf(now)));
  EXPECT_EQ(found.gems, 180);
  EXPECT_EQ(found.shamanMaskIndexesUnlocked, (std::vector<int32_t>{0, 4, 5}));
  EXPECT_EQ(found.shamanRank, 9);
  EXPECT_EQ(found.userHighScore, 900);
  EXPECT_FALSE(found.musicOn);
  EXPECT_EQ(found.currentActiveTheme, "");
  EXPECT_EQ(found.shamoAmountStorage, "5100;2");
  // With found equal to before, only one side has changed, and the result is false.
  EXPECT_FALSE(AddChanges(ValueOf(before), ValueOf(before), ValueOf(now)));
}

// A tenth card would keep its collection from ever being complete.
TEST(RecordChangesTest, ACardThatWasFoundAgainIsNoOther) {
  CardCollectionPlayerData before = CardCollectionPlayerData::OfNewPlayer(), found = before, now = before;
  found.playerCardCollections[0].openedCards = {{.cardId = 4, .count = 2}, {.cardId = 7, .count = 1}};
  // Card 7 stands in both lists, so its counts add up to 2, while 4 and 8 come over singly: three
  // cards.
  now.playerCardCollections[0].openedCards = {{.cardId = 7, .isNew = true, .count = 1}, {.cardId = 8, .count = 1}};
  AddChanges(ValueOf(found), ValueOf(before), ValueOf(now));
  const PlayerCardCollectionData& cards = found.playerCardCollections[0];
  EXPECT_EQ(cards.openedCards.size(), 3);
  EXPECT_EQ(cards.GetCard(7)->count, 2);
}

}  // namespace
}  // namespace tumbro
