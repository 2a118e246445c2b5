/*
 * Plays the home screen with simulated touches, keys and calls, then looks at the scene, the
 * player record and what was stored. The fixture starts a game in a scratch folder. A test
 * commonly sets the record first and then calls ComeHome, which loads the scene anew so that it is
 * built from these values; after each action a second or more passes for moves and dialogs to end.
 * The flick test at the end needs no game and feeds FlickSpeed directly.
 */
#include <gtest/gtest.h>

#include "Game.h"
#include "engine/outside/LateResults.h"
#include "engine/outside/RunningSeason.h"
#include "engine/state/EndedGame.h"
#include "hud/results/DialogChestBox.h"
#include "hud/results/RankChest.h"
#include "hud/results/XPRankCircle.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/UserPref.h"
#include "platform/application/Driver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/home/FlickSpeed.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/HomePlaces.h"
#include "shell/home/ThemeSwitcher.h"
#include "shell/masks/MaskSelect.h"
#include "shell/masks/MaskShop.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/ChosenLanguage.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

// The real home screen, with a finger.
class HomeTest : public testing::Test {
 protected:
  // Stands before the driver, whose setup needs its path. Members are destroyed in reverse, so the
  // folder outlives the game.
  ScratchFolder folder;
  Driver driver{SetupOf(folder)};
  // Refers into the running game's own record: the game sees what a test writes here, but writing
  // alone stores nothing.
  UserPref& player = The<PlayerRecords>().userPref;

  static Driver::Setup SetupOf(const ScratchFolder& folder) {
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = "Home";
    // The record is fetched here again because SetupOf is static and runs before the member of the
    // same name is bound.
    setup.options.prepare = [] {
      PrepareGame();
      UserPref& player = The<PlayerRecords>().userPref;
      player.tutorialPlayed = true;
      player.shareWithFriendsPopupLastOpenDate = DateTime::Now();  // no panel comes between
    };
    return setup;
  }

  // Loads Home even when it is already shown, since a test wants it rebuilt from the changed
  // record.
  void ComeHome() {
    driver.Do("call Scenes.Load(Home)");
    driver.Do("seconds 1");
  }
  ThemeSwitcher& Themes() { return *SingletonManager::Get<ThemeSwitcher>(); }
  // From the middle of Play or of the lock: a swipe is no tap.
  void Swipe(int way, int frames = 4) {
    // way is in pixels, negative to the left: Swipe(-200) presses at 540 and moves to 490, 440,
    // 390 and 340.
    int x = 540;
    driver.Do("press " + std::to_string(x) + " 470");
    for (int i = 1; i <= frames; ++i) driver.Do("move " + std::to_string(x + way * i / frames) + " 470");
    driver.Do("release");
    driver.Do("seconds 1");
  }
  // Asks the IOManager and not player, to tell a stored value from one that was merely set.
  UserPref Saved() { return *The<IOManager>().GetUserPref(); }
};

TEST_F(HomeTest, ThemesFollowTheFinger) {
  // Rank 15 is enough for winter; AClosedThemeIsOnlyLookedAt shows that 14 is not.
  player.shamanRank = 15;
  ComeHome();
  Swipe(-200);
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Winter);
  EXPECT_EQ(Saved().currentActiveTheme, "winter");
  Swipe(-200);  // there is nothing behind it
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Winter);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  // A new scene must begin with the stored theme, not with the classic one.
  ComeHome();
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Winter);
  Swipe(200);
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Classic);
  EXPECT_EQ(Saved().currentActiveTheme, "");
}

TEST_F(HomeTest, WhoeverBringsTheFingerBackStays) {
  driver.Do("seconds 1");
  driver.Do("press 540 470");
  // Goes 200 pixels out and all the way back. The second of rest before the release leaves no
  // speed that could count as a flick.
  for (int x : {440, 340, 440, 540}) driver.Do("move " + std::to_string(x) + " 470");
  driver.Do("seconds 1");
  driver.Do("release");
  driver.Do("seconds 1");
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Classic);
}

TEST_F(HomeTest, AClosedThemeIsOnlyLookedAt) {
  player.winterVersionUnlocked_BackwardCompatibility = 1;
  player.shamanRank = 14;
  ComeHome();
  // True means that the move has begun. A second request is refused until it ends.
  EXPECT_TRUE(Themes().GoToTheme(HomeTheme::Winter));
  EXPECT_FALSE(Themes().GoToTheme(HomeTheme::Activity));  // it is still on its way
  driver.Do("seconds 1");
  EXPECT_EQ(player.currentActiveTheme, "");
  // The button of a closed theme must not start a game.
  driver.Do("tap btnWaiting");
  driver.Do("seconds 1");
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  driver.Do("tap touch");  // behind the shaman, the menu knows which page is seen
  driver.Do("seconds 1");
  EXPECT_FALSE(The<World>().Find("HomeMenu")->Child("safe/menu/tabs/skins")->Active());
  driver.Do("key back");
  driver.Do("seconds 1");
  Rig& shaman = *The<World>().FindComponent<ShamanWinterOnIntro>()->node->Get<Rig>();
  EXPECT_EQ(shaman.PartNamed("winter-eye-left").shown, Rig::Shown::Always);
  // From a closed theme, back leads to the classic one. No time passes before the check, so the
  // current theme changes without waiting for the move to end.
  driver.Do("key back");
  EXPECT_EQ(Themes().CurrentTheme(), HomeTheme::Classic);
}

TEST_F(HomeTest, WhoeverHearsOfAThemeFindsItStored) {
  player.shamanRank = 15;
  ComeHome();
  std::vector<std::string> heard;  // the tune goes by it
  // The listener reads the record while the event is being raised. Were the theme stored
  // afterwards, it would find the one before.
  Themes().OnThemeSwitched.Add(Themes(), [&](HomeTheme, HomeTheme) { heard.push_back(player.currentActiveTheme); });
  Swipe(-200);
  Swipe(200);
  EXPECT_EQ(heard, (std::vector<std::string>{"winter", ""}));
}

TEST_F(HomeTest, TheOwnSkinComesBackAfterWinter) {
  player.shamanRank = 15;
  // Winter puts on skin 0 and leaves the choice in the second field, from which the classic theme
  // takes it back.
  player.selectedSkinIndex = player.selectedSkinIndex_PreviousSelection = 1;
  ComeHome();
  Swipe(-200);
  EXPECT_EQ(player.selectedSkinIndex, 0);
  Swipe(200);
  EXPECT_EQ(player.selectedSkinIndex, 1);
  // Now the two fields disagree although no winter theme is active; loading Home has to mend that.
  player.selectedSkinIndex = 0;  // as after a tutorial that was asked for in winter
  ComeHome();
  EXPECT_EQ(player.selectedSkinIndex, 1);
}

TEST_F(HomeTest, TheRankIsThereWhenThePicturesAreLeft) {
  player.shamanRank = 11;
  // Some experience is needed, or the ring would have nothing to fill when it is checked below.
  player.currentXP = 5;
  player.currentActiveTheme = "activity";
  ComeHome();
  Themes().GoToTheme(HomeTheme::Classic);
  driver.Do("seconds 1");
  auto* circle = SingletonManager::Get<XPRankCircle>();
  ASSERT_TRUE(circle);
  EXPECT_EQ(circle->txtCurrentRank->text, "11");
  EXPECT_GT(circle->rankCircleMask->fill, 0);
}

// Its last game earned more than one rank needs, and brought one.
TEST_F(HomeTest, AFullRingTellsWhenItPays) {
  player.shamanRank = 11;
  // At this rank 30 experience fill the ring: 29 says nothing of the next game, 30 does.
  for (auto [experience, waits] : {std::pair{29, false}, {30, true}}) {
    player.currentXP = experience;
    SingletonManager::Get<XPRankCircle>()->ShowRankInformation();
    // The newest panel is the loader's last child; the one from the first round may still be
    // there.
    Node& info = *UILoader::Instance().node->Children().back();
    EXPECT_EQ(info.Child("panel/txtInfo")->Get<Label>()->ShownText().find("next game") != std::string::npos, waits);
  }
}

TEST_F(HomeTest, ADialogEndsADrag) {
  driver.Do("seconds 1");
  driver.Do("press 540 470");
  driver.Do("move 400 470");
  // Now 240 pixels from the start, more than the 200 that change the theme elsewhere, so it is the
  // dialog that keeps it.
  driver.Do("move 300 470");
  UILoader::Instance().PushDialog("UIPrefabs/pnlRankInfo");
  driver.Do("seconds 1");
  driver.Do("release");
  EXPECT_EQ(Themes().Themes[size_t(HomeTheme::Classic)]->place.position.x, 0);
  // A drag that was still held would make the switcher refuse this move.
  EXPECT_TRUE(Themes().GoToNextTheme());
}

TEST_F(HomeTest, TheWelcomeGiftIsGivenOnce) {
  player.count_TotalGameStart = 1;
  ComeHome();
  driver.Do("tap btnContinueGameMessage");
  // The gems are stored with the tap itself, before the panel is closed.
  EXPECT_EQ(Saved().gems, 60);
  EXPECT_TRUE(Saved().welcomeGiftGiven);
  driver.Do("key back");
  driver.Do("seconds 3");
  ComeHome();
  EXPECT_FALSE(The<World>().Find("WelcomeGift"));
  EXPECT_EQ(player.gems, 60);
}

TEST_F(HomeTest, ARankWonInAGameThatWasKilledOpensItsChestHere) {
  // Pays for a game with no board on the screen. The rank rises at once, but its chest has to wait
  // for Home.
  The<LateResults>().Pay({.mode = GameModeEnum::TimeBased, .level = 4, .score = 100});
  EXPECT_EQ(player.shamanRank, 2);
  ComeHome();
  driver.Do("seconds 2");
  EXPECT_TRUE(The<World>().FindComponent<DialogChestBox>());
  // Within one run the chest is offered once, even if it was left unopened.
  ComeHome();
  driver.Do("seconds 2");
  EXPECT_FALSE(The<World>().FindComponent<DialogChestBox>());

  auto startAgain = [&] {
    // A fresh RankChest plays a restart: what the old one held in memory is gone, and what was
    // stored remains.
    Services::Current().Replace(std::make_unique<RankChest>()).Init();
    ComeHome();
    driver.Do("seconds 2");
  };
  startAgain();
  auto* chest = The<World>().FindComponent<DialogChestBox>();
  ASSERT_TRUE(chest) << "nobody has opened it";
  // Closing it this way counts as opened, so the next restart brings no chest.
  chest->HideAndCleanUp();
  startAgain();
  EXPECT_FALSE(The<World>().FindComponent<DialogChestBox>());
}

TEST_F(HomeTest, TheMenuOpensAtWhatIsNew) {
  ComeHome();
  // The first visit opens at the skins. Having seen them, the player is led to the masks the next
  // time.
  for (const char* page : {"skins", "masks"}) {  // once seen, nothing is new
    driver.Do("tap btnMenu");
    driver.Do("seconds 1");
    EXPECT_TRUE(The<World>().Find("panel")->Child(page)->Active()) << page;
    driver.Do("key back");
    driver.Do("seconds 1");
  }
}

TEST_F(HomeTest, AMaskIsPaidOnce) {
  player.gems = 150;
  // Marks the skins as seen, so that the menu opens at the masks.
  player.changeSkinButtonClicked = true;
  ComeHome();
  driver.Do("tap btnMenu");
  driver.Do("seconds 1");
  driver.Do("call mask1:MaskSelectItem.Clicked");
  driver.Do("call mask1:MaskSelectItem.Clicked");  // a second finger
  driver.Do("seconds 1");
  EXPECT_EQ(The<World>().FindComponents<MaskSelectConfirmPopup>().size(), 1u);
  driver.Do("tap btnBuy");
  // The mask cost 100 of the 150 gems.
  EXPECT_EQ(Saved().gems, 50);
  EXPECT_EQ(Saved().shamanMaskIndex, 1);
  // Buying an owned mask succeeds and takes nothing. The next one is refused, and the 50 gems
  // stay.
  EXPECT_TRUE(The<MaskShop>().BuyMask(1));
  EXPECT_FALSE(The<MaskShop>().BuyMask(2));
  EXPECT_EQ(player.gems, 50);
  EXPECT_EQ(player.shamanMaskIndexesUnlocked, (std::vector<int32_t>{0, 1}));
  // Wearing a mask that is not unlocked changes nothing.
  The<MaskShop>().Wear(2);
  EXPECT_EQ(player.shamanMaskIndex, 1);
}

TEST_F(HomeTest, TheWornMaskStandsInTheMiddleOfTheMenu) {
  player.shamanMaskIndexesUnlocked = {0, 3, 4};
  player.shamanMaskIndex = 3;
  player.changeSkinButtonClicked = true;
  ComeHome();
  driver.Do("tap btnMenu");
  driver.Do("seconds 1");
  World& world = The<World>();
  // Measures anew at each call, because the row of masks slides when another is chosen.
  auto x = [&](const char* mask) { return world.Find(mask)->WorldPosition().x; };
  float middle = world.Find("HomeMenu")->WorldPosition().x;
  EXPECT_NEAR(x("mask3"), middle, 1);
  driver.Do("tap mask4");
  driver.Do("seconds 1");
  EXPECT_EQ(player.shamanMaskIndex, 4);
  EXPECT_NEAR(x("mask4"), middle, 1);
  driver.Do("tap shop");
  driver.Do("seconds 1");
  EXPECT_TRUE(world.Find("FullScreenshop"));
}

TEST_F(HomeTest, WhoReadsChineseSeesTheNameInChinese) {
  // Loads Home before each look, so the picture is the one chosen for the present language.
  auto name = [&] {
    ComeHome();
    return The<World>().Find("logo")->Get<Image>()->sprite;
  };
  EXPECT_EQ(name(), "scene/logo");
  ChooseLanguage("ChineseSimplified");
  EXPECT_EQ(name(), "scene/logo-chinese");
  ChooseLanguage("ChineseTraditional");
  EXPECT_EQ(name(), "scene/logo-chinese-traditional");
  ChooseLanguage("English");
  EXPECT_EQ(name(), "scene/logo");
}

struct OneSeason : RunningSeason {
  // Three states: empty means that no season is known, false that it still runs, true that it is
  // over.
  std::optional<bool> finished;
  bool IsThereAny() override { return finished.has_value(); }
  int32_t GetPriceOfMaskAndItsSeasonId(int32_t mask, int32_t& price) override {
    price = 150;
    return mask == 10 ? 3 : -1;
  }
  std::optional<bool> IsSeasonFinished(int32_t season) override { return season == 3 ? finished : std::nullopt; }
};

TEST_F(HomeTest, ASeasonsMaskIsSoldOnceItIsOver) {
  auto running = std::make_unique<OneSeason>();
  // Taken before the pointer is moved away. The object itself stays where it is, so the test can
  // change the season later.
  OneSeason& season = *running;
  Services::Current().Replace<RunningSeason>(std::move(running));
  const MaskShop& shop = The<MaskShop>();
  EXPECT_EQ(shop.Masks().size(), 11u);
  EXPECT_FALSE(shop.PriceOf(10));
  season.finished = false;
  EXPECT_FALSE(shop.PriceOf(10));
  // The mask belongs to season 3: with pass 3 it is of the player's own season, with pass 4 of
  // another.
  for (int32_t now : {3, 4}) {
    player.battlePassId = now;
    EXPECT_EQ(shop.IsOfAnotherSeason(10), now == 4);
  }
  season.finished = true;
  EXPECT_EQ(shop.PriceOf(10), 150);
  EXPECT_FALSE(shop.PriceOf(11));
}

TEST_F(HomeTest, OtherFoldersAddTheirButtons) {
  Templates& templates = The<Templates>();
  for (std::string name : {"first", "second"})
    templates.Put("test/" + name, "<Node name='" + name + "' size='10 10'/>");
  // Added in the wrong order on purpose: the smaller number must come first, at the greater y.
  The<HomePlaces>().Add(HomePlace::Right, 20, "test/second");
  The<HomePlaces>().Add(HomePlace::Right, 10, "test/first");
  ComeHome();
  World& world = The<World>();
  EXPECT_GT(world.Find("first")->WorldPosition().y, world.Find("second")->WorldPosition().y);
}

TEST_F(HomeTest, TwoMoreButtonsAtEachSideCanBePressed) {
  Templates& templates = The<Templates>();
  for (HomePlace place : {HomePlace::Left, HomePlace::Right}) {
    for (int i = 1; i <= 2; ++i) {
      // Gives names such as Left1 and Right2, which the taps below use again.
      std::string name = Names(&place)[size_t(place)] + std::to_string(i);
      templates.Put("test/" + name, "<Node name='" + name + "' size='170 170'><Button/></Node>");
      The<HomePlaces>().Add(place, 50 + i, "test/" + name);
    }
  }
  // Three shapes of screen: 9:16, the taller 9:20 and the wide 3:4.
  for (Vec2 screen : {Vec2{1080, 1920}, Vec2{1080, 2400}, Vec2{1536, 2048}}) {
    The<Screen>().Resize(int(screen.x), int(screen.y));
    ComeHome();
    for (std::string side : {"Left", "Right"}) {
      for (int i = 1; i <= 2; ++i) {
        // Relies on the driver throwing when it cannot tap the node.
        EXPECT_NO_THROW(driver.Do("tap " + side + std::to_string(i))) << side << i << " at " << screen.y;
      }
    }
  }
}

TEST(FlickSpeedTest, TheLastFramesDecide) {
  struct Case {
    std::vector<float> places;
    int verdict;
  };
  // The verdict is 1 for a flick to greater x, -1 for the other way and 0 for none. Turning back
  // from 20 to 15 gives 0, and so does a leap to 500 followed by rest, because the leap is too old
  // by then.
  for (const Case& each : {Case{{}, 0}, Case{{10, 10, 10}, 0}, Case{{10, 11, 14}, 1}, Case{{14, 11, 10}, -1},
                           Case{{10, 20, 15}, 0}, Case{{0, 500, 500, 500, 500, 500, 500}, 0}}) {
    for (int shownTimes : {1, 2}) {  // in a sixtieth of a second
      FlickSpeed flick;
      for (size_t i = 0; i + 1 < each.places.size(); ++i) {
        // Each place counts for one sixtieth in all, recorded once whole or twice as halves, so
        // the frame rate must not change the verdict.
        for (int k = 0; k < shownTimes; ++k) flick.Record(each.places[i], 1 / float(shownTimes));
      }
      // The last place is not recorded but handed over as the point of release.
      EXPECT_EQ(flick.Verdict(each.places.empty() ? 0 : each.places.back(), 1080), each.verdict);
    }
  }
}

}  // namespace
}  // namespace tumbro
