// The gifts' panels in the real scenes, with a clock that comes when it likes.
#include <gtest/gtest.h>

#include "Game.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/RewardKind.h"
#include "persistence/time/TimeManager.h"
#include "platform/application/Driver.h"
#include "platform/base/WallClock.h"
#include "platform/base/Zone.h"
#include "platform/files/ScratchFolder.h"
#include "platform/network/Connection.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "progression/cards/UIEarnedCards.h"
#include "progression/gifts/DailyRewardManager.h"
#include "progression/gifts/DailyRewardUI_Integrator.h"
#include "progression/gifts/OfflineRewardPanel.h"
#include "progression/gifts/RewardFlight.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/RewardCoordinator.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"

namespace tumbro {
namespace {

// WallClock as it is, with nothing overridden. Begin puts it in the place of the clock that the
// driver came with.
struct AnyClock : WallClock {};

// A connection that the test switches by hand. It begins offline, so a scene runs on without the
// server's date until a test sets online.
struct Network : Connection {
  bool online = false;
  bool Online() const override { return online; }
};

// A test calls Begin for a scene, sets the player's record, and then lets the date come with
// TimeArrives or sets network and server time itself. Begin has to come first, since it makes the
// driver and the network that the other helpers use.
class GiftScreens : public testing::Test {
 protected:
  ScratchFolder folder;
  std::unique_ptr<Driver> driver;
  // Owned by the services. It is null until Begin, and each Begin points it at the new one.
  Network* network = nullptr;
  // Noon in UTC, the same instant whatever zone a test sets.
  DateTime today = DateTime::Of(2026, 12, 25, 12, 0, 0, DateTime::Kind::Utc);

  // Starts the program on a scene, with its data in the test's folder. The tutorial is marked as
  // played after PrepareGame, before the test goes on. Clock and connection are exchanged in the
  // services that are current once the driver has been made. A second Begin in one test works on
  // the same folder.
  void Begin(const char* scene) {
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = scene;
    setup.options.prepare = [] {
      PrepareGame();
      Player().tutorialPlayed = true;
    };
    driver = std::make_unique<Driver>(setup);
    Services& services = Services::Current();
    services.Replace<WallClock>(std::make_unique<AnyClock>());
    network = static_cast<Network*>(&services.Replace<Connection>(std::make_unique<Network>()));
  }
  // Goes online, offers the server's time and waits in steps of a second until TimeManager_ has
  // taken it. The two seconds after that are for a panel which is now due to open.
  void TimeArrives() {
    network->online = true;
    The<TimeManager_>().serverTime = today;
    while (!The<TimeManager_>().HasStartTime()) Pass(1);
    Pass(2);
  }
  // The number goes into the command with six decimals: .1 becomes "seconds 0.100000".
  void Pass(double seconds) { driver->Do("seconds " + std::to_string(seconds)); }
  void Do(const char* command) { driver->Do(command); }
  // Null when the world has no such component, so the result serves both as a yes or no and as the
  // pointer. Being static and without parameters, it can also be handed on as a plain function, as
  // it is to homeIsCoveredUntil.
  template <class C>
  static C* Shown() {
    return The<World>().FindComponent<C>();
  }
  // Asks for a panel's slot as the season's end would, and gives it straight back when it is
  // granted, so that looking doesn't occupy it.
  static bool SlotIsFree() {
    constexpr auto state = RewardCoordinator::State::seasonEnd;
    bool free = RewardCoordinator::AskForShowPanel(state);
    if (free) RewardCoordinator::OnClosePanel(state);
    return free;
  }
  static bool ButtonWaits() { return Shown<ManualDailyReward>(); }
  // The two times are equal once the day's gift has been taken. As long as they differ, a gift is
  // still there for the player.
  static bool GiftWaits() {
    const UserPref& player = Player();
    return player.lastTimeGameOpenedandRewardsClaimed != player.lastTimeGameOpened;
  }
  static int32_t Red() { return The<ShamoManager>().GetShamoAmount(shamo_type::red); }
};

// The first gift is due after two ended games, but the date comes after 31 seconds of play, and by
// then the calendar must not open by itself. The button opens it by hand. After the gift is taken
// the button has to go and the slot has to be free.
TEST_F(GiftScreens, ADayThatIsKnownLateInAGameOnlyShowsTheButton) {
  Begin("LevelCommonScene");
  Player().count_TotalGameEnd = 2;
  Pass(31);
  TimeArrives();
  EXPECT_FALSE(Shown<DailyRewardUI_Integrator>());
  ASSERT_TRUE(ButtonWaits());
  Do("tap btnDailyReward");
  Pass(2);
  ASSERT_TRUE(Shown<DailyRewardUI_Integrator>());
  Do("tap btnTake");
  EXPECT_FALSE(GiftWaits());
  Pass(6);
  EXPECT_FALSE(ButtonWaits());
  EXPECT_TRUE(SlotIsFree());
}

TEST_F(GiftScreens, ACalendarDoesntInterruptAGame) {
  Begin("LevelCommonScene");
  Player().count_TotalGameEnd = 2;
  Pass(5);
  // The finger goes down before the date comes and is lifted after it, so the gift becomes due in
  // the middle of a touch.
  Do("press 540 960");
  TimeArrives();
  Do("release");
  Pass(1);
  EXPECT_FALSE(Shown<DailyRewardUI_Integrator>());
  EXPECT_TRUE(ButtonWaits());
  // With the game ended and the welcome gift out of the way, the same gift opens its calendar by
  // itself at home.
  The<IOManager>().ResetGameInProgress();
  Player().welcomeGiftGiven = true;
  The<Scenes>().Load("Home");
  Pass(3);
  EXPECT_TRUE(Shown<DailyRewardUI_Integrator>());
}

TEST_F(GiftScreens, APlayerHasOnlyArrivedWhenHeHasHisGifts) {
  Begin("LevelLoader");
  Player().count_TotalGameEnd = 2;
  Player().welcomeGiftGiven = true;
  // Last opened fifty hours ago, so a daily gift is due, and left five hours before the server's
  // date, so the time away is to be paid too. The two panels must come one after the other.
  Player().lastTimeGameOpened = DateTime::Now().AddSeconds(-3600 * 50);
  Player().exitApp_offlineReward = today.AddSeconds(-3600 * 5).ToLocal();
  network->online = true;
  The<TimeManager_>().serverTime = today;
  Pass(.8);
  EXPECT_EQ(The<Scenes>().Active(), "LevelLoader") << "home waits for the date";
  Pass(.3);
  // Tries the play button every tenth of a second, for four seconds at most, until the panel is
  // there. Each tap must throw, because a tap that got through would mean that home lay open
  // between two gifts.
  auto homeIsCoveredUntil = [&](auto shown) {
    for (double waited = 0; !shown() && waited < 4; waited += .1) {
      EXPECT_ANY_THROW(Do("tap btnPlay")) << waited;
      Pass(.1);
    }
    EXPECT_TRUE(shown());
  };
  homeIsCoveredUntil(&Shown<DailyRewardUI_Integrator>);
  Pass(1);
  Do("tap btnTake");
  homeIsCoveredUntil(&Shown<OfflineRewardPanel>);
  Pass(1);
  Do("tap btnTake");
  Pass(1);
  EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 0) << "the last gift lands in the light";
}

TEST_F(GiftScreens, CardsAreRevealedWhenTheOtherPrizesHaveLanded) {
  Begin("Home");
  Pass(3);
  std::vector<Reward> rewards{{RewardKind::Card, 1, GemEarnedSources::SeasonReward},
                              {RewardKind::Gem, 5, GemEarnedSources::SeasonReward}};
  // The prizes are paid here. The items made below are what the player sees of them.
  Grant(rewards);
  std::vector<Ref<BasicRewardItem>> items;
  for (const Reward& reward : rewards) {
    Node& item = The<Templates>().Make("progression/RewardItem", *UILoader::Instance().node);
    item.Get<BasicRewardItem>()->Initialize(reward);
    items.push_back(item.Get<BasicRewardItem>());
  }
  RewardFlight::Begin(items, 1);
  EXPECT_FALSE(The<Attention>().PanelMayOpen()) << "no panel hides what flies";
  // Looks every tenth of a second, for ten seconds at most, and stops at the first sight of the
  // cards. The check that the flight has gone is therefore made at the moment the cards appear,
  // not some time later.
  for (int looks = 0; looks < 100 && !Shown<UIEarnedCards>(); ++looks) Pass(.1);
  EXPECT_TRUE(Shown<UIEarnedCards>());
  EXPECT_FALSE(Shown<RewardFlight>());
}

// Closing the calendar with the back key takes nothing: the slot is free again, but the gift still
// waits. In a game it is then offered by the button, and the calendar doesn't come back by itself.
TEST_F(GiftScreens, TheBackKeyLeavesTheGiftForLater) {
  Begin("Home");
  Player().count_TotalGameEnd = 2;
  Pass(5);
  EXPECT_FALSE(Shown<DailyRewardUI_Integrator>());
  TimeArrives();
  ASSERT_TRUE(Shown<DailyRewardUI_Integrator>());
  Do("key back");
  Pass(1);
  EXPECT_FALSE(Shown<DailyRewardUI_Integrator>());
  EXPECT_TRUE(SlotIsFree());
  EXPECT_TRUE(GiftWaits());
  The<Scenes>().Load("LevelCommonScene");
  Pass(5);
  EXPECT_FALSE(Shown<DailyRewardUI_Integrator>());
  EXPECT_TRUE(ButtonWaits());
}

// Three nights with the game left open: at home, in a game, and with the calendar still on the screen.
TEST_F(GiftScreens, EachDayBringsItsGiftToAGameThatIsLeftOpen) {
  Begin("Home");
  Player().count_TotalGameEnd = 2;
  TimeArrives();
  // The weekday goes up by one with each day, from 0 to 3. The first night is spent at home, the
  // second in a game, and the third with the calendar of day 2 open.
  for (int day = 0; day < 4; ++day) {
    SCOPED_TRACE(day);
    ASSERT_TRUE(Shown<DailyRewardUI_Integrator>());
    EXPECT_EQ(Player().currentRewardDay, day);
    // The night passes over an open calendar. Its gift must still be taken properly, and the next
    // day's calendar must open within the eight seconds that follow.
    if (day == 2) Do("sleep 24");
    Pass(1);
    Do("tap btnTake");
    EXPECT_FALSE(GiftWaits());
    Pass(8);
    if (day == 2) continue;  // the next one has opened after it
    EXPECT_FALSE(ButtonWaits());
    if (day == 1) The<Scenes>().Load("LevelCommonScene");
    Pass(60);
    Do("sleep 24");
    Pass(3);
    // A night asleep can bring the panel for the time away as well. It is put away before the next
    // round looks for the calendar.
    for (; Shown<OfflineRewardPanel>(); Pass(5)) Do("key back");
  }
}

// Both ways of closing the panel must pay, and pay the same. The second round starts again in the
// same folder, so the wallet is compared with what it held just before.
TEST_F(GiftScreens, TimeAwayIsPaidOnceHoweverThePanelCloses) {
  for (const char* way : {"tap btnTake", "key back"}) {
    SCOPED_TRACE(way);
    Zone zone("EST5");
    Begin("Home");
    Player().exitApp_offlineReward = today.AddSeconds(-3600 * 5).ToLocal();
    TimeArrives();
    ASSERT_TRUE(Shown<OfflineRewardPanel>());
    int32_t gems = Player().gems, shamo = Red();
    Do(way);
    // The second time comes at once, before any time has passed, when the panel has already paid.
    Do(way);
    // Five hours bring 10 gems and 400 shamo, the amounts that GiftsTest expects for 180 minutes
    // in tribe 0.
    EXPECT_EQ(Player().gems, gems + 10);
    EXPECT_EQ(Red(), shamo + 400);
    Pass(5);
    EXPECT_TRUE(SlotIsFree());
    DateTime paidUntil = Player().exitApp_offlineReward;
    The<Scenes>().Load("Home");
    Pass(3);
    EXPECT_FALSE(Shown<OfflineRewardPanel>());
    EXPECT_EQ(Player().exitApp_offlineReward, paidUntil) << "the same time would be paid again after a crash";
    // Noon in UTC is 07:00 under EST5 and 13:00 under CET-1. If the leave were compared as a bare
    // local time, the journey would look like six more hours away, though only five minutes have
    // passed.
    Zone::Set("CET-1");
    The<TimeManager_>().Turn(today.AddSeconds(300));
    Pass(3);
    EXPECT_FALSE(Shown<OfflineRewardPanel>()) << "on the next visit, in another zone";
    // Without this, the next Begin would build its driver while the old one was still alive, since
    // the assignment destroys the old one last.
    driver.reset();
  }
}

// A leave that lies a year ahead pays nothing and is set back to the server's date. If it stayed,
// there would be no time away to count for a year.
TEST_F(GiftScreens, ALeaveInTheFutureIsForgiven) {
  Begin("Home");
  Player().exitApp_offlineReward = today.AddSeconds(3600 * 24 * 365).ToLocal();
  TimeArrives();
  EXPECT_FALSE(Shown<OfflineRewardPanel>());
  EXPECT_EQ(Player().exitApp_offlineReward, today.ToLocal());
}

TEST_F(GiftScreens, AVideoMultipliesTheTimeAway) {
  Begin("Home");
  Player().exitApp_offlineReward = today.AddSeconds(-3600 * 5).ToLocal();
  TimeArrives();
  auto* panel = Shown<OfflineRewardPanel>();
  ASSERT_TRUE(panel);
  int32_t gems = Player().gems;
  // The wheel is stopped by hand, so that the test knows the factor by which the gems are
  // multiplied. With a factor of 2 the 10 gems would become 20.
  int32_t factor = panel->sliderMiniGame->StopMiniGameAnimation();
  // The film's end is reported directly, without showing one. Leaving it early must keep the panel
  // unclaimed, so that the player can still choose.
  panel->node->Get<RewardedVideo>()->ended(RewardedVideo::Outcome::Left);
  EXPECT_FALSE(panel->IsClaimed());
  panel->node->Get<RewardedVideo>()->ended(RewardedVideo::Outcome::Rewarded);
  EXPECT_EQ(Player().gems, gems + 10 * factor);
  // A second report and an ordinary claim both come after the payment, and neither may add to it.
  panel->node->Get<RewardedVideo>()->ended(RewardedVideo::Outcome::Rewarded);
  panel->OnClaimReward();
  Pass(5);
  EXPECT_EQ(Player().gems, gems + 10 * factor);
  EXPECT_TRUE(SlotIsFree());
}

TEST_F(GiftScreens, AFilmThatCantBeHadStopsTheWheel) {
  // Seconds, each counted from the step before: the refusal is looked for 13 seconds after ShowAd,
  // and the new offer up to 70 seconds after films can be had again.
  constexpr double loading = 1, untilRefused = 12, untilAskedAgain = 70;
  Begin("Home");
  // Set before Init, so that there is no film from the first request on.
  The<FilmNetwork>().trouble = FilmNetwork::Trouble::NoFill;
  The<AdsRequestHelper>().Init([] {});
  Player().exitApp_offlineReward = today.AddSeconds(-3600 * 5).ToLocal();
  TimeArrives();
  auto* panel = Shown<OfflineRewardPanel>();
  ASSERT_TRUE(panel);
  auto& offer = *panel->node->Get<FilmOffer>();
  panel->ShowAd();
  Pass(loading);
  EXPECT_TRUE(offer.wheel->Active());
  EXPECT_EQ(offer.message->text, "The film is loading…");
  Pass(untilRefused);
  EXPECT_FALSE(offer.wheel->Active());
  EXPECT_EQ(offer.message->text, "No film right now");
  The<FilmNetwork>().trouble = FilmNetwork::Trouble::None;
  for (int second = 0; second < untilAskedAgain && !offer.Shows(); ++second) Pass(1);
  EXPECT_TRUE(offer.Shows()) << "it is still waited for";
  EXPECT_FALSE(offer.message->node->Active());
}

}  // namespace
}  // namespace tumbro
