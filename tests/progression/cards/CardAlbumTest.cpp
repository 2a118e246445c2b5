/*
 * Checks the card album's rules against the player's record: which cards are drawn, what
 * duplicates turn into, and when prizes and wild cards are paid. Grant() books cards in the record
 * at once and queues them as a batch, which the album hands out for showing and which stays saved
 * until CardsAreSeen(). Each test starts in an empty scratch folder, with five of the six
 * collections of nine cards open.
 */
#include "progression/cards/CardAlbum.h"

#include <gtest/gtest.h>

#include <set>

#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/files/Texts.h"
#include "platform/paint/Pictures.h"
#include "progression/Prepare.h"
#include "progression/cards/UIEarnedCards.h"

namespace tumbro {
namespace {

struct CardAlbumTest : testing::Test {
  ScratchFolder folder;
  Services services;
  // Needs the services declared above it. It is bound before LoadPlayerRecords() runs, so loading
  // has to fill this object and not replace it.
  CardCollectionPlayerData& record = The<PlayerRecords>().cards;
  // A pointer, because the album is fetched only after PrepareProgression() and the loading of the
  // records.
  CardAlbum* album = nullptr;

  CardAlbumTest() {
    The<Folders>().data = folder.path;
    PrepareProgression();
    The<IOManager>().LoadPlayerRecords();
    album = &The<CardAlbum>();
  }
  static const CardCollection& Collection(int32_t id) { return *The<CardCollections>().GetCardCollection(id); }
  CardAlbum::Batch Earn(int32_t count) {
    Grant({{RewardKind::Card, count, GemEarnedSources::TribeReward}});
    // Even a grant of 0 cards has to queue a batch, as value() throws when there is none.
    return album->GetNextEarnedCardsAnimationQueItem().value();
  }
  void Complete(int32_t id) {
    for (const Card& card : Collection(id).cards) record.GetCardCollection(id)->AddCard(card.id);
  }
};

TEST_F(CardAlbumTest, ABatchHoldsDifferentCardsAndNoMoreThanThereAre) {
  EXPECT_EQ(Earn(5).size(), 5);
  EXPECT_EQ(record.GetNotificationCount(), 5);
  std::set<std::string> names;
  for (const Card& card : Earn(1000)) {
    EXPECT_NE(card.collectionId, 6) << "still locked";
    names.insert(card.name);
  }
  // Of 1000 asked for, one each of the 5 * 9 open cards comes; with the first batch 50 are earned,
  // though only 45 differ.
  EXPECT_EQ(names.size(), 45);
  EXPECT_EQ(record.GetPlayerTotalEarnedCardCount(), 50);
  EXPECT_TRUE(Earn(0).empty());
}

TEST_F(CardAlbumTest, CardsWaitUntilTheyAreSeenAlsoAfterAKill) {
  Grant({{RewardKind::Card, 2, GemEarnedSources::TribeReward}});
  Grant({{RewardKind::Card, 1, GemEarnedSources::TribeReward}});
  CardAlbum next;  // the next start's
  next.Init();
  // Taking a batch to show it removes nothing from what is saved, so both albums give the batch of
  // two.
  EXPECT_EQ(next.GetNextEarnedCardsAnimationQueItem(), album->GetNextEarnedCardsAnimationQueItem());
  next.CardsAreSeen();
  CardAlbum last;
  last.Init();
  EXPECT_EQ(last.GetNextEarnedCardsAnimationQueItem()->size(), 1u);
  EXPECT_FALSE(last.GetNextEarnedCardsAnimationQueItem());
}

TEST_F(CardAlbumTest, WhatThePlayerHasAlreadyBecomesTokens) {
  Earn(45);
  EXPECT_EQ(record.wildCardTokenCount, 0);
  Earn(45);
  // All 45 are duplicates now: 35 pay 5 tokens and 10 pay 25, together 425.
  EXPECT_EQ(record.wildCardTokenCount, 35 * 5 + 10 * 25);
  EXPECT_EQ(record.wildCardTokenCountSinceLastUIOpen, record.wildCardTokenCount);
  EXPECT_EQ(record.GetCardCollection(1)->openedCards.size(), 9);
  EXPECT_EQ(record.GetCardCollection(1)->GetCard(1)->count, 2);
}

TEST_F(CardAlbumTest, OnlyTheFirstCardsBringTheTutorial) {
  Earn(1);
  EXPECT_TRUE(record.playerEarnedCardFTUE);
  album->CompletePlayerEarnedCardFTUE();
  Earn(1);
  EXPECT_FALSE(record.playerEarnedCardFTUE);
}

TEST_F(CardAlbumTest, CollectionsOpenWithTheVillageAndDrawFromWhateverTheyHold) {
  EXPECT_FALSE(album->CheckPlayerCardCollectionsToUnlock());
  Card rare{.id = 1, .collectionId = 3, .rarity = CardRarity::Rare};
  The<CardCollections>().Load(
      {{.id = 7, .unlockTribeId = 1, .cards = {rare}}, {.id = 8, .unlockTribeId = 2, .cards = {{.id = 1}}}});
  EXPECT_TRUE(album->CheckPlayerCardCollectionsToUnlock());
  EXPECT_FALSE(record.IsCardCollectionUnlocked(8));
  CardAlbum::Batch batch = Earn(2);
  ASSERT_EQ(batch.size(), 1) << "there are no common ones";
  // The card was made with collection 3; loading gives it the id of the collection that holds it.
  EXPECT_EQ(batch[0].collectionId, 7);
}

TEST_F(CardAlbumTest, APrizeIsPaidOnceAndOnlyForNineCards) {
  int32_t gems = Player().gems;
  Complete(1);
  // Eight cards are too few; card 9, put back below, completes them.
  record.GetCardCollection(1)->openedCards.pop_back();
  EXPECT_FALSE(album->ClaimReward(Collection(1)));
  record.GetCardCollection(1)->AddCard(9);
  EXPECT_TRUE(album->ClaimReward(Collection(1)));
  EXPECT_FALSE(album->ClaimReward(Collection(1)));
  EXPECT_FALSE(album->ClaimReward(Collection(6)));
  EXPECT_EQ(Player().gems, gems + Collection(1).rewardAmount);
}

TEST_F(CardAlbumTest, TokensBecomeWildCardsAndThoseMissingCards) {
  const Card &crumb = Collection(1).cards[0], &locked = Collection(6).cards[0];
  // A wild card costs 100: three are too dear, two leave 50.
  record.wildCardTokenCount = 250;
  EXPECT_FALSE(album->ClaimWildCard(3));
  EXPECT_TRUE(album->ClaimWildCard(2));
  EXPECT_EQ(record.wildCardTokenCount, 50);
  // Refusals spend nothing, so the two wild cards still last for the first and the second card.
  EXPECT_FALSE(album->UseWildCard(locked));
  EXPECT_TRUE(album->UseWildCard(crumb));
  EXPECT_FALSE(album->UseWildCard(crumb)) << "a second tap";
  EXPECT_TRUE(album->UseWildCard(Collection(1).cards[1]));
  EXPECT_FALSE(album->UseWildCard(Collection(1).cards[2])) << "none is left";
  EXPECT_EQ(record.wildCardCount, 0);
  EXPECT_EQ(record.GetCardCollection(1)->openedCards.size(), 2);
}

TEST_F(CardAlbumTest, EveryCardHasItsPictureItsNameAndItsSentence) {
  for (const char* language : {"English", "German"}) {
    The<Texts>().SetLanguage(language);
    std::set<std::string> texts;
    for (const CardCollection& collection : The<CardCollections>().GetCardCollections()) {
      EXPECT_EQ(collection.cards.size(), 9) << collection.name;
      texts.insert(Texts::Get(collection.GetLocalizationKey()));
      for (const Card& card : collection.cards) {
        EXPECT_TRUE(The<Pictures>().Has(card.GetCardSprite())) << card.name;
        for (const std::string& key : {card.GetLocalizationKey(), card.GetSentenceKey()}) {
          EXPECT_TRUE(The<Texts>().Has(key)) << key;
          texts.insert(Texts::Get(key));
        }
      }
    }
    // One name for each of 6 collections and two texts for each card make 114; a text used twice
    // would make the set smaller.
    EXPECT_EQ(texts.size(), 6 * (1 + 2 * 9)) << "all different";
  }
}

TEST(UIEarnedCardsTest, AnyNumberOfCardsFitsOnTheScreen) {
  for (int count = 1; count <= 12; ++count) {
    for (int card = 0; card < count; ++card) {
      auto [place, scale] = UIEarnedCards::SlotOf(card, count);
      // 166 and 223 are half a card's size at scale 1, so its centre may then lie at most 374 from
      // the middle sideways and 397 up or down.
      EXPECT_LE(std::abs(place.x) + 166 * scale, 540) << card << " of " << count;
      EXPECT_LE(std::abs(place.y) + 223 * scale, 620) << card << " of " << count;
    }
  }
}

}  // namespace
}  // namespace tumbro
