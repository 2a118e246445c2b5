/*
 * Plays boosters, helping spirits and the snowball on small boards and looks at what they have
 * done at given moments. A typical test loads a board written as JSON, lets it come to rest,
 * starts the effect and lets frames go by. In between it checks the board's cells, the bricks in
 * the scene, the running animations and the stock of boosters, in memory and as saved. These
 * change at different moments, so the time that passes before each check matters.
 */
#include <cmath>
#include <map>
#include <numeric>
#include <set>

#include "effects/AnimSmashBlocks.h"
#include "effects/BoosterLooks.h"
#include "effects/MoreSpirits.h"
#include "effects/Prepare.h"
#include "engine/GameNews.h"
#include "engine/PlayedScene.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/outside/QuestBrick.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/WinterUtility.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Random.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

class BoardEffectsTest : public PlayedScene {
 protected:
  BoardEffectsTest() : PlayedScene(PrepareEffects) {}

  GameBoosters& stock = The<PlayerRecords>().gameBoosters;

  void SetUp() override {
    Services::Current().Replace<SkinManager>(std::make_unique<BoosterLooks>());
    Begin();
    for (Booster& booster : stock.boosterList) {
      booster.unlocked = true;
      // Two of each, so a booster that was paid for shows as 1 and one that cost nothing still as
      // 2.
      booster.count = 2;
    }
  }
  BoosterEvent& Boosters() { return *The<World>().FindComponent<BoosterEvent>(); }
  // The stock goes by other names than the calls: `UseSmashBlocks` takes from CleanBoard,
  // `UseElectricBooster` from BlowingBrick and `UseCleanColors` from CleanColor.
  int Left(BoosterName name) { return stock.Find(name)->count; }
  int LeftOnDisk(BoosterName name) { return The<IOManager>().GetGameBooster()->Find(name)->count; }
  // Runs whole frames, 60 to a second, rounded to the nearest: 1.42 s are 85 frames and .08 s are
  // 5, so the two together end at frame 90.
  void Pass(double seconds) { driver.Do("frames " + std::to_string(std::lround(seconds * 60))); }
  std::vector<int32_t> Row(int row) {
    const int32_t* cells = game.board.boardMatrix[row];
    return {cells, cells + BoardMatrix::columns};
  }
};

// Columns 0 to 7 hold 4 + 2 cells, and 1 + 3 above them.
constexpr const char* mixedBoard = R"({"rows": [[4,4,4,4,6,6,0,0],[9,15,15,15,0,0,0,0]],
  "bricks": {"4": {"colour": 1, "feature": "Frozen"}, "6": {"colour": 2}, "9": {"colour": 2}, "15": {"colour": 3}}})";

TEST_F(BoardEffectsTest, SmasherBreaksLongBricksOneAfterAnother) {
  Load(mixedBoard);
  Rest();
  // An id is four times a counter plus the brick's width: 15 is counter 3 and width 3, 4 is
  // counter 0 and width 4. New pieces count on from here, so the leftmost one must carry this
  // number.
  int counter = game.board.brickIdCounter;
  Boosters().UseSmashBlocks(false);
  Pass(1.42);
  EXPECT_TRUE(engine.FindBrick(4));
  Pass(.08);
  EXPECT_FALSE(engine.FindBrick(4));
  EXPECT_TRUE(engine.FindBrick(15)) << "its turn comes later";
  Pass(.45);
  EXPECT_FALSE(engine.FindBrick(15));
  EXPECT_TRUE(The<AnimTimingManager>().AnimationInProgress());
  EXPECT_EQ(Left(BoosterName::CleanBoard), 2);
  // Both long bricks are broken, but the booster is paid a few frames later. A save in between
  // would keep the broken bricks and the unspent booster, so it has to be refused.
  EXPECT_FALSE(The<IOManager>().SaveGameProgress()) << "a broken brick that isn't paid for";
  // Stops at the very frame that pays, so the checks below see whether stock and board were saved
  // together with the payment.
  for (int frame = 0; frame < 6 && Left(BoosterName::CleanBoard) == 2; ++frame) driver.Do("frames 1");
  EXPECT_EQ(Left(BoosterName::CleanBoard), 1);
  EXPECT_EQ(LeftOnDisk(BoosterName::CleanBoard), 1);
  const GameInProgress* saved = The<IOManager>().SavedGame();
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->boardMatrix.at(0), Row(0)) << "the board that it has paid for";
  Pass(.1);
  // The pieces fill the width of the brick they replace, so nothing beside or above it moves: 6
  // stays in column 4 and 9 on top.
  EXPECT_EQ(Row(0)[4], 6);
  EXPECT_EQ(Row(1)[0], 9);
  EXPECT_EQ((Row(0)[0] - 1) / 4, counter);
  EXPECT_EQ(game.board.brickFeatures.Find(Row(0)[0])->brickColorId, 1);
  EXPECT_FALSE(game.board.brickFeatures.Find(Row(0)[0])->HasFeature());
  EXPECT_EQ(game.board.FindFault(), "");
  ExpectBricksWhereTheyBelong();
}

// Bricks 2 and 6 are two cells wide, 9 and 13 only one. Without anything longer the pairs are
// taken, single cells still aren't, and a brick that belongs to a quest is left out.
TEST_F(BoardEffectsTest, SmasherTakesShortBricksOnlyWhenThereIsNothingLonger) {
  Load(R"({"rows": [[2,2,6,6,9,0,0,0],[13,0,0,0,0,0,0,0]], "bricks": {"2": {}, "6": {}, "9": {}, "13": {}}})");
  EXPECT_EQ(AnimSmashBlocks::identifyTargetBlockIds(), (std::vector{2, 6}));
  engine.FindBrick(2)->Add("quest").Add<QuestBrick>();
  EXPECT_EQ(AnimSmashBlocks::identifyTargetBlockIds(), std::vector{6});
}

TEST_F(BoardEffectsTest, PatternsFillTheWidthAndAllComeUp) {
  std::map<int, std::set<std::vector<int>>> seen;
  Random random(1);
  for (int i = 0; i < 300; i++) {
    for (int width = 2; width <= 4; width++) seen[width].insert(getSmashedBlockPattern(width, random));
  }
  // Three counts in one number: one pattern for width 2, three for width 3 and five for width 4
  // give 100 + 30 + 5. The fixed seed makes the 300 rounds repeatable.
  EXPECT_EQ(seen[2].size() * 100 + seen[3].size() * 10 + seen[4].size(), 135u);
  for (const auto& [width, patterns] : seen) {
    for (const auto& pattern : patterns) EXPECT_EQ(std::accumulate(pattern.begin(), pattern.end(), 0), width);
  }
}

TEST_F(BoardEffectsTest, ChargerOnlyThawsAFrozenBrickAndBlowsUpItsNeighbours) {
  Load(R"({"rows": [[4,4,4,4,0,0,0,0],[13,0,0,0,0,0,0,0]],
    "bricks": {"4": {"feature": "Frozen"}, "13": {"type": "Blowing"}}})");
  Rest();
  Boosters().UseElectricBooster(false);  // the other one can't be its target
  Pass(4);
  Rest();
  // The ice takes the blow in place of the brick: 4 keeps its entry, with type and theme both
  // normal, while its neighbour 13 is gone.
  const BrickFeature* thawed = game.board.brickFeatures.Find(4);
  ASSERT_TRUE(thawed);
  EXPECT_EQ(thawed->brickType, BrickTypeEnum::Normal);
  EXPECT_EQ(thawed->brickThemeType, BrickThemeTypeEnum::Normal);
  EXPECT_FALSE(engine.FindBrick(13));
}

// Each brick is the other's neighbour, so both go whichever is the target. The cells empty and the
// stock is paid between 2.6 and 2.8 s.
TEST_F(BoardEffectsTest, ChargerBlowsUpABrickAndItsNeighbours) {
  Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0]], "bricks": {"1": {}, "5": {}}})");
  Rest();
  Boosters().UseElectricBooster(false);
  Pass(2.6);
  EXPECT_EQ(Row(0)[0], 1);
  EXPECT_EQ(Left(BoosterName::BlowingBrick), 2);
  Pass(.2);
  EXPECT_EQ(Row(0)[0], 0);
  EXPECT_EQ(Row(1)[0], 0);
  EXPECT_EQ(LeftOnDisk(BoosterName::BlowingBrick), 1);
  EXPECT_EQ(The<AnimTimingManager>().Count(AnimTypeEnum::BoosterBlowing), 1) << "the orb fades";
  Pass(.5);
  EXPECT_EQ(The<AnimTimingManager>().Count(AnimTypeEnum::BoosterBlowing), 0);
  Rest();
  ExpectBricksWhereTheyBelong();
}

TEST_F(BoardEffectsTest, WhatABoosterClearsForAQuestIsSaved) {
  Load(R"({"rows": [[1,0,0,0,0,0,0,9],[5,0,0,0,0,0,0,13]]})");
  Rest();
  int gone = 0, saved = 0;
  The<GameNews>().brickGone.Add([&](auto&) { ++gone; });
  // Keeps the count of bricks gone at the latest save. If it equals `gone` in the end, a save came
  // after the last brick and not just before it.
  The<GameNews>().gameSaving.Add([&] { saved = gone; });
  Boosters().UseElectricBooster(false);
  Pass(5);
  EXPECT_EQ(gone, 2);
  EXPECT_EQ(saved, gone) << "though no row has risen since";
}

TEST_F(BoardEffectsTest, BoostersFindTheirBricksInAnotherSkin) {
  Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0]]})");
  Rest();
  Boosters().UseElectricBooster(false);
  Pass(1);
  // Comes while the effect is under way and before it has struck, so the effect must still find
  // its target afterwards.
  The<SkinManager>().skinChangedEvent.Raise();
  Pass(2);
  EXPECT_EQ(Left(BoosterName::BlowingBrick), 1);
  EXPECT_EQ(game.board.FindBrick(1), Cell());
  Rest();
  ExpectBricksWhereTheyBelong();
}

TEST_F(BoardEffectsTest, CollectorsTakeNormalBricksOfOneColour) {
  Load(R"({"rows": [[1,6,6,9,13,0,0,0],[17,0,0,21,0,0,0,0]],
    "bricks": {"1": {"colour": 3}, "6": {"colour": 3}, "9": {"colour": 3, "type": "Blowing"}}})");
  Rest();
  game.currentDominantBrickColorId = 3;
  Boosters().UseCleanColors(false);
  Pass(2.1);
  EXPECT_EQ(Row(0), (std::vector{1, 6, 6, 9, 13, 0, 0, 0}));
  Pass(.2);
  EXPECT_EQ(Row(0)[1], 0);
  EXPECT_EQ(LeftOnDisk(BoosterName::CleanColor), 1);
  Rest();
  // Bricks 1 and 6 are gone, and 17 has dropped into the free first column. Brick 9 has the right
  // colour too but is a Blowing one, so it stays and goes on carrying 21.
  EXPECT_EQ(Row(0), (std::vector{17, 0, 0, 9, 13, 0, 0, 0}));
  ExpectBricksWhereTheyBelong();
}

TEST_F(BoardEffectsTest, WhatFindsNothingCostsNothing) {
  Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0]],
    "bricks": {"1": {"type": "Blowing"}, "5": {"type": "Blowing"}}})");
  Rest();
  for (auto use : {&BoosterEvent::UseSmashBlocks, &BoosterEvent::UseElectricBooster, &BoosterEvent::UseCleanColors}) {
    (Boosters().*use)(false);
    Rest();
    EXPECT_TRUE(UILoader::Instance().HasDialogShowing());
    EXPECT_FALSE(The<AnimTimingManager>().AnimationInProgress());
    // A dialog left open would let the next booster pass the check above without showing its own.
    UILoader::Instance().RemoveAllDialogs();
    Pass(1);
  }
  for (const Booster& booster : stock.boosterList) EXPECT_EQ(booster.count, 2);
  EXPECT_EQ(game.now.usedBoosterCountInSession, 0);
}

TEST_F(BoardEffectsTest, LeavingAGameEndsItsEffects) {
  Load(mixedBoard);
  Rest();
  Boosters().UseSmashBlocks(false);
  // The first brick would break at about 1.5 s, so the game is left before anything is broken or
  // paid. The three seconds after the change of scene go past the moment at which a leftover
  // effect would pay.
  Pass(1);
  The<LevelManager>().ResetScene();
  The<Scenes>().Load("LevelCommonScene");
  Pass(3);
  Begin();
  EXPECT_EQ(Left(BoosterName::CleanBoard), 2);
  ExpectBricksWhereTheyBelong();
}

TEST_F(BoardEffectsTest, SnowballFreezesTheFirstBrickThatCanFreeze) {
  Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0],[9,0,0,0,0,0,0,0]],
    "bricks": {"1": {}, "5": {}, "9": {"type": "Blowing"}}})");
  Rest();
  auto feature = [&](int32_t id) { return game.board.brickFeatures.Find(id)->brickThemeType; };
  // The search goes from the top: 9 can't freeze because it is a Blowing brick, 5 is next and
  // takes the ice, and 1 is never reached.
  The<WinterUtility>().FreezeOneBlock();
  Pass(.1);
  EXPECT_FALSE(The<AnimTimingManager>().AnimationInProgress()) << "the turn goes on";
  The<BoardLock>().Hold(*SingletonManager::Get<Main>(), BoardLock::Play);  // as a dialog does
  Pass(1.6);
  EXPECT_EQ(feature(9), BrickThemeTypeEnum::Normal);
  EXPECT_EQ(feature(5), BrickThemeTypeEnum::Frozen);
  EXPECT_EQ(feature(1), BrickThemeTypeEnum::Normal);
  EXPECT_TRUE(engine.FindBrick(5)->Child("FrozenFront")->Active());
  ASSERT_TRUE(The<IOManager>().SavedGame());
  EXPECT_EQ(The<IOManager>().SavedGame()->currentLevelBrickFeatureList.at("5").brickThemeTypeEnum,
            BrickThemeTypeEnum::Frozen)
      << "the next start would thaw it";
}

// Single bricks in the first column; a present in row 8.
std::string Column(int height) {
  // Row r holds id 4r + 1, one cell wide, so 25 lies in row 6, 33 in row 8 and 37 in row 9. The
  // present therefore needs a height of at least 9.
  std::string rows;
  for (int row = 0; row < height; row++) rows += (row ? ",[" : "[") + std::to_string(row * 4 + 1) + ",0,0,0,0,0,0,0]";
  return "{\"rows\": [" + rows + R"(], "bricks": {"33": {"type": "Present"}}})";
}

TEST_F(BoardEffectsTest, SpiritsClearTheUpperRowsInPlaceOfTheEnd) {
  game.now.helperSpiritRewardActive = true;
  Load(Column(10));
  Pass(.1);
  // The cells are emptied and saved at once, while the bricks in the scene burst seconds later.
  // Until then matrix and scene disagree on purpose, and a game loaded from the save has the
  // cleared board.
  EXPECT_EQ(Row(5)[0], 21);
  for (int row : {6, 7, 9}) EXPECT_EQ(Row(row)[0], 0) << row;
  EXPECT_EQ(Row(8)[0], 33) << "presents stay";
  EXPECT_TRUE(engine.FindBrick(25)) << "it bursts later";
  auto saved = The<IOManager>().LoadGameInProgress();
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->boardMatrix[9][0], 0);
  EXPECT_FALSE(saved->monsterSleeping);
  Pass(5.96);
  // They burst from the top down: 37 is gone while 25 still waits.
  EXPECT_FALSE(engine.FindBrick(37));
  EXPECT_TRUE(engine.FindBrick(25));
  Pass(1.7);
  EXPECT_TRUE(The<AnimTimingManager>().AnimationInProgress());
  Rest();
  EXPECT_FALSE(game.board.levelOver);
  EXPECT_EQ(Row(6)[0], 33);
  ExpectBricksWhereTheyBelong();
  // The first rescue has used up the reward, so the same column now ends the game.
  Load(Column(10));
  Rest();
  EXPECT_TRUE(game.board.levelOver) << "only once";
}

TEST_F(BoardEffectsTest, SpiritsGiveTimeWhenThatIsUp) {
  game.board.gameMode = GameModeEnum::TimeBased;
  // `SetUp` has already begun a game in the other mode, so the scene is loaded and begun again
  // with the clock's mode set.
  The<Scenes>().Load("LevelCommonScene");
  Pass(.1);
  Begin();
  game.now.helperSpiritRewardActive = true;
  The<World>().FindComponent<GameEngineTimeBased>()->StartTimer();
  driver.Do("set Main:GameEngineTimeBased.timeCounter 0.1");
  Pass(8.2);
  EXPECT_FALSE(game.board.levelOver);
  float left = std::stof(driver.Do("get Main:GameEngineTimeBased.timeCounter").dump());
  EXPECT_GT(left, 14);
  EXPECT_LT(left, 15) << "it runs again";
}

TEST_F(BoardEffectsTest, SpiritsClearInOtherWaysToo) {
  // `seconds` is roughly how long the effect works, and `left` is how many of the nine bricks
  // outlast it.
  struct Case {
    void (MoreSpirits::*spirits)();
    float seconds;
    size_t left;
  };
  const Case cases[] = {{&MoreSpirits::DestroyBlocks, 6.9f, 8},  // with the present
                        {&MoreSpirits::DestroyBlocksOneByOne, .4f, 8},
                        {&MoreSpirits::Lightning, 2.9f, 7},
                        {&MoreSpirits::DestroyRows, 2.3f, 7},
                        {&MoreSpirits::Storm, 6, 7},
                        {&MoreSpirits::RevivalAngel, 7, 6}};
  auto& spirits = The<World>().Scene().Add("spirits").Add<MoreSpirits>();
  for (const Case& each : cases) {
    Load(Column(9));
    (spirits.*each.spirits)();
    Pass(each.seconds - .1);
    // Checks that the effect isn't over too early. How late it may end is left to `Rest`.
    EXPECT_TRUE(The<AnimTimingManager>().AnimationInProgress());
    Rest();
    EXPECT_EQ(game.board.brickFeatures.Count(), each.left);
    ExpectBricksWhereTheyBelong();
  }
}

TEST_F(BoardEffectsTest, TheWholeBoardCanBeCleaned) {
  Load(mixedBoard);
  Rest();
  Boosters().UseCleanTheBoard();
  // All bricks keep their entries until the clean strikes between 6.4 and 6.6 s, and then they go
  // together, the frozen one too.
  Pass(6.4);
  EXPECT_TRUE(game.board.brickFeatures.Find(4));
  Pass(.2);
  for (int32_t id : {4, 6, 9, 15}) EXPECT_FALSE(game.board.brickFeatures.Find(id)) << id;
  EXPECT_EQ(Left(BoosterName::CleanBoard), 2) << "it costs nothing";
  Rest();
  ExpectBricksWhereTheyBelong();
}

}  // namespace
}  // namespace tumbro
