/*
 * Drives the game's shared helpers through a world stepped by hand: finding components, panels and
 * guides that wait their turn, news about saving, sound cues, vibrations and conversions to text.
 * The waiting ones depend on state shared through the services, namely who holds the attention,
 * whether a board is locked and which panel is open. Tests therefore set that state, let frames
 * pass and look at what has opened. Errors written to the log are gathered in the fixture and
 * compared as well.
 */
#include <gtest/gtest.h>

#include "persistence/Player.h"
#include "persistence/records/GameBoosters.h"
#include "platform/base/Log.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/files/Texts.h"
#include "platform/input/Pointers.h"
#include "platform/scene/World.h"
#include "platform/sound/Sounds.h"
#include "toolkit/Prepare.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/Guide.h"
#include "toolkit/services/CommonTools.h"
#include "toolkit/services/RewardCoordinator.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/UtilityTumbro.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

using namespace std::chrono_literals;

struct ServicesTest : testing::Test {
  Services services;
  World& world = The<World>();
  std::string log;
  // The listener writes into the string above, so it has to be declared after it and is destroyed
  // before it. Only errors are kept; an empty string means that none was logged.
  LogListener listener{[this](LogLevel level, std::string_view text) {
    if (level == LogLevel::Error) log += text;
  }};
  ServicesTest() { The<Texts>().SetLanguage("English"); }
};

// Has no behaviour: it serves as a type to look for and as the owner that asks, holds or locks.
struct Driver : Component {};

TEST_F(ServicesTest, TheLocatorFindsTheNewScenesComponent) {
  EXPECT_EQ(SingletonManager::Get<Driver>(), nullptr);
  auto& first = world.Scene().Add("a").Add<Driver>();
  EXPECT_EQ(SingletonManager::Get<Driver>(), &first);
  world.ClearScene();
  // The component found before went with its scene, so an answer remembered from the first call
  // must not come back here.
  EXPECT_EQ(SingletonManager::Get<Driver>(), nullptr);
  auto& second = world.Scene().Add("b").Add<Driver>();
  EXPECT_EQ(SingletonManager::Get<Driver>(), &second);
}

TEST_F(ServicesTest, SelfOpeningPanelsTakeTurns) {
  using State = RewardCoordinator::State;
  EXPECT_FALSE(RewardCoordinator::AskForShowPanel(State::DailyReward)) << "no coordinator here";
  Node& home = world.Scene().Add("home");
  home.Add<RewardCoordinator>();
  // A node keeps a single coordinator: adding a second one leaves the count of components at 1.
  home.Add<RewardCoordinator>();
  EXPECT_EQ(home.Components().size(), 1u);
  // A granted request takes the turn at once, so the next panel is refused until the open one is
  // reported as closed.
  EXPECT_TRUE(RewardCoordinator::AskForShowPanel(State::DailyReward));
  EXPECT_FALSE(RewardCoordinator::AskForShowPanel(State::OfflineReward));
  EXPECT_EQ(log, "");
  // Reporting a panel that isn't the open one is logged as an error with both names.
  RewardCoordinator::OnClosePanel(State::OfflineReward);
  EXPECT_NE(log.find("shows the panel DailyReward is open but it receive the close of panel OfflineReward"), log.npos);
  RewardCoordinator::OnClosePanel(State::DailyReward);
  EXPECT_TRUE(RewardCoordinator::AskForShowPanel(State::OfflineReward));
}

TEST_F(ServicesTest, ATutorialIsNotInterrupted) {
  Node& game = world.Scene().Add("game");
  game.Add<RewardCoordinator>();
  auto& tutorial = game.Add<Driver>();
  BoardLock& lock = The<BoardLock>();
  lock.Begin(tutorial);
  lock.boardRests = true;
  The<Attention>().Hold(tutorial);
  bool open = false;
  // The request is only queued here. Nothing opens during a second of frames while the tutorial
  // holds the attention, and the release alone lets it through.
  RewardCoordinator::OpenInTurn(tutorial, RewardCoordinator::State::DailyReward, [&] { open = true; });
  auto pass = [&] {
    for (int frame = 0; frame < 10; ++frame) world.Frame(.1f, .1f);
  };
  pass();
  EXPECT_FALSE(open);
  The<Attention>().Release(tutorial);
  pass();
  EXPECT_TRUE(open);
  lock.End();
}

TEST_F(ServicesTest, WhoPlaysAlreadyIsGreetedAfterTheGame) {
  using State = RewardCoordinator::State;
  Node& game = world.Scene().Add("game");
  auto& coordinator = game.Add<RewardCoordinator>();
  auto& board = game.Add<Driver>();
  BoardLock& lock = The<BoardLock>();
  lock.Begin(board);
  lock.boardRests = true;
  std::string opened;
  auto pass = [&] {
    for (int frame = 0; frame < 10; ++frame) world.Frame(.1f, .1f);
  };
  auto greet = [&](const std::string& name) {
    // The name is captured by value because the callback may run long after greet has returned, as
    // it does for the second greeting.
    RewardCoordinator::OpenInTurn(board, State::OfflineReward, [&opened, name] { opened += name; });
    pass();
  };
  greet("before the first touch ");
  // Closing the first panel frees the turn, so whatever delays the second greeting comes from the
  // touch that follows and not from an open panel.
  RewardCoordinator::OnClosePanel(State::OfflineReward);
  The<Pointers>().Down(0, {5, 5});
  The<Pointers>().Up(0, {5, 5});
  pass();
  greet("after it");
  EXPECT_EQ(opened, "before the first touch ");
  // Unlocking the board isn't enough for the waiting greeting; it needs gameIsOver from the
  // coordinator too, otherwise it would open in the gap before the results.
  lock.End();
  pass();
  EXPECT_EQ(opened, "before the first touch ") << "between the game and its results";
  coordinator.gameIsOver = true;
  pass();
  EXPECT_EQ(opened, "before the first touch after it");
}

TEST_F(ServicesTest, OneGuidePointsAtATimeAndRestsAfterThreeTaps) {
  // The lower order goes first: the village with 10 is shown before the cards with 20, though the
  // cards were made earlier.
  auto guide = [&](int order) -> Guide& {
    Node& place = world.Scene().Add("place");
    Guide& made = place.Add<Guide>();
    made.sign = place.Add("sign");
    made.order = order;
    made.Want(true);
    return made;
  };
  Guide& cards = guide(20);
  Guide& village = guide(10);
  // Lets the time pass in steps of .1 and names the signs that are visible then. Both at once
  // would read villagecards, so each comparison also proves that the other sign is hidden.
  auto after = [&](double seconds) {
    for (; seconds > 0; seconds -= .1) world.Frame(.1f, .1f);
    return std::string(village.sign->Active() ? "village" : "") + (cards.sign->Active() ? "cards" : "");
  };
  EXPECT_EQ(after(1), "village");
  EXPECT_EQ(after(4), "") << "the others don't take its place";
  // A touch starts the idle time anew: nine seconds later nothing shows, and after two more the
  // village's sign is back.
  The<Pointers>().Down(0, {5, 5});
  The<Pointers>().Up(0, {5, 5});
  EXPECT_EQ(after(9), "");
  EXPECT_EQ(after(2), "village") << "the player does nothing";
  village.Want(false);
  EXPECT_EQ(after(1), "cards");
  The<BoardLock>().Hold(village);
  EXPECT_EQ(after(1), "") << "a dialog covers it";
}

TEST_F(ServicesTest, ThePlayerHearsOnceThatNothingIsSavedAndOnceThatItIsAgain) {
  ScratchFolder scratch;
  The<Folders>().data = scratch.path;
  PrepareToolkit();
  // Gives a dialog six seconds to come up, then notes its text, hides it and waits three more
  // seconds for a next one. The result is empty if no dialog came, and two dialogs would show as
  // joined texts.
  auto heard = [&] {
    std::string texts;
    for (int frame = 0; frame < 120; ++frame) world.Frame(.05f, .05f);
    while (auto* dialog = world.FindComponent<DialogInfo>()) {
      texts += dialog->textInfo->text;
      dialog->Hide();
      for (int frame = 0; frame < 60; ++frame) world.Frame(.05f, .05f);
    }
    return texts;
  };
  FileSaver& saver = The<FileSaver>();
  auto path = scratch.path / "save.gd";
  // A directory with the name of the file makes writing fail until it is removed again, which
  // needs no special rights.
  std::filesystem::remove(scratch.path / "latest.gd");
  std::filesystem::create_directory(scratch.path / "latest.gd");  // in the way
  ASSERT_TRUE(saver.Save(path, "0"));
  // A lesson holds the attention from a kept node, which outlives ClearScene. The dialog about
  // saving has to come up in spite of it.
  The<Attention>().Hold(world.Kept().Add("lesson").Add<Driver>(), Attention::Lessons);
  while (!world.FindComponent<DialogInfo>() && world.clock.time < 9) world.Frame(.05f, .05f);
  world.ClearScene();  // before anybody could read it
  // The first dialog vanished with its scene, so the message is due once more after save 1. After
  // save 2 it has been read and must not be repeated.
  for (const char* bytes : {"1", "2"}) {
    EXPECT_TRUE(saver.Save(path, bytes));
    EXPECT_EQ(heard(), *bytes == '1' ? Texts::Get("txt_SavingFails") : "");
  }
  std::filesystem::remove(scratch.path / "latest.gd");
  EXPECT_EQ(heard(), Texts::Get("txt_SavingWorks"));
  EXPECT_EQ(heard(), "");
  std::string saved;
  // Writing goes on apart from this thread of events, so the file is read only after the saver has
  // finished.
  saver.Wait();
  EXPECT_FALSE(ReadFile(path, saved));
  EXPECT_EQ(saved, "2") << "as soon as that was possible";
}

TEST_F(ServicesTest, NewsWaitsForGiftsAndForWhatFlies) {
  using State = RewardCoordinator::State;
  Node& home = world.Scene().Add("home");
  auto& coordinator = home.Add<RewardCoordinator>();
  coordinator.news = true;
  auto& asks = home.Add<Driver>();
  std::string opened;
  auto pass = [&] {
    for (int frame = 0; frame < 30; ++frame) world.Frame(.1f, .1f);
  };
  The<Attention>().Hold(asks);
  // The season's end asks first but opens last. It waits for the attention, then for the daily
  // reward, and then lets the gift pass that was queued after it.
  RewardCoordinator::OpenInTurn(asks, State::seasonEnd, [&] { opened += "season "; });
  pass();
  EXPECT_EQ(opened, "");
  RewardCoordinator::AskForShowPanel(State::DailyReward);
  The<Attention>().Release(asks);
  RewardCoordinator::OpenInTurn(asks, State::OfflineReward, [&] { opened += "gift "; });
  pass();
  RewardCoordinator::OnClosePanel(State::DailyReward);
  pass();
  EXPECT_EQ(opened, "gift ");
  RewardCoordinator::OnClosePanel(State::OfflineReward);
  pass();
  EXPECT_EQ(opened, "gift season ");
}

TEST_F(ServicesTest, CuesPlayTheirClips) {
  std::string heard;
  auto& sounds = The<Sounds>();
  sounds.onStart = [&](std::string_view clip) { heard += std::string(clip) + ' '; };
  auto& cues = The<SoundTrigger>();
  // The number of the clip doesn't follow the multiplier: 0 gives Combo0, 3 gives Combo10, 8 gives
  // Combo4 and 28 gives Combo9.
  for (int multiplier : {0, 3, 8, 28}) cues.PlayRowDestroyed_Combo(multiplier, 0);
  EXPECT_EQ(heard, "Combo0 Combo10 Combo4 Combo9 ");
  heard.clear();
  cues.PlayRevivalFail();
  // The cue is delayed: nothing sounds after .2 seconds, and the clip has started after .4.
  sounds.Update(.2f, .2f);
  EXPECT_EQ(heard, "");
  sounds.Update(.2f, .2f);
  EXPECT_EQ(heard, "GameOverRevive ");
  cues.PlayShamanPower(true);
  EXPECT_EQ(sounds.MusicVolume(), .5f);
  cues.StartChestOpeningBg();
  EXPECT_EQ(sounds.MusicVolume(), 0);
  // The volume returns to 1 and not to the .5 that was set before the chest.
  cues.StopChestOpeningBg();
  EXPECT_EQ(sounds.MusicVolume(), 1);
}

TEST_F(ServicesTest, ADestroyedRowTremblesFourTimesIfThePlayerLikesThat) {
  std::string felt;
  auto& haptics = iOSHapticFeedback::Instance();
  haptics.generator = [&](iOSFeedbackType type) { felt += TypeOf<iOSFeedbackType>()->Print(&type) + ' '; };
  haptics.RowDestroyVibration(.7f);
  // 43 frames of a sixtieth are about .72 seconds, just past the .7 asked for, so only the first
  // tremble has come. Fifteen more add a quarter of a second and bring the other three.
  for (int i = 0; i < 43; ++i) world.Frame(1 / 60.f);
  EXPECT_EQ(felt, "ImpactLight ");
  for (int i = 0; i < 15; ++i) world.Frame(1 / 60.f);
  EXPECT_EQ(felt, "ImpactLight ImpactMedium ImpactMedium SelectionChange ");
  haptics.usedFeedbackTypes.ImpactMedium = haptics.usedFeedbackTypes.NotificationWarning = false;
  haptics.PuzzleMatchVibration();
  EXPECT_EQ(log, "You cannot trigger a feedback generator without instantiating it first");
  haptics.Trigger(iOSFeedbackType::Warning);  // the other notifications' switch serves it too
  // Taking the text and emptying it in one step lets the last check see only what comes after
  // vibration is switched off.
  EXPECT_EQ(std::exchange(felt, {}), "ImpactLight ImpactMedium ImpactMedium SelectionChange Warning ");
  Player().vibrationOn = false;
  haptics.PuzzleMatchVibration();
  EXPECT_EQ(felt, "");
}

TEST_F(ServicesTest, SpansOfTimeReadWell) {
  using namespace UtilityTumbro;
  // Fractions of a second are dropped, 61.7 reading as 01:01. Hours appear only above 3600
  // seconds, so exactly an hour still reads 60:00.
  const std::pair<double, const char*> clocks[] = {
      {59, "00:59"}, {61.7, "01:01"}, {3600, "60:00"}, {3601, "1:00:01"}, {3661, "1:01:01"}};
  for (auto& [seconds, text] : clocks) EXPECT_EQ(ConvertSecondsToUIFriendly(seconds), text);
  Booster charger{.lastUsed = DateTime::Now(), .refreshSeconds = 3661};
  // The clock moves between the two calls, so only the start of the text is certain: 3661 seconds
  // are 1:01:01, and a moment later 1:01:00.
  EXPECT_TRUE(SecondsToRefillForUI(charger).starts_with("1:0"));
  charger.lastUsed = {};
  EXPECT_EQ(SecondsToRefillForUI(charger) + " of " + SecondsRefreshCostToUI(charger), "00:00 of 1:01:01");
  // Thirty seconds count as a whole minute. From a day on the minutes give way to the days: 49
  // hours are 2d 1h.
  const std::pair<Ticks, const char*> spans[] = {{30s, "0h 1m"},           {60s, "0h 1m"},         {5h, "5h 0m"},
                                                 {10h + 10min, "10h 10m"}, {100 * 24h, "100d 0h"}, {49h, "2d 1h"}};
  for (auto& [span, text] : spans) EXPECT_EQ(ConvertTimeSpanToDayHourMinute(span), text);
  EXPECT_EQ(ConvertTimeSpanToMinuteSecondsWithoutText(65s), "1:05");
  EXPECT_EQ(ConvertTimeSpanToMinuteSeconds(65s), "1分5秒");
  // 90061 seconds are a day, an hour, a minute and a second; only the two largest units are told.
  EXPECT_EQ(CommonTools::ConvertSecondToDateTimeString(90061), "1d 1h");
  EXPECT_EQ(CommonTools::ConvertSecondToDateTimeString(65), "1m 5s");
}

TEST_F(ServicesTest, SmallConversions) {
  // Goes over midnight into a leap day and keeps the half second: 23:59:59.5 on the 28th leads to
  // 00:00:00.5 on the 29th.
  auto next = CommonTools::GetNextBaseDay(DateTime::Of(2020, 2, 28, 23, 59, 59).AddSeconds(.5));
  EXPECT_EQ(next, DateTime::Of(2020, 2, 29).AddSeconds(.5));
  EXPECT_EQ(CommonTools::ConvertStringToIntArray("3,-4", ','), (std::vector<int32_t>{3, -4}));
  // One empty part spoils the whole list: the result is nullopt, not the numbers that could be
  // read.
  EXPECT_EQ(CommonTools::ConvertStringToIntArray("1,,2", ','), std::nullopt);
  EXPECT_EQ(log, "can not convert string 1,,2 in to int array");
  EXPECT_EQ(CommonTools::ConvertIntArrayToString({3, -4}, ";"), "3;-4");
  EXPECT_EQ(UtilityTumbro::GetFirstName("  Ann  Lee "), "Ann");
  EXPECT_EQ(UtilityTumbro::GetLanguageISOCode("ChineseTraditional"), "zh-TW");
  EXPECT_EQ(UtilityTumbro::GetLanguageISOCode("english"), "en");
  // Rounds to halves, and a tie goes to the even number of halves: .75 is 1.5 halves and becomes 2
  // of them, so 1, while 1.25 is 2.5 halves and becomes 2 as well.
  const std::pair<float, float> halves[] = {{.25f, 0}, {.75f, 1}, {1.25f, 1}, {2.25f, 2}, {2.75f, 3}, {1.6f, 1.5f}};
  for (auto [from, to] : halves) EXPECT_EQ(UtilityTumbro::RoundBrickPos(from), to) << from;
}

}  // namespace
}  // namespace tumbro
