// What asks the player for something now and then: a rating, friends, a newer version.
#include "engine/GameNews.h"
#include "hud/GameScreen.h"
#include "persistence/IOManager.h"
#include "persistence/servers/VersionPanelManager.h"
#include "persistence/time/TimeManager.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Scenes.h"
#include "shell/rating/DialogRate.h"
#include "shell/rating/RateDialogManager.h"
#include "shell/rating/RateDialogs.h"
#include "shell/sharing/ShareWithFriends.h"
#include "shell/update/HotfixPanel.h"
#include "shell/update/VersionPanel.h"
#include "toolkit/dialogs/ActivityGuide.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

using States = RateDialogManager::States;

struct RemindersTest : GameScreen {
  // Lets the opening of the board end before a test expects a dialog.
  RemindersTest() { Pass(4); }

  template <class C>
  C* Shown() {
    return The<World>().FindComponent<C>();
  }
  void Tap(const std::string& name) {
    driver.Do("tap " + name);
    Pass(1);
  }
  void GoHome() {
    // With no game left to continue and the gift already given, neither can come before the
    // reminder.
    The<IOManager>().ResetGameInProgress();
    player.welcomeGiftGiven = true;
    The<Scenes>().Load("Home");
    Pass(1);
  }
  // Raises the event of a settled board by hand and tells whether the first rating dialog is open
  // afterwards. The level stays as set for whatever follows.
  bool AsksAfter(int combo, int level = 9) {
    game.board.currentLevel = level;
    The<GameNews>().boardSettled.Raise(combo);
    Pass(6);  // the board comes to rest, and the words for a new level go
    return Shown<RateAppFirstDialog>();
  }
};

TEST_F(RemindersTest, ARatingIsAskedForTwiceAtMost) {
  // Both limits are tried from just below: level 8 with a combo of 5, then level 9 with a combo of
  // 4. Level 9 with 5 asks.
  EXPECT_FALSE(AsksAfter(5, 8));
  EXPECT_FALSE(AsksAfter(4));
  game.board.levelOver = LevelOver::ByOverflow;  // lost
  The<RateDialogManager>().AfterMovement(5);
  EXPECT_FALSE(Shown<RateAppFirstDialog>()) << "while the monster eats";
  game.board.levelOver.reset();
  ASSERT_TRUE(AsksAfter(5));
  driver.Do("key back");
  Pass(1);
  EXPECT_FALSE(Shown<RateAppFirstDialog>());
  EXPECT_FALSE(AsksAfter(5)) << "that was an answer";
  // Undoes the answer by hand, to go the other way through the dialogs.
  player.rateDialogState = int32_t(States::ReadyToFirstShow);
  ASSERT_TRUE(AsksAfter(5));
  // Three hearts lead to the rating, two to the support further down. No time passes between the
  // taps, so both reach the first dialog.
  driver.Do("tap heart3");
  driver.Do("tap heart0");  // the first choice counts
  Pass(1);
  EXPECT_EQ(The<World>().FindComponents<RateAppSecondDialog>().size(), 1u);
  EXPECT_TRUE(Shown<RateAppSecondDialog>()->rate->ActiveInTree());
  Tap("btnLater");
  EXPECT_EQ(States(The<IOManager>().GetUserPref()->rateDialogState), States::postponeShow);
  EXPECT_FALSE(AsksAfter(9));
  // A postponed question returns at this rank, and then even level 1 is enough.
  player.shamanRank = 11;
  ASSERT_TRUE(AsksAfter(5, 1));
  Tap("heart2");
  EXPECT_TRUE(Shown<RateAppSecondDialog>()->support->ActiveInTree());
  Tap("btnSupport");
  EXPECT_EQ(States(player.rateDialogState), States::Complete);
  EXPECT_FALSE(AsksAfter(9));
}

// Keeps the answer to RequestReview until the test calls give, so the player can be faster than
// the store.
struct SlowReviews final : ReviewService {
  std::function<void(std::optional<std::string>)> give;
  std::string launched;
  void RequestReview(std::function<void(std::optional<std::string>)> answer) override { give = std::move(answer); }
  void LaunchReview(const std::string& token, std::function<void(bool)> answer) override {
    launched = token;
    answer(true);
  }
};

TEST_F(RemindersTest, WhoAnswersBeforeTheStoreDoesStillGetsItsSheet) {
  // Replace returns the service just put in, so the cast back to its own type holds.
  auto& store = static_cast<SlowReviews&>(Services::Current().Replace<ReviewService>(std::make_unique<SlowReviews>()));
  ASSERT_TRUE(AsksAfter(5));
  Tap("heart4");
  Tap("btnRate");
  // Without a token there is nothing to launch yet; the wish has to be remembered until the token
  // comes.
  EXPECT_EQ(store.launched, "");
  store.give("token");
  EXPECT_EQ(store.launched, "token");
  EXPECT_FALSE(Shown<DialogInfo>());
}

TEST_F(RemindersTest, ANewerVersionIsShownOnceAndANeededOneStays) {
  VersionPanelManager& versions = The<VersionPanelManager>();
  game.tutorialMode = true;
  // The first argument tells whether the version is needed. This one is not, so the player may
  // close it.
  versions.Init(false, "https://store.example/tumbro", Moment(std::chrono::sys_days(std::chrono::year(2026) / 3 / 7)),
                true);
  EXPECT_FALSE(Shown<VersionPanel>());  // not during the tutorial
  game.tutorialMode = false;
  // The finger goes down before Home loads and stays down, so the panel has to wait for the
  // release.
  driver.Do("press 540 1000");
  GoHome();
  EXPECT_FALSE(Shown<VersionPanel>()) << "under a finger";
  driver.Do("release");
  Pass(1);
  ASSERT_TRUE(Shown<VersionPanel>());
  GoHome();  // another scene took its place before the player could answer
  ASSERT_TRUE(Shown<VersionPanel>());
  // The date is stored with the month first: 7 March begins with 03.
  EXPECT_EQ(The<Preferences>().GetText("LastForceUpgradeTime").substr(0, 2), "03");
  Tap("btnClose");
  EXPECT_FALSE(Shown<VersionPanel>());

  // The address lacks its https, so even a needed version can be closed; otherwise the player
  // would be stuck.
  versions.Init(true, "www.store.example/tumbro", {}, true);  // no page: nobody can get it there
  Pass(1);
  Tap("btnClose");
  EXPECT_FALSE(Shown<VersionPanel>());

  versions.Init(true, "https://store.example/tumbro", {}, true);
  Pass(1);
  // With a proper page the needed version stays, and the back key does not get past it.
  driver.Do("key back");
  Pass(1);
  ASSERT_TRUE(Shown<VersionPanel>());
  EXPECT_FALSE(Shown<VersionPanel>()->btnQuit->ActiveInTree());
}

TEST_F(RemindersTest, WhoDeclinesADownloadGoesOnWithoutIt) {
  int declined = 0;
  // Cancel comes first and raises the count to 1, update must leave it there, so one check serves
  // both rounds.
  for (std::string answer : {"btnCancel", "btnUpdate"}) {
    auto* panel = UILoader::Instance().PushDialog<HotfixPanel>("UIPrefabs/pnlHotfixConfirmation");
    panel->Init("3 MB", [&] { ++declined; });
    EXPECT_NE(panel->txt_HotFixMessage->ShownText().find("3 MB"), std::string::npos);
    Pass(1);
    Tap(answer);
    EXPECT_FALSE(Shown<HotfixPanel>());
    EXPECT_EQ(declined, 1);
  }
}

TEST_F(RemindersTest, AfterTheOldRequestTheLoaderLeadsOn) {
  GoHome();
  auto answer = [&](const std::string& button) {
    UILoader::Instance().PushDialog("UIPrefabs/pnlRateAppOverlay");
    Pass(1);
    Tap(button);
    if (Shown<DialogInfo>()) Tap("btnOkay");  // there is no store here
    Pass(1);
    EXPECT_EQ(The<Scenes>().Active(), "Home");
    EXPECT_FALSE(Shown<DialogRate>());
    // Returns what the button left behind and allows asking again, so that each answer starts
    // alike.
    return std::exchange(player.rateAskingAllowed, true);
  };
  EXPECT_TRUE(answer("btnLater"));
  EXPECT_FALSE(answer("btnNever"));
  EXPECT_FALSE(answer("btnRate"));
}

TEST_F(RemindersTest, TheGuideToThePicturesWaitsUntilNoGameRuns) {
  player.shamanRank = 5;
  // The wish is accepted during a game but merely noted. Settings does not fulfil it either; Home
  // does.
  ASSERT_TRUE(The<ActivityGuide>().ShowWhenFree());
  Pass(1);
  EXPECT_FALSE(The<World>().Find("pnlActivityGuide"));
  The<Scenes>().Load("Settings");
  Pass(1);
  EXPECT_FALSE(The<World>().Find("pnlActivityGuide"));
  GoHome();
  ASSERT_TRUE(The<World>().Find("pnlActivityGuide"));
  EXPECT_EQ(The<World>().Find("message")->Get<Label>()->key, "txt_ActivityGuide");
  The<World>().Find("pnlActivityGuide")->Get<Dialog>()->HideAndCleanUp();
  // Set before the dialog is pushed, since one finished picture is enough to change its words.
  The<GameData>().GetPuzzleSaveDataByID(0).isCompleted = true;
  UILoader::Instance().PushDialog("UIPrefabs/pnlActivityGuide");
  EXPECT_EQ(The<World>().Find("message")->Get<Label>()->key, "txt_ActivityGuideAgain") << "he knows them";
}

TEST_F(RemindersTest, FriendsAreInvitedWhenItIsTime) {
  // Sets rank, shares and days since the last invitation, loads Home and tells whether the panel
  // came. An open one is closed again, or it would hold its slot against the next call.
  auto due = [&](int rank, int shares, int days) {
    player.shamanRank = rank;
    player.shareWithFriendsPopupShareNowButtonClickCount = shares;
    DateTime now = The<TimeManager_>().GetCurrentTime();
    // One second more than the days, so that the full time has surely passed.
    player.shareWithFriendsPopupLastOpenDate = now - std::chrono::days(days) - std::chrono::seconds(1);
    GoHome();
    Node& manager = The<World>().Kept().Add("manager");
    manager.Add<ShareWithFriendsManager>();
    Pass(2);
    bool open = Shown<ShareWithFriendsPanelManager>();
    if (open) Tap("btnLater");
    return open;
  };
  The<TimeManager_>().serverTime = DateTime::Of(2026, 3, 7);
  Pass(30);  // until it is noticed
  ASSERT_TRUE(The<TimeManager_>().HasStartTime());
  EXPECT_FALSE(due(5, 0, 99));
  // Two shares wait 14 days. After the third, 14 are too few and 21 enough; below rank 6 even 99
  // do not help.
  EXPECT_TRUE(due(6, 2, 14));
  EXPECT_TRUE(RewardCoordinator::AskForShowPanel(RewardCoordinator::State::DailyReward));  // the slot is free again
  // Gives the slot back that the line above took, or the next invitation could not open.
  RewardCoordinator::OnClosePanel(RewardCoordinator::State::DailyReward);
  EXPECT_FALSE(due(6, 3, 14));
  EXPECT_TRUE(due(6, 3, 21));
}

}  // namespace
}  // namespace tumbro
