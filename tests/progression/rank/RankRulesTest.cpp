/*
 * Checks how a finished game turns into experience, ranks and gifts. ExperienceOf gives a game its
 * points, SaveCurrentXP adds them to the player's and raises the rank when they suffice, and
 * GiftsOf lists what a rank brings. The last test follows the whole path, down to the gems in the
 * player's record. Each test has its own folder and services, so ranks don't carry over from one
 * to the next.
 */
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "progression/Prepare.h"
#include "progression/rank/RankRules.h"

#include <gtest/gtest.h>

#include "engine/state/GameData.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"

namespace tumbro {
namespace {

struct RankRulesTest : testing::Test {
  ScratchFolder folder;
  Services services;

  // The folder must be set before the records are loaded, or they would come from somewhere else.
  RankRulesTest() {
    The<Folders>().data = folder.path;
    PrepareProgression();
    The<IOManager>().LoadPlayerRecords();
  }

  // Ends a normal game. The default score of 100 is well above the 25 from which a game counts.
  // The increment that SaveCurrentXP also reports isn't looked at.
  static int32_t Finish(int32_t level, int32_t score = 100) {
    int32_t increment = 0;
    return The<RankUtility>().SaveCurrentXP(GameModeEnum::Normal, level, score, increment);
  }
};

TEST_F(RankRulesTest, AGameEarnsItsLevel) {
  struct Case {
    GameModeEnum mode;
    int32_t level, score, experience;
  };
  using enum GameModeEnum;
  // A score of 24 earns nothing, one of 25 the level. Above level 15 only half of what lies beyond
  // it counts, rounded down: 17 gives 15 + 1, and 45 gives 15 + 15.
  for (const Case& game :
       {Case{Normal, 3, 24, 0}, Case{Normal, 3, 25, 3}, Case{TimeBased, 15, 900, 15}, Case{Normal, 16, 900, 15},
        Case{Normal, 17, 900, 16}, Case{Normal, 45, 900, 30}, Case{Activity, 9, 900, 0}}) {
    EXPECT_EQ(RankRules::ExperienceOf(game.mode, game.level, game.score), game.experience) << game.level;
  }
}

TEST_F(RankRulesTest, WhatIsLeftOverCountsForTheNextRank) {
  Player().currentXP = 3;
  // 3 + 10 points less the 4 that the rank needed leave 9. That would be enough for the next rank
  // too, but one game raises the player by one.
  EXPECT_EQ(Finish(10), 0);
  EXPECT_EQ(Player().shamanRank, 2);
  EXPECT_EQ(Player().currentXP, 9);
  EXPECT_TRUE(The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor)->unlocked);
  // A score of 0 earns nothing, so the rank comes from the 9 left over.
  Finish(1, 0);
  EXPECT_EQ(Player().shamanRank, 3) << "it needed 6";
  EXPECT_EQ(Player().currentXP, 3);
  // Without a new rank the answer is the points so far, 3 + 2. With one it was 0.
  EXPECT_EQ(Finish(2), 5);
  EXPECT_EQ(Player().shamanRank, 3);
}

TEST_F(RankRulesTest, ABoosterTakesNobodysPlace) {
  using enum RewardKind;
  std::vector<BoosterKind> boosters(3, BoosterKinds::All().front());
  // Three copies of one booster, which differ only in their ranks 3, 4 and 5.
  for (int32_t i = 0; i < 3; i++) boosters[size_t(i)].rank = i + 3;
  auto charger = std::pair{Charger, Congratulation::Reward}, mask = std::pair{Mask, Congratulation::Reward};
  std::vector<std::pair<RewardKind, Congratulation>> expected[] = {
      {mask}, {charger}, {charger, {{}, Congratulation::Shaman}}, {charger, mask}, {mask}};
  // The list of expected gifts starts at rank 2. On rank 4 the shaman comes after the charger, and
  // on rank 5 the mask does: the booster is added to the other gift.
  for (int32_t rank = 2; rank <= 6; rank++) {
    std::vector<std::pair<RewardKind, Congratulation>> shown;
    for (const Gift& gift : RankRules::GiftsOf(rank, boosters)) {
      shown.emplace_back(gift.reward.kind, gift.congratulationType);
    }
    EXPECT_EQ(shown, expected[rank - 2]) << rank;
  }
}

TEST_F(RankRulesTest, TheGemsOfARankArePaidWithIt) {
  Player().shamanRank = 6;
  // One point more makes 12, which completes the rank.
  Player().currentXP = 11;
  Player().currentActiveTheme = "winter";  // brings no masks
  int32_t before = Player().gems;
  Finish(1);
  int32_t gift = Player().gems - before;
  // The amount isn't fixed: 10, 15, 20, 25 and 30 are all right.
  EXPECT_TRUE(gift >= 10 && gift <= 30 && gift % 5 == 0) << gift;
}

}  // namespace
}  // namespace tumbro
