// Nothing earned is lost or paid twice, whenever the game is killed: each run is cut short half a second later than the
// one before, started again and played to the same end as one that nobody disturbs.
//
// Each test runs as several parts side by side, which share the kills. A new one is a TEST_P(KillTest, …): it
// calls `Prepare` and one of the `KillEvery…`, which share by themselves, or skips in its own loop each kill that
// isn't `Mine`.
#include <gtest/gtest.h>

#include <fstream>

#include "Game.h"
#include "activity/levels/ActivityMainGame.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/outside/CanvasManager.h"
#include "engine/rules/Constants.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/ScoreManager.h"
#include "monetisation/events/ShamanTreasureManager.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/ShamoManager.h"
#include "persistence/codec/BinaryRecords.h"
#include "persistence/records/RewardKind.h"
#include "platform/application/DriverHost.h"
#include "platform/base/Random.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/quests/Quests.h"
#include "shell/masks/MaskShop.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

// Speaks for the player inside the game's process.
struct Witness {
  std::string owned;

  void Count() {
    const PlayerRecords& records = The<PlayerRecords>();
    const UserPref& player = records.userPref;
    std::ostringstream all;
    all << player.gems << " gems, " << The<ShamoManager>().GetShamoAmount(shamo_type::red) << " shamo, rank "
        << player.shamanRank << " and " << player.currentXP << " XP, best " << player.userHighScore << " and "
        << player.userTimedHighScore << " in time, " << player.count_TotalGameEnd << " games ended, stage "
        << player.currentLevel << " with " << player.currentStar << " stars, boosters";
    for (const Booster& booster : records.gameBoosters.boosterList) all << ' ' << booster.count;
    all << ", " << player.piggyBankAmount << " in the piggy bank, " << records.cards.GetPlayerTotalEarnedCardCount()
        << " cards, " << player.shamanMaskIndexesUnlocked.size() << " masks, " << int(Player().NumEnergy())
        << " energy";
    owned = all.str();
  }
  void BeginRich() {
    PlayerRecords& records = The<PlayerRecords>();
    records.userPref.gems = 100;
    records.userPref.count_TotalGameStart = 4;
    records.userPref.shamanRank = 5;
    records.userPref.currentXP = Constants::XpRankMapping(5) - 1;
    records.userPref.shamoAmountStorage = "1000;0";
    records.tribe.floatData[0] = 50;
    The<IOManager>().SaveTribeData(records.tribe, false, false);
    SavePlayer();
  }
  // Gone for ten hours, over midnight, with a week of gifts begun.
  void BeAway() {
    UserPref& player = The<PlayerRecords>().userPref;
    DateTime left = DateTime::Now().AddSeconds(-24 * 3600);
    player.count_TotalGameEnd = 3;
    player.currentRewardDay = 5;
    player.rewardTypesMemorised = "0;1;7;3;8;9;-1";
    player.rewardAmounMemorised = "0;0;0;0;0;0;0";
    player.lastTimeGameOpened = player.lastTimeGameOpenedandRewardsClaimed = player.exitApp_offlineReward = left;
    SavePlayer();
  }
  void WrapPresent() { The<GameData>().now.currentPresentObject = Reward{RewardKind::Gem, 5}; }
  // One blue brick more, and the season's first stage is complete.
  void BeginQuest() {
    Quest blue{.id = 0, .expectedValue = "0", .count = 5, .threshold = 6, .thresholdTemp = 6};
    QuestData data{.questPack = QuestPack{{blue}}};
    Player().questFTUEData = 3;
    Player().lastQuestPack = Bytes{ToBinary(*data.questPack)};
    SavePlayer();
    The<GameData>().now.questDataSource = Bytes{ToBinary(data)};
    The<Quests>().Load();
  }
  void TakeMostOfTheTreasure() {
    Player().shamansTreasureEventId = ShamanTreasureManager::GetActiveEvent()->id;
    Player().shamansTreasureEventCurrentGiftIndex = 19;
    SavePlayer();
  }
  void OpenTreasure() { The<ShamanTreasureManager>().ShowShamanTreasurePanel(false); }
  void TakePresent() {
    WrapPresent();
    The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(*The<GameData>().now.currentPresentObject, "panel");
  }

  void HaveHighScore() { Player().userHighScore = 1000; }
  void LetTimeRunOut() {
    auto& clock = *The<World>().FindComponent<GameEngineTimeBased>();
    clock.Started();
    clock.StartTimer();
    clock.AddTime(-Constants::GamePlayTimeForTimeMode);
  }
  void PauseChallenge() {
    The<GameData>().next.currentChallengeData = {.scoreToBeat = 700, .opponentId = "5fd2", .opponentName = "Mira Moss"};
    The<CanvasManager>().ShowPauseMenu();
  }
  void EnterLevel(int32_t bricks) {
    The<GameData>().activity.currentActivityLevelConfig = {.questTargetList = {{.skinId = 0, .target = bricks}},
                                                           .stepNumber = 9};
    The<GameData>().board.gameMode = GameModeEnum::Activity;
    Player().SetEnergy(3);
    SavePlayer();
    The<Scenes>().Load("LevelActivityScene");
  }
  void BuySteps() { The<ActivityMainGame>().BuySteps(); }
  void BuyCollector() { The<BoosterManager>().BuyBooster(BoosterName::CleanColor, 3, 30); }
  void BuyMask() { The<MaskShop>().BuyMask(3); }
  void CountPieces() {
    owned = std::to_string(int(Player().NumEnergy())) + " energy, " +
            std::to_string(The<GameData>().GetPuzzleSaveDataByID(0).unlockedPieceNum) + " pieces";
  }

  static Type Describe() {
    return Described<Witness>(
        "Witness", {Field("owned", &Witness::owned)},
        {Operation("Count", &Witness::Count), Operation("BeginRich", &Witness::BeginRich),
         Operation("BeAway", &Witness::BeAway), Operation("BeginQuest", &Witness::BeginQuest),
         Operation("WrapPresent", &Witness::WrapPresent),
         Operation("TakeMostOfTheTreasure", &Witness::TakeMostOfTheTreasure),
         Operation("OpenTreasure", &Witness::OpenTreasure), Operation("TakePresent", &Witness::TakePresent),
         Operation("HaveHighScore", &Witness::HaveHighScore), Operation("LetTimeRunOut", &Witness::LetTimeRunOut),
         Operation("PauseChallenge", &Witness::PauseChallenge), Operation("EnterLevel", &Witness::EnterLevel),
         Operation("CountPieces", &Witness::CountPieces), Operation("BuySteps", &Witness::BuySteps),
         Operation("BuyCollector", &Witness::BuyCollector), Operation("BuyMask", &Witness::BuyMask)});
  }
};

class KillTest : public testing::TestWithParam<int> {
 public:
  static constexpr int parts = 4;

 protected:
  ScratchFolder scratch;
  std::unique_ptr<DriverHost> host;
  Moment clock = Driver::Setup().clock;
  std::vector<std::string> answers{"closed", "btnContinue"};  // to whatever chest or gift opens

  int kills = 0;  // of all parts

  // Asked once for each kill.
  bool Mine() { return kills++ % parts == GetParam(); }
  std::string Do(const std::string& command) { return host->Answer(command); }
  void Must(const std::string& command) {
    std::string answer = Do(command);
    ASSERT_FALSE(answer.starts_with("{\"error\"")) << command << ": " << answer;
  }
  void Play(const fs::path& folder, const char* scene) {
    Driver::Setup setup;
    setup.clock = clock;
    setup.options = GameOptions();
    setup.options.data = folder;
    setup.options.scene = scene;
    setup.options.prepare = [] {
      PrepareGame();
      The<Witness>();
      Player().tutorialPlayed = true;
      // Loaded dice: what is drawn doesn't depend on when.
      The<World>().During(Phase::Input, [] { The<Random>().Seed(7); });
    };
    host = std::make_unique<DriverHost>(setup);
    Must("start");
  }
  std::string Owned() {
    Must("call Witness.Count");
    return Do("get Witness.owned");
  }
  void Pass(double seconds) {
    for (; seconds > 1e-6; seconds -= .5) {
      Must("seconds " + std::to_string(std::min(seconds, .5)));
      for (const std::string& next : answers) Do("tap " + next);
    }
  }
  bool Shows(const std::string& brick) { return Do("board").find('"' + brick + '"') != std::string::npos; }

  // A game in which something is about to be earned.
  void Prepare(const std::string& board, const std::string& more = "call Witness.Count") {
    std::ofstream(scratch.path / "board.json") << board;
    fs::create_directories(scratch.path / "before");
    Play(scratch.path / "before", "LevelCommonScene");
    Must("call Witness.BeginRich");
    Must("seconds 5");
    Must("set GameData.CurrentScore 500");
    Must("set GameData.shamoCollectedDuringGame 40");
    Must(more);
    Load();
    Must("seconds 1");
    Must("kill");
    host.reset();
  }
  void Load() { Must("load board " + (scratch.path / "board.json").string()); }

  // A new player's first one, won with so many bricks.
  void EnterLevel(int bricks) {
    fs::path folder = scratch.path / "run";
    fs::remove_all(folder);
    fs::create_directories(folder);
    Play(folder, "Home");
    Must("call Witness.BeginRich");
    Must("call Witness.EnterLevel(" + std::to_string(bricks) + ")");
    Must("seconds 1");
  }

  // `act` earns it, `goOn` does what is left to do after a kill, and time passes until all is over.
  template <class Act, class GoOn>
  void KillEveryHalfSecond(double seconds, Act act, GoOn goOn, const std::string& gain) {
    KillEvery(.5, seconds, seconds, act, goOn, gain);
  }
  template <class Act, class GoOn>
  void KillEvery(double step, double last, double seconds, Act act, GoOn goOn, const std::string& gain) {
    std::string undisturbed;
    for (double killed = -1; killed <= last; killed += killed < 0 ? 1 : step) {
      if (killed >= 0 && !Mine()) continue;
      fs::path folder = scratch.path / "run";
      fs::remove_all(folder);
      fs::copy(scratch.path / "before", folder);
      Play(folder, "LevelLoader");
      Must("seconds 2");
      std::string before = Owned();
      act();
      if (killed >= 0) {
        Pass(killed);
        Must("kill");
        Must("seconds 2");
        goOn();
      }
      Pass(seconds);
      std::string owned = Owned();
      host.reset();
      if (killed < 0) {
        undisturbed = owned;
        EXPECT_NE(owned, before);
        EXPECT_NE(owned.find(gain), owned.npos) << owned;
      }
      EXPECT_EQ(owned, undisturbed) << "killed after " << killed << " s";
      if (HasFailure()) return;
    }
  }
};

TEST_P(KillTest, ATurnWithABonusBrick) {
  Prepare(R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]], "bricks": {"7": {"type": "Bonus"}}})");
  auto slide = [&] { Must("drag 9 1"); };
  KillEveryHalfSecond(
      7, slide,
      [&] {
        if (Shows("7")) slide();
      },
      "1006 shamo");
}

// The board as it was before the slide brings the booster back; without it, the slide is kept.
TEST_P(KillTest, ABoosterAmidAMove) {
  Prepare(R"({"rows": [[4,4,4,4,7,7,7,0],[12,12,12,12,0,0,13,0],[32,32,32,32,0,0,0,0]]})");
  struct {
    const char *use, *left;
    double seconds;
  } boosters[] = {{"UseElectricBooster", "1 1 1", 5}, {"UseCleanColors", "2 0 1", 5}, {"UseSmashBlocks", "2 1 0", 12}};
  for (auto [use, left, seconds] : boosters) {
    SCOPED_TRACE(use);
    auto play = [&] {
      Must("drag 13 1");
      Must("seconds .3");
      Must(std::string("call CanvasBottomMenu:BoosterEvent.") + use + "(true)");
    };
    KillEveryHalfSecond(
        seconds, play,
        [&] {
          if (Owned().find("boosters 2 1 1") != std::string::npos) play();
        },
        std::string("boosters ") + left);
  }
}

TEST_P(KillTest, TheResultsWithANewRankAChestAndShamo) {
  std::string rows;
  for (int row = 0; row < 10; row++) rows += (row ? ",[" : "[") + std::to_string(row * 4 + 401) + ",0,0,0,0,0,0,0]";
  Prepare(R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]], "bricks": {"7": {"type": "Bonus"}}})");
  std::ofstream(scratch.path / "board.json") << "{\"rows\": [" + rows + "]}";
  KillEveryHalfSecond(
      16,
      [&] {
        Must("drag 9 1");
        Must("seconds 4");
        Load();
      },
      [] {}, "rank 6");
}

// No game is left to go on with. From its end on, while the last row still leaves the board, the next start pays what
// the results would have paid, once, and the booster stays used.
TEST_P(KillTest, GamesThatCantGoOnAreOver) {
  Prepare(R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]], "bricks": {"7": {"type": "Bonus"}}})",
          "call Witness.WrapPresent");
  auto startAgain = [&] {
    Must("kill");
    Must("seconds 2");
  };
  auto play = [&](const std::string& kind) {
    Must("set GameData." + kind);
    Must("call Witness.HaveHighScore");  // or a start would count the score of the classic game that lay here before
    Must("set GameData.CurrentLevel 9");
    Must("call CanvasBottomMenu:BoosterEvent.UseElectricBooster(true)");
    Must("seconds 5");
  };
  auto runOutOfTime = [&] {
    play("GameMode TimeBased");
    Load();
    Must("seconds 1");
    Must("drag 9 1");
    Must("seconds .7");
    Must("call Witness.LetTimeRunOut");
    Must("frames 3");
  };
  KillEvery(.1, 5, 16, runOutOfTime, startAgain, "rank 6");
  auto endChallenge = [&] {
    play("GameChallengeMode true");
    Must("call Witness.PauseChallenge");
    Must("seconds 1");
    Must("tap btnRestart");
    Must("seconds 1");
    Must("tap btnConfirmButton");
    Must("frames 3");
  };
  KillEvery(.1, 2, 16, endChallenge, startAgain, "boosters 1 1 1");

  // More time takes the end back: this one is cut short.
  Play(scratch.path / "before", "LevelLoader");
  Must("seconds 2");
  runOutOfTime();
  Must("call Main:GameEngineTimeBased.AddTime(15)");
  Must("frames 2");
  startAgain();
  std::string owned = Owned();
  EXPECT_NE(owned.find("rank 5"), owned.npos) << owned;
  EXPECT_NE(owned.find("boosters 2 1 1"), owned.npos) << owned;
}

// The calendar's seventh day, and then three hours of the valley's collecting, over a game that goes on.
TEST_P(KillTest, TheGiftsOfANewDay) {
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})");
  Play(scratch.path / "before", "LevelLoader");
  Must("call Witness.BeAway");
  Must("seconds 1");
  Must("kill");
  host.reset();
  answers = {"btnTake"};
  KillEveryHalfSecond(
      12, [] {}, [] {}, "1400 shamo");
}

TEST_P(KillTest, AFinishedQuestWithItsStarAndStage) {
  const char* board =
      R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]], "bricks": {"4": {"colour": 0}, "7": {"colour": 1}}})";
  Prepare(board, "call Witness.BeginQuest");
  auto slide = [&] { Must("drag 9 1"); };
  KillEveryHalfSecond(
      9, slide,
      [&] {
        if (Shows("7")) slide();
      },
      "stage 1 with 1 stars");
}

TEST_P(KillTest, AClaimedPresent) {
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})");
  KillEveryHalfSecond(
      3.5, [&] { Must("call Witness.TakePresent"); }, [] {}, "105 gems");
}

// From the offer to the end of the clear that was promised: whoever has seen the film has either the promise or the
// cleared board, never both, and the promise is kept.
TEST_P(KillTest, AHelperSpiritKeepsItsPromise) {
  constexpr const char* promise = "get GameData.helperSpiritRewardActive";
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})");
  std::string rows;
  for (int row = 0; row < 10; row++) rows += (row ? ",[" : "[") + std::to_string(row * 4 + 401) + ",0,0,0,0,0,0,0]";
  std::ofstream(scratch.path / "board.json") << "{\"rows\": [" + rows + "]}";
  auto promised = [&] { return Do(promise) == "true"; };
  auto cleared = [&] { return Shows("421") && !Shows("437"); };

  constexpr double blinks = 3, clears = 8;
  double left = 40;  // runs must end some day
  for (double killed = .5, kept = 0; kept < blinks + clears && left > 0; killed += .5, left -= .5) {
    if (!Mine()) continue;
    fs::path folder = scratch.path / "run";
    fs::remove_all(folder);
    fs::copy(scratch.path / "before", folder);
    Play(folder, "LevelLoader");
    Must("seconds 5");
    Must("call Main:HelperSpirit.CallHelperSpiritCharacter");
    kept = 0;
    for (double passed = 0; passed < killed; passed += .5) {
      Must("seconds .5");
      Do("tap watchAdButton");
      if (kept == 0 && !promised()) continue;
      kept += .5;
      if (kept == blinks) Load();
    }
    Must("kill");
    Must("seconds 3");
    EXPECT_EQ(promised() + cleared(), kept > 0) << "killed after " << killed << " s";
    if (promised()) {
      Load();
      Must("seconds 9");
      EXPECT_TRUE(cleared()) << "killed after " << killed << " s";
      EXPECT_FALSE(promised());
    }
    host.reset();
    if (HasFailure()) return;
  }
  EXPECT_GT(left, 0) << "nothing was promised";
}

// From the moment in which a level takes its energy to the way home with the piece.
TEST_P(KillTest, AnActivityLevel) {
  std::ofstream(scratch.path / "board.json") << R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]]})";
  constexpr double slides = 6, clears = 7, home = 12;
  for (double killed = 0; killed <= home; killed += .5) {
    if (!Mine()) continue;
    EnterLevel(1);
    Must("tap btnConfirm");
    for (double passed = 0; passed < killed; passed += .5) {
      if (passed == slides) {
        Load();
        Must("drag 9 1");
      }
      Must("seconds .5");
      if (passed > slides) Do("tap btnConfirm");
    }
    for (const char* start : {"kill", "kill", "restart"}) {
      Must(start);
      Must("call Witness.CountPieces");
      EXPECT_EQ(Do("get Witness.owned"), killed >= clears ? "\"3 energy, 1 pieces\"" : "\"3 energy, 0 pieces\"")
          << "killed after " << killed << " s";
    }
    host.reset();
    if (HasFailure()) return;
  }
}

// Its energy, the gems for extra steps and the boosters used in it: a level that is cut short gives all of them back.
TEST_P(KillTest, WhatALevelHasTaken) {
  std::ofstream(scratch.path / "board.json") << R"({"rows": [[4,4,4,4,0,0,0,0],[12,12,12,12,0,0,13,0]]})";
  constexpr double buys = 6, uses = 7, spent = 10, ends = 12;
  for (double killed = buys; killed <= ends; killed += .5) {
    if (!Mine()) continue;
    EnterLevel(99);
    std::string before = Owned();
    Must("tap btnConfirm");
    for (double passed = 0; passed < killed; passed += .5) {
      if (passed == buys) {
        Must("call Witness.BuySteps");
        EXPECT_NE(Owned(), before);
        Load();
      }
      if (passed == uses) Must("call CanvasBottomMenu:BoosterEvent.UseElectricBooster(true)");
      Must("seconds .5");
    }
    EXPECT_EQ(Owned().find("boosters 1 1 1") != std::string::npos, killed >= spent);
    for (const char* start : {"kill", "kill", "restart"}) {
      Must(start);
      EXPECT_EQ(Owned(), before) << "killed after " << killed << " s";
    }
    host.reset();
    if (HasFailure()) return;
  }
}

TEST_P(KillTest, WhatIsBought) {
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})");
  for (auto [buy, gain] : {std::pair{"BuyCollector", "70 gems"}, {"BuyMask", "2 masks"}}) {
    auto once = [&] { Must(std::string("call Witness.") + buy); };
    KillEveryHalfSecond(
        1, once, [] {}, gain);
  }
}

TEST_P(KillTest, AFilmForGems) {
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})");
  answers = {"btnFilmInGame", "btnWatch"};
  KillEveryHalfSecond(
      14, [] {}, [] {}, "108 gems");
}

// The week's last two gifts, both with cards. Then the chain rests.
TEST_P(KillTest, TheShamansTreasure) {
  clock = DateTime::Of(2026, 11, 6, 12).ToMoment();
  Prepare(R"({"rows": [[4,4,4,4,0,0,0,0]]})", "call Witness.TakeMostOfTheTreasure");
  answers = {"gift/claim/before", "btnContinue"};
  auto open = [&] { Must("call Witness.OpenTreasure"); };
  KillEveryHalfSecond(13, open, open, "117 gems");
}

// Its brick goes, the offer waits for the player, and in the end the piggy bank has it: once.
TEST_P(KillTest, APresentThatNobodyTakes) {
  Prepare(R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,0,9,0]], "bricks": {"9": {"type": "Present"}}})",
          "call Witness.WrapPresent");
  auto go = [&] {
    Must("set PresentOffer:PresentBlockPanel.CountDownFrom 2");
    if (Shows("9")) Must("drag 9 1");
  };
  KillEveryHalfSecond(9, go, go, "5 in the piggy bank");

  // A timed game can't offer it again.
  auto clearInTime = [&] {
    for (const char* next : {"tap btnPause", "tap btnExit", "tap btnConfirmButton",
                             "call ScriptGameObjectHome:Intro.BtnPlayTimeBased_Clicked"}) {
      Must(next);
      Must("seconds 3");
    }
    Must("call Witness.WrapPresent");
    Load();
    Must("seconds 1");
    go();
    Must("seconds 2.5");
  };
  KillEveryHalfSecond(
      9, clearInTime, [] {}, "5 in the piggy bank");
}

INSTANTIATE_TEST_SUITE_P(Part, KillTest, testing::Range(0, KillTest::parts));

}  // namespace
}  // namespace tumbro
