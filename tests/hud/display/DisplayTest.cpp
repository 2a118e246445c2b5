/*
 * Checks what the screen shows around the board: combo words, scores, gems, scenery, teeth,
 * booster buttons and the shaman. Most tests set fields of the game or player directly, raise the
 * matching news, let time pass and read labels, sprites or positions of named nodes. Setting a
 * field isn't enough for displays that wait for news, so the raise has to follow it. Boards are
 * written to a file in the scratch folder and loaded through the driver. Many tests first wait out
 * the opening banner, which would otherwise mix with what they measure.
 */
#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/Main.h"
#include "engine/turn/ScoreManager.h"
#include "hud/GameScreen.h"
#include "hud/display/BoardAlarm.h"
#include "hud/display/ColourCounters.h"
#include "hud/display/FlyingIcons.h"
#include "hud/display/GemCounter.h"
#include "hud/display/LevelBackground.h"
#include "hud/display/MakesRoom.h"
#include "hud/display/RichTextHelper.h"
#include "hud/display/RisingPointMultiplier.h"
#include "hud/display/SceneryAhead.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/RewardKind.h"
#include "platform/scene/Look.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

struct Display : GameScreen {};

struct TimedDisplay : GameScreen {
  // The mode goes through the constructor because the scene is built there; setting it in a test
  // would come too late.
  TimedDisplay() : GameScreen(GameModeEnum::TimeBased) {}
};

TEST_F(Display, CombosSayTheirWordIfThereIsOneAndLeaveInTime) {
  // `seconds` is how long the combo stays. It is looked for a tenth before and a tenth after: with
  // 1.9, it is there at 1.8 and gone at 2.0. The values 48 and 64 have no word although 60 has
  // one, so a high multiplier alone doesn't bring a word.
  struct Case {
    int multiplier;
    bool word;
    double seconds;
  };
  for (const Case& combo : {Case{2, true, 1.9}, {20, true, 5.5}, {48, false, 6.3}, {60, true, 6.3}, {64, false, 6.3}}) {
    Part<RichTextHelper>().PopRisingPointMultiplier(combo.multiplier);
    EXPECT_EQ(TextOf("multiplier"), "x" + std::to_string(combo.multiplier));
    EXPECT_EQ(!TextOf("word").empty(), combo.word) << combo.multiplier;
    Pass(combo.seconds - .1);
    EXPECT_TRUE(The<World>().Find("RisingPointTextMultiplier")) << combo.multiplier;
    Pass(.2);
    EXPECT_FALSE(The<World>().Find("RisingPointTextMultiplier")) << combo.multiplier;
  }
}

TEST_F(Display, EveryWordOfAComboAndANewLevelCanBeRead) {
  auto expect = [&](const char* order) {
    Pass(1.2);
    // Screen heights grow upwards, so the combo's top edge must lie below the lower of the two
    // level texts for all of them to be readable.
    float lowest = std::min(BoxOnScreen(Named("title")).bottom, BoxOnScreen(Named("TxtLevelUpSubTextTitle")).bottom);
    EXPECT_LT(BoxOnScreen(Named("multiplier")).top, lowest) << order;
    EXPECT_FALSE(The<Attention>().PanelMayOpen()) << order;
    // Long enough for both messages to leave, so that the second order starts from an empty
    // screen.
    Pass(6);
  };
  Pass(4.5);
  The<GameNews>().comboGrown.Raise(12);
  Pass(.3);
  game.board.currentLevel = 4;
  The<GameNews>().levelUp.Raise({4, true});
  expect("combo first");
  The<GameNews>().levelUp.Raise({4, true});
  The<GameNews>().comboGrown.Raise(12);
  expect("level first");
  EXPECT_TRUE(The<Attention>().PanelMayOpen());
}

TEST_F(Display, GreatWordsHideNoBrickFromAPlayerWhoMayMove) {
  // Passes a fresh look through MakesRoom and returns the alpha that comes out: 1 for words in
  // full view, 0 for hidden ones.
  auto shown = [&](const char* words) {
    Look look;
    Named(words).Get<MakesRoom>()->Inherit(look);
    return look.tint.a;
  };
  Pass(4.5);  // the banner
  std::string rows = "[1,0,0,0,0,0,0,0]";
  // Seven more rows on the first make a stack of eight, high enough for the words to be in the way
  // of bricks.
  for (int id = 5; id <= 29; id += 4) rows += ",[" + std::to_string(id) + ",0,0,0,0,0,0,0]";
  std::ofstream(folder.path / "board.json") << R"({"rows": [)" + rows + "]}";
  driver.Do("load board " + (folder.path / "board.json").string());
  Object move;
  for (int round = 0; round < 2; round++) {
    // While the move holds the board the player can't act, so the words may cover it. After the
    // release they have .3 seconds to vanish. The second round shows that hidden words come back
    // for the next news.
    The<BoardLock>().Hold(move);
    game.board.currentLevel = 4;
    The<GameNews>().levelUp.Raise({4, true});
    The<GameNews>().comboGrown.Raise(12);
    Pass(1.1);
    for (auto* words : {"TxtLevelUp", "TxtLevelUpSubTextTitle", "RisingPointTextMultiplier"})
      EXPECT_EQ(shown(words), 1);
    The<BoardLock>().Release(move);
    Pass(.3);
    for (auto* words : {"TxtLevelUp", "TxtLevelUpSubTextTitle", "RisingPointTextMultiplier"})
      EXPECT_EQ(shown(words), 0);
  }
}

TEST_F(Display, TheBestScoreClimbsAlong) {
  // With a record of 300, a score of 200 leaves 300 on show, while 450 and 620 replace it. Of
  // these only 620 brings the cup.
  player.userHighScore = 300;
  The<GameNews>().boardReady.Raise();
  for (int32_t score : {200, 450, 620}) {
    game.board.currentScore = score;
    The<GameNews>().scoreChanged.Raise();
    Pass(1.1);
    EXPECT_EQ(TextOf("txtHighScore_TopMenu"), std::to_string(std::max(score, 300)));
    EXPECT_EQ(The<World>().Find("record") != nullptr, score == 620) << "the first records aren't worth a cup";
  }
  // Without a record there is nothing to show at score 0, so the label is missing altogether until
  // there are points.
  player.userHighScore = 0;  // a first game
  for (int32_t score : {0, 620}) {
    game.board.currentScore = score;
    The<GameNews>().boardReady.Raise();
    Pass(1.1);
    EXPECT_EQ(The<World>().Find("txtHighScore_TopMenu") != nullptr, score > 0);
  }
  EXPECT_EQ(TextOf("txtHighScore_TopMenu"), "620");
}

TEST_F(Display, GemsThatComeTogetherAreShownTogether) {
  Part<GemCounter>().PopGemEarnedText(2);
  Pass(1.5);
  // The second gain comes 1.5 seconds after the first, while the text still stands, so 2 and 3 add
  // up to 5. After another 2.1 seconds the sum has lapsed and the next gem counts from zero.
  Part<GemCounter>().PopGemEarnedText(3);
  EXPECT_EQ(TextOf("txtGemsEarnedInGame"), "+5");
  Pass(2.1);
  Part<GemCounter>().PopGemEarnedText(1);
  EXPECT_EQ(TextOf("txtGemsEarnedInGame"), "+1");
}

TEST_F(Display, TargetsOfALevelAreCountedByColour) {
  Node& counters = The<Templates>().Make("hud/ColourCounters", Named("CanvasTopMenu"));
  Pass(4.5);  // the banner
  EXPECT_FALSE(The<World>().Find("txtCurrentScore")->GetInParents<ColourCounters>()) << "this level has none";
  game.Levels().currentLevelTargetItemList = {{0, {0, 40}}, {1, {1, 100}}, {2, {2, 1500}}, {3, {3, 7}}};
  // Brick 429 falls through column 7 into the gap of the bottom row and clears it. Two of the
  // cleared bricks have colour 1, hence "2 / 100" for that target, while colour 2 stays at 0.
  std::ofstream(folder.path / "board.json") << R"({"rows": [[401,405,409,413,417,421,425,0], [0,0,0,0,0,0,0,429]],
    "bricks": {"401": {"colour": 1}, "405": {"colour": 1}}})";
  driver.Do("load board " + (folder.path / "board.json").string());
  Pass(3);
  // The counters' children stand in the order of the target list, so an index here is an index
  // there.
  auto text = [&](int counter) { return counters.Children()[size_t(counter)]->Child("txtCurrentScore")->Get<Label>(); };
  ASSERT_TRUE(counters.Children()[2]->Active());
  EXPECT_EQ(text(2)->ShownText(), "0 / 1,500");
  EXPECT_EQ(text(1)->ShownText(), "2 / 100") << "the row has cleared";
}

TEST_F(Display, TheNextLevelsSkyStandsOverThisOnes) {
  The<Templates>().Make("hud/SceneryAhead", The<World>().Scene());
  auto& ahead = Part<SceneryAhead>();
  Pass(.1);
  game.board.currentLevel = 5;
  The<GameNews>().levelUp.Raise({5, true});
  // The sky changes between .5 and 1.2 seconds after the news. From then on the first image has
  // the new level's sky and the second keeps the old one.
  Pass(.5);
  EXPECT_EQ(ahead.imgInGameBg1->sprite, "valley/sky/bg_1") << "not yet";
  Pass(.7);
  EXPECT_EQ(ahead.imgInGameBg1->sprite, "valley/sky/bg_5");
  EXPECT_EQ(ahead.imgInGameBg2->sprite, "valley/sky/bg_1");
}

TEST_F(Display, MultipliersRiseWithTheirWordAndAreGoneInTime) {
  auto rise = [&](int multiplier, int seconds) {
    // The callback sets the values on the new node as part of making it. With timeGranted at 0 the
    // label carries the word, otherwise the seconds in its place.
    Ref<Node> made = The<Templates>().Make("hud/RisingPointMultiplier", The<World>().Scene(), [&](Node& node) {
      auto& points = *node.Get<RisingPointMultiplier>();
      points.multiplier = multiplier;
      points.timeGranted = seconds;
    });
    return made;
  };
  Ref<Node> word = rise(4, 0), time = rise(6, 15);
  EXPECT_EQ(word->Get<Label>()->ShownText(), "x4\n<size=64>Awesome!</size>");
  EXPECT_EQ(time->Get<Label>()->ShownText(), "x6\n<size=48>+15 seconds</size>");
  EXPECT_LE(word->place.position.x, -2);
  Pass(.9);
  // It climbs about one unit a second: .9 after .9 seconds. At 1.1 seconds the node is gone, which
  // the Ref shows by turning false; a plain pointer would dangle.
  EXPECT_NEAR(word->place.position.y, .9f, .05f);
  Pass(.2);
  EXPECT_FALSE(word);
}

TEST_F(Display, SceneryFollowsLevelThemeAndSkin) {
  auto& background = Part<LevelBackground>();
  // Sets all three choices on each call, because what an earlier call chose would otherwise carry
  // over.
  auto shown = [&](int level, const std::string& theme, int skin) {
    game.board.currentLevel = level;
    player.currentActiveTheme = theme;
    player.selectedSkinIndex = skin;
    background.ShowLevel();
    return background.imgBgFon->sprite;
  };
  // Without a theme or skin there are five skies in turn: level 5 has the fifth, level 6 the first
  // again. Level 7 has the second, here in the winter theme, which hides the mountains.
  EXPECT_EQ(shown(6, "", 0), "valley/sky/bg_1");
  EXPECT_EQ(shown(5, "", 1), "skin-cat/sky/bg_5");
  EXPECT_EQ(background.imgBgMountains->sprite, "valley/mountains_5");
  EXPECT_EQ(shown(7, "winter", 0), "winter/sky/bg_2");
  EXPECT_FALSE(background.imgBgMountains->node->Active());
  game.board.gameMode = GameModeEnum::Activity;
  // The theme is empty again, yet the winter sky stays: in an activity ShowLevel leaves the
  // picture as it was.
  EXPECT_EQ(shown(3, "", 0), "winter/sky/bg_2") << "activity levels have their own";
}

TEST_F(TimedDisplay, EachIconFliesToTheClockAndAddsASecond) {
  Pass(4.5);  // the banner
  std::string before = TextOf("txtRemainingTime_TopMenu");
  The<GameNews>().comboGrown.Raise(20);
  // Just long enough for the first icon to reach the clock, so it can be caught there before it
  // goes.
  Pass(.53);
  auto* icon = The<World>().FindComponent<ComboTimeIcon>();
  ASSERT_TRUE(icon);
  EXPECT_LT((icon->node->WorldPosition() - Named("imgClock").WorldPosition()).Length(), .1f);
  Pass(1.47);
  EXPECT_EQ(before, "2:58");
  // Two seconds have run off since 2:58, which makes 2:56, and a combo of 20 has added 20 seconds:
  // 3:16.
  EXPECT_EQ(TextOf("txtRemainingTime_TopMenu"), "3:16");
}

TEST_F(Display, PresentsBelongToThePlayerBeforeTheyFly) {
  // Smashers are kept as the stock of the CleanBoard booster, so the second reward has to show up
  // in this count.
  Booster& smasher = *The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard);
  int gems = player.gems, smashers = smasher.count;
  const Reward first{RewardKind::Gem, 5}, second{RewardKind::Smasher, 1};
  game.now.currentPresentObject = first;
  The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(*game.now.currentPresentObject, "panel");
  EXPECT_EQ(player.gems, gems + 5);
  EXPECT_FALSE(game.now.currentPresentObject);
  game.now.currentPresentObject = second;
  The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(second, "popup");
  EXPECT_EQ(smasher.count, smashers + 1);
  Pass(4);
  EXPECT_EQ(TextOf("txtGemsEarnedInGame"), "+5");
  // The same numbers as before the flight: the arrival updates what is shown but must not pay out
  // a second time.
  EXPECT_EQ(player.gems, gems + 5);
  EXPECT_EQ(smasher.count, smashers + 1);
}

TEST_F(Display, TeethBiteInDangerAndWarningsGiveWay) {
  Node& teeth = Named("imgMonsterTopTeeth");
  // Steps frame by frame and keeps the greatest height, since the teeth are at their peak only
  // briefly and a single look at the end would miss it.
  auto highest = [&](double seconds) {
    float most = 0;
    for (int i = 0; i < seconds * 60; i++) {
      driver.Do("frames 1");
      most = std::max(most, teeth.place.position.y);
    }
    return most;
  };
  The<GameNews>().dangerChanged.Raise(1);
  The<GameNews>().dangerChanged.Raise(2);  // the teeth are busy
  // The second news must not disturb the bite under way. The teeth reach .45 once, then rest at
  // .26 and stay there for the next half second.
  EXPECT_NEAR(highest(.6), .45f, .02f);
  Pass(.1);
  EXPECT_FLOAT_EQ(teeth.place.position.y, .26f);
  EXPECT_FLOAT_EQ(highest(.5), .26f);

  // The news itself says 0 here, but a row is listed as in danger, and the teeth must bite again
  // within three seconds.
  game.now.dangerZoneList = {5};
  The<GameNews>().dangerChanged.Raise(0);
  EXPECT_NEAR(highest(3), .45f, .02f);
  Part<BoardAlarm>().DisableBoardAlarm(true);
  Pass(.3);
  EXPECT_FLOAT_EQ(teeth.place.position.y, .45f) << "open wide for the bricks";
  EXPECT_FALSE(game.now.boardAlarmActive);
}

TEST_F(Display, BricksNearTheMouthAreAfraidUntilTheyHaveFallen) {
  Pass(4);
  auto load = [&](int rows) {
    std::string board;
    // The brick of a row has the id 401 + 4 * row, which `gasps` uses to find it again: row 8 is
    // 433 and row 5 is 421.
    for (int row = 0; row < rows; row++)
      board += (row ? ",[" : "[") + std::to_string(row * 4 + 401) + ",0,0,0,0,0,0,0]";
    std::ofstream(folder.path / "board.json") << R"({"rows": [)" + board + "]}";
    driver.Do("load board " + (folder.path / "board.json").string());
    Pass(3);
  };
  auto gasps = [&](int row) {
    Node* brick = The<GameEngine>().FindBrick(row * 4 + 401);
    // A brick that no longer exists counts as calm; otherwise its open mouth decides.
    return brick && brick->Child("Front/Mouth")->Active();
  };
  load(9);
  EXPECT_TRUE(gasps(8));
  EXPECT_FALSE(gasps(5));
  EXPECT_TRUE(The<World>().Find("Danger"));
  load(6);
  EXPECT_FALSE(The<World>().Find("Danger"));
}

TEST_F(Display, BoosterButtonsFollowTheStock) {
  Booster& collector = *The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor);
  auto draw = [&](bool unlocked, int count) {
    collector.unlocked = unlocked;
    collector.count = count;
    // The stock was changed behind the game's back, so the news has to be raised for the button to
    // redraw.
    The<PlayerNews>().stocksChanged.Raise();
    driver.Do("frames 2");
    Node* shown = The<World>().Find("btnBoosterCleanColor")->Child("plus/count");
    // A hidden count gives an empty text. That is what a locked booster gives even with 3 in
    // stock, and an unlocked one with 0 or -1.
    return shown->ActiveInTree() ? shown->Get<Label>()->ShownText() : "";
  };
  EXPECT_EQ(draw(false, 3), "");
  EXPECT_EQ(draw(true, 0), "");
  EXPECT_EQ(draw(true, 3), "3");
  EXPECT_EQ(draw(true, -1), "");
}

struct ShamanTest : GameScreen {
  ShamanTest() {
    player.shamanUnlockedInGame = true;
    player.shamanRank = 10;
    // The screen was built before the shaman was unlocked, so he has to be loaded now; the frames
    // let his parts appear.
    The<CharacterManager>().LoadCharacterInGame();
    driver.Do("frames 3");
  }
};

TEST_F(ShamanTest, FillsHisScepterWithMovesAndNeverAboveFull) {
  auto& meter = Part<ShamanMeter>();
  EXPECT_EQ(meter.movementInNeed, 80);
  meter.ChooseScepter(ScepterType::golden);
  // One short of the 80 moves needed, so no button yet. The move that ends next fills the scepter
  // exactly and brings the button.
  meter.SetCurrentMovement(79);
  EXPECT_FALSE(The<World>().Find("ShamanPowerButton"));
  The<ShamanSkillManager>().OnMovementEnd();
  EXPECT_EQ(game.now.shamanCurrentSkillProgress, 80);
  EXPECT_TRUE(The<World>().Find("ShamanPowerButton"));
  EXPECT_TRUE(The<ShamanSkillManager>().IsPowerReadyToUse());
  meter.forTest = true;
  // Started works out the need anew. Setting forTest alone would leave it at 80 instead of 20.
  meter.Started();
  EXPECT_EQ(meter.movementInNeed, 20);
}

TEST_F(ShamanTest, TakesALongBrick) {
  Pass(4.5);
  std::ofstream(folder.path / "board.json") << R"({"rows": [[4,4,4,4,0,9,0,0],[0,14,14,0,0,0,0,0]]})";
  driver.Do("load board " + (folder.path / "board.json").string());
  Pass(1);
  Part<ShamanMeter>().SetCurrentMovement(80);
  // Changes the features of all three bricks directly, to switch between a board without a fitting
  // target and one with several.
  auto makeAll = [&](BrickTypeEnum type) {
    for (int32_t id : {4, 9, 14}) game.board.brickFeatures.Find(id)->brickType = type;
  };
  // With only bonus bricks there is no target, and the tap must leave the power active and
  // unspent.
  makeAll(BrickTypeEnum::Bonus);
  driver.Do("tap ShamanPowerButton");
  EXPECT_TRUE(game.now.shamanPowerActive) << "nothing to use it on";
  makeAll(BrickTypeEnum::Normal);
  The<IOManager>().SaveGameProgress();
  // Now brick 4, the longest with four cells, is chosen, and 14 with two is left alone.
  driver.Do("tap ShamanPowerButton");
  Pass(2);
  The<IOManager>().SaveGameProgress();  // a present that is taken now does so
  // At this point the running game has already set the progress to 0, but brick 4 is still there.
  // The save keeps 80 until the brick is really gone, so a game resumed from it hasn't paid for
  // nothing.
  EXPECT_EQ(The<IOManager>().LoadGameInProgress()->shamanSkillCurrentProgress, 80) << "a kill would take his power";
  EXPECT_TRUE(game.board.FindBrick(4).Exists()) << "still on its way";
  EXPECT_EQ(game.now.shamanCurrentSkillProgress, 0);
  Pass(4);
  EXPECT_FALSE(game.board.FindBrick(4).Exists());
  EXPECT_TRUE(game.board.FindBrick(14).Exists());
}

TEST_F(ShamanTest, OpensTheLowestMaskThatIsClosed) {
  // The list is out of order and has a gap: 0, 1 and 3 are open, so 2 is next, not 4. With all ten
  // open, 0 to 9, nothing is left and the call returns false.
  player.shamanMaskIndexesUnlocked = {0, 3, 1};
  EXPECT_TRUE(The<ShamanRanking>().UnlockNextShamanMask());
  EXPECT_EQ(player.shamanMaskIndex, 2);
  player.shamanMaskIndexesUnlocked = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
  EXPECT_FALSE(The<ShamanRanking>().UnlockNextShamanMask());
}

}  // namespace
}  // namespace tumbro
