/*
 * Plays what follows an ended game, from the results canvas to the replay button. End() books the
 * result and opens the canvas; then comes the rank dialog, the chest if a new rank was reached,
 * the shamo counter and at last the shamo's flight, after which the buttons below answer. Time
 * passes only when the driver runs frames, so tests wait with Next() or let seconds go by. What
 * the tests set and read lies in the game's services, which the fixture sets up anew for each
 * test.
 */
#include <gtest/gtest.h>

#include "engine/state/GameData.h"
#include "hud/results/DialogChestBox.h"
#include "hud/results/DialogDoubleShamoProposal.h"
#include "hud/results/DialogXPRank.h"
#include "hud/results/Nightfall.h"
#include "hud/results/PanelGameOver.h"
#include "hud/results/PanelShamoCounter.h"
#include "hud/results/ShamoFlight.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "platform/application/Driver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/network/Connection.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "progression/Prepare.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"
#include "village/records/TribedataSaver.h"
#include "village/shamo/ShamoStore.h"

namespace tumbro {
namespace {

struct OnlineOrNot : Connection {
  bool online = true;
  bool Online() const override { return online; }
};

class AfterAGame : public testing::Test {
 protected:
  // Order matters: Setup() reads folder.path while the driver is being made, and player and
  // network are fetched from the services only once the driver stands.
  ScratchFolder folder;
  Driver driver{Setup()};
  UserPref& player = Player();
  OnlineOrNot& network =
      static_cast<OnlineOrNot&>(Services::Current().Replace<Connection>(std::make_unique<OnlineOrNot>()));

  Driver::Setup Setup() const {
    Driver::Setup setup;
    setup.options.data = folder.path;
    setup.options.scene = "After";
    setup.options.prepare = [] {
      Templates& templates = The<Templates>();
      PrepareProgression();
      The<IOManager>().LoadPlayerRecords();
      templates.Put("scenes/After", "<Node name='After'><Node name='camera'><Camera halfHeight='8.8'/></Node></Node>");
      // Only has to exist: its becoming the active scene tells that the player has left the
      // results.
      templates.Put("scenes/LevelLoader", "<Node name='LevelLoader'><Node name='camera'><Camera/></Node></Node>");
    };
    return setup;
  }

  void SetUp() override { driver.Do("frames 2"); }

  // The game's shamo go into the store before init() runs. XP and quest stars are booked by the
  // time this returns, so they can be checked before a frame has passed.
  void End(int32_t level, int32_t shamo) {
    GameData& game = The<GameData>();
    game.board.gameMode = GameModeEnum::Normal;
    game.board.currentLevel = level;
    game.gameOverActive = true;
    game.now = {};
    The<ShamoManager>().AddShamo(shamo, shamo_type::red, false, {}, true);
    Node* results = UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
    results->GetBelow<PanelGameOver>()->init(300, 200, "<size=46>Great!</size>\nSo close");
  }
  // Waits for it.
  template <class C>
  C* Next() {
    // Looks before it runs a frame, so the caller gets the panel as soon as it is found and can
    // still set it up; after 900 frames without it the result is null.
    for (int i = 0; i < 900; ++i) {
      if (C* shown = The<World>().FindComponent<C>()) return shown;
      driver.Do("frames 1");
    }
    return nullptr;
  }
  static int32_t Red() { return The<ShamoManager>().GetShamoAmount(shamo_type::red); }
};

TEST_F(AfterAGame, TheSameRankLeadsToTheShamoCounter) {
  // Counts as 25 percent: 120 shamo become 150.
  The<PlayerRecords>().tribe.floatData[0] = 25;
  player.shamanRank = 9;
  // Without a connection the counter sends the shamo off by itself; no claim is needed.
  network.online = false;
  End(3, 120);
  EXPECT_EQ(player.currentXP, 3);
  ASSERT_TRUE(Next<DialogXPRank>());
  ASSERT_TRUE(Next<PanelShamoCounter>());
  EXPECT_EQ(Red(), 150) << "paid before anything moves";
  // Tapped by place and not by name, because the counter lies above the button and has to take
  // both taps.
  Vec2 replay = BoxOnScreen(FindShown("btnReplay")).Centre();
  for (const char* pause : {"seconds 1", "seconds 0.2"}) {
    driver.Do(pause);
    driver.Do("tap " + std::to_string(replay.x) + ' ' + std::to_string(replay.y));
  }
  EXPECT_EQ(The<Scenes>().Active(), "After") << "who hurries the shamo away sees the results";
  ASSERT_TRUE(Next<ShamoIconMover>());
  driver.Do("seconds 2");
  EXPECT_FALSE(The<World>().FindComponent<PanelShamoCounter>());
  driver.Do("tap btnReplay");
  driver.Do("frames 3");
  EXPECT_EQ(The<Scenes>().Active(), "LevelLoader");
  EXPECT_FALSE(The<GameData>().gameOverActive);
}

TEST_F(AfterAGame, QuestsThatTheVillagesBonusCompletesBringTheirStar) {
  The<PlayerRecords>().tribe.floatData[0] = 25;
  driver.Do("seconds 2");  // until the season is known
  // 120 shamo alone miss the threshold of 150; only the bonus of 30 reaches it.
  driver.Do(R"(set Quests.data {"questPack": {"items": [{"type": "shamoGathering", "threShold_temp": 150}]}, )"
            R"("listening": true})");
  End(3, 120);
  EXPECT_EQ(player.currentStar, 1);
}

TEST_F(AfterAGame, TheVillagesBonusMayBeCountedInOneGo) {
  The<PlayerRecords>().tribe.floatData[0] = 25;
  player.shamanRank = 9;
  End(3, 120);
  auto* counter = Next<PanelShamoCounter>();
  ASSERT_TRUE(counter);
  counter->countsBonus = true;
  driver.Do("seconds 1.6");
  // stoi stops at a thousands separator, so the amounts here have to stay below 1,000.
  int32_t counting = std::stoi(counter->counter->ShownText());
  EXPECT_TRUE(counting > 120 && counting < 150) << counting;
  EXPECT_FALSE(counter->pnlMiniGame->Active());
  driver.Do("seconds 1");
  EXPECT_EQ(counter->counter->ShownText(), "150");
  EXPECT_TRUE(counter->pnlMiniGame->Active()) << "now a video may multiply it";
  EXPECT_EQ(Red(), 150);
}

TEST_F(AfterAGame, TheBackKeyLeadsHomeAlsoAfterADialog) {
  network.online = false;
  player.shamanRank = 9;
  End(3, 5);
  ASSERT_TRUE(Next<ShamoIconMover>());
  driver.Do("seconds 2");
  UILoader::Instance().PushDialog(UIPrefabs::panelInfo);
  driver.Do("seconds 1");
  // Closes only the dialog; the second press is the one that leaves.
  driver.Do("key back");
  driver.Do("seconds 1");
  EXPECT_EQ(The<Scenes>().Active(), "After");
  driver.Do("key back");
  driver.Do("frames 3");
  EXPECT_EQ(The<Scenes>().Active(), "LevelLoader");
}

TEST_F(AfterAGame, ANewRankOpensItsChestOnce) {
  player.shamanRank = 1;
  player.currentXP = 3;
  End(2, 5);
  auto* chest = Next<DialogChestBox>();
  ASSERT_TRUE(chest);
  driver.Do("seconds 0.5");
  driver.Do("tap 40 40");  // anywhere
  EXPECT_TRUE(chest->imgChestOpen->Active());
  // The chest is open already; a second opening must neither close it again nor keep Continue from
  // leading on.
  chest->OpenChestUp();
  driver.Do("seconds 2");
  driver.Do("tap btnContinue");
  ASSERT_TRUE(Next<PanelShamoCounter>());
  EXPECT_FALSE(The<World>().FindComponent<DialogChestBox>());
}

TEST_F(AfterAGame, AVideoPaysOnceAndTwoTapsSendOneShamo) {
  player.shamanRank = 9;
  End(1, 1200);
  auto* counter = Next<PanelShamoCounter>();
  driver.Do("seconds 1");
  int32_t factor = counter->sliderMiniGame->StopMiniGameAnimation();
  counter->ActWithAdResult(true);
  // The same result again must add nothing: at factor 3, 1200 become 3600 and stay so.
  counter->ActWithAdResult(true);
  EXPECT_EQ(Red(), 1200 * factor);
  driver.Do("frames 2");
  // A count begun again at 0 would show fewer than the five characters of 1,200.
  EXPECT_GE(counter->counter->ShownText().size(), std::string("1,200").size()) << "it counts on, not from the start";
  EXPECT_FALSE(counter->getShamosButton->node->Active()) << "there is nothing left to take";
  counter->OnClickClaimButton();
  driver.Do("seconds 1");
  EXPECT_FALSE(The<World>().FindComponent<ShamoIconMover>()) << "it is still counting";
  ASSERT_TRUE(Next<ShamoIconMover>());
  // A refusal that arrives after the claim must not start a second flight.
  counter->ActWithAdResult(false);
  EXPECT_EQ(The<World>().FindComponents<ShamoIconMover>().size(), 1u);
}

TEST_F(AfterAGame, AFilmIsProposedFirstToThoseWhoKnowTheVillage) {
  constexpr auto guide = size_t(FloatDataTypes::FTUEstepKey);
  The<FilmNetwork>().shareWithoutFilm = 0;
  The<AdsRequestHelper>().Init([] {});
  driver.Do("seconds 4");
  The<ShamoManager>().AddShamo(100, shamo_type::red, false, {}, true);
  // Step 3 goes first because nothing here closes a dialog: a proposal left over from step 4 would
  // be found in the check for 3.
  for (float step : {3.f, 4.f}) {
    The<PlayerRecords>().tribe.floatData[guide] = step;
    auto* counter = UILoader::Instance().PushDialog<PanelShamoCounter>(UIPrefabs::panelShamoCounter);
    counter->proposesFirst = true;
    counter->Init(nullptr);
    driver.Do("seconds 1");
    EXPECT_EQ(The<World>().FindComponent<DialogDoubleShamoProposal>() != nullptr, step == 4) << step;
    EXPECT_EQ(counter->pnlMiniGame->Active(), step < 4) << step;
  }
}

TEST_F(AfterAGame, ARewardThatComesLateIsPaidAllTheSame) {
  player.shamanRank = 9;
  End(1, 100);
  auto* counter = Next<PanelShamoCounter>();
  driver.Do("seconds 1");
  int32_t factor = counter->sliderMiniGame->StopMiniGameAnimation();
  // The claim comes before the reward, yet the amount is still multiplied.
  counter->OnClickClaimButton();
  counter->ActWithAdResult(true);
  EXPECT_EQ(Red(), 100 * factor);
}

TEST_F(AfterAGame, TapsThatHurryTheRankDialogDontPressWhatLiesBelow) {
  player.shamanRank = 9;
  End(1, 100);
  while (!The<World>().FindComponent<PanelShamoCounter>()) {
    driver.Do("tap 540 1736");
    driver.Do("frames 1");
  }
  for (int i = 0; i < 20; ++i) driver.Do("tap 540 1736");
  EXPECT_EQ(The<Scenes>().Active(), "After");
}

TEST_F(AfterAGame, OneRankCircleIsSeenAndNoLightBeforeAllIsShown) {
  struct Case {
    int32_t rank, shamo;
  };
  // The first game leads to a chest and brings no shamo, the second keeps its rank and leads to
  // the counter.
  for (const Case& game : {Case{1, 0}, {9, 30}}) {
    player.shamanRank = game.rank;
    player.currentXP = 0;
    End(4, game.shamo);
    // The darkest one counts, since several nights may be in the scene while one dialog follows
    // another.
    auto darkness = [] {
      float dark = 0;
      for (auto* night : The<World>().FindComponents<Nightfall>()) {
        dark = std::max(dark, night->node->Get<FadeGroup>()->alpha);
      }
      return dark;
    };
    auto& circle = *The<World>().FindComponent<XPRankCircle>()->node->Get<FadeGroup>();
    bool fallen = false;
    while (The<World>().FindComponent<DialogXPRank>()) {
      EXPECT_EQ(circle.alpha, 0);
      fallen |= darkness() == 1;
      // The fading in is exempt; once full darkness was reached, it may not drop below .45 until
      // the rank dialog is gone.
      if (fallen) {
        ASSERT_GE(darkness(), .45f) << "rank " << game.rank;
      }
      driver.Do("frames 1");
    }
    EXPECT_TRUE(fallen);
    EXPECT_EQ(darkness(), 1) << "the chest or the shamo stand in the same night";
    EXPECT_EQ(circle.alpha, 1);
    The<World>().ClearScene();
  }
}

TEST_F(AfterAGame, TapsHurryTheRankDialog) {
  auto seconds = [&](bool tapping) {
    player.shamanRank = 1;
    player.currentXP = 0;
    End(4, 5);
    double begin = driver.Elapsed();
    while (The<World>().FindComponent<DialogXPRank>()) {
      if (tapping) driver.Do("tap 540 500");
      driver.Do("frames 2");
    }
    The<World>().ClearScene();
    return driver.Elapsed() - begin;
  };
  double unhurried = seconds(false);
  // The dialog's steps add up to 5.46 seconds; with taps it must take less than half of what was
  // measured.
  EXPECT_NEAR(unhurried, .6 + 2 + .2 + 1.2 + .06 + .4 + 1, .3);
  EXPECT_LT(seconds(true), unhurried / 2);
}

TEST(MultiplierMeterTest, TheSliderStandsOnAFactor) {
  // The first pair names the element type, which the bare braces then take. The factor rises from
  // 2 to 5 in the middle and falls again; .116 and .117 lie on either side of a step, and outside
  // 0 to 1 the factor is 0.
  for (auto [value, factor] : {std::pair{0.f, 2},
                               {.116f, 2},
                               {.117f, 3},
                               {.42f, 4},
                               {.5f, 5},
                               {.725f, 4},
                               {.882f, 3},
                               {1.f, 2},
                               {-.1f, 0},
                               {1.1f, 0}}) {
    EXPECT_EQ(MultiplierMeter::convertSliderToMultiplierValue(value), factor) << value;
  }
}

}  // namespace
}  // namespace tumbro
