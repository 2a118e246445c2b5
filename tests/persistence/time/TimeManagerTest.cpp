/*
 * Checks how the game finds out the true time without trusting the device's clock alone, and how
 * it counts on from there. Time from the game's own server comes first; otherwise a web site's
 * date is asked for, and then a time server if that date is missing, impossible or at odds with
 * the device. The tests hold back these answers and give them by hand, while Pass and Frame move
 * the game's time. Features that have asked for the time are told once it is known, and again when
 * the player returns on another day.
 */
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"

#include "persistence/servers/FakeServer.h"
#include "platform/network/TimeQuery.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

struct FakeTimeQuery : TimeQuery {
  // Questions stay in the list after they are answered, so a test that causes several has to take
  // the last one.
  std::vector<std::function<void(const TimeAnswer&)>> questions;
  void Send(Component&, std::string, std::function<void(const TimeAnswer&)> answered) override {
    questions.push_back(answered);
  }
};

struct Feature : TimeRequester {
  int told = 0;
  DateTime time;
  void SetInternetTime(DateTime now) override {
    ++told;
    time = now;
  }
};

struct DeviceClock : WallClock {
  // Three hours behind the date that the web site gives in these tests. That is near enough for
  // the site to be believed without asking the time server.
  DateTime now = DateTime::Of(2026, 1, 31, 9, 0, 0, DateTime::Kind::Utc);
  Moment Now() const override { return now.ToMoment(); }
};

struct TimeManagerTest : ServerTest {
  // Members are initialised in this order, so both fakes are in place before the manager is
  // fetched.
  DeviceClock& device = Fake<WallClock, DeviceClock>();
  FakeTimeQuery& timeServer = Fake<TimeQuery, FakeTimeQuery>();
  TimeManager_& manager = The<TimeManager_>();
  Feature& feature = The<World>().Kept().Add("feature").Add<Feature>();
  const DateTime date = DateTime::Of(2026, 1, 31, 12, 0, 0, DateTime::Kind::Utc);

  TimeManagerTest() {
    The<DeploymentSettings>().TimeSite = "http://site.test/";
    The<DeploymentSettings>().TimeServer = "time.test";
  }
  void AnswerDate(const std::string& text) {
    HttpAnswer answer;
    answer.headers["date"] = text;
    http->Answer(answer);
  }
};

TEST_F(TimeManagerTest, GetsTheTimeFromAWebSiteAndCountsOn) {
  // Asking before the time is known gives the minimum date and signs the feature up to be told
  // later. It asks twice here and is still told once.
  EXPECT_TRUE(manager.GetEnterTime(feature).IsMinimum());
  EXPECT_TRUE(manager.GetCurrentTime(&feature).IsMinimum());
  Pass(3);
  ASSERT_EQ(http->questions.size(), 1u);
  AnswerDate("Sat, 31 Jan 2026 12:00:00 GMT");
  EXPECT_EQ(feature.told, 1);
  EXPECT_EQ(feature.time, date.ToLocal());
  EXPECT_EQ(feature.time.kind, DateTime::Kind::Local);

  Pass(7200);
  EXPECT_NEAR(Seconds(manager.GetCurrentTime() - date.ToLocal()), 7200, 1);
  The<World>().Pause(true);
  The<World>().Pause(false);
  // The first number is the time that really passed and the second a capped step. The manager has
  // to count the first: 7200 + 100 = 7300, and then 3600 frames of one second make 10900.
  The<World>().Frame(100, .1f);  // the device slept
  EXPECT_NEAR(Seconds(manager.GetCurrentTime() - date.ToLocal()), 7300, 1);
  for (int second = 0; second < 3600; ++second) The<World>().Frame(1, .1f);  // behind other windows
  EXPECT_NEAR(Seconds(manager.GetCurrentTime() - date.ToLocal()), 10900, 1);
}

TEST_F(TimeManagerTest, AnAnswerThatWaitedWhileTheGameWasHiddenIsTooOld) {
  Pass(3);
  The<World>().Pause(true);
  The<World>().Pause(false);
  // The request left before the pause, so its date may be eight hours old by now. It is discarded,
  // and a new request is made within 20 seconds.
  The<World>().Frame(8 * 3600, .1f);
  AnswerDate("Sat, 31 Jan 2026 12:00:00 GMT");
  EXPECT_FALSE(manager.HasStartTime());
  Pass(20);
  AnswerDate("Sat, 31 Jan 2026 20:00:00 GMT");
  EXPECT_EQ(manager.GetUtcTime() - date, std::chrono::hours(8));
}

TEST_F(TimeManagerTest, PrefersTheGameServersTime) {
  manager.serverTime = date;
  Pass(3);
  EXPECT_TRUE(http->questions.empty());
  EXPECT_TRUE(manager.HasStartTime());
}

// A server that sends microseconds, a hotel's web page and a time server that have just been switched on.
TEST_F(TimeManagerTest, BelievesNoImpossibleTime) {
  manager.serverTime = DateTime::Utc(1.8e12);
  Pass(3);
  ASSERT_EQ(http->questions.size(), 1u);
  AnswerDate("Thu, 01 Jan 1970 00:00:09 GMT");
  ASSERT_EQ(timeServer.questions.size(), 1u);
  timeServer.questions[0](TimeAnswer{{}, Moment()});
  EXPECT_FALSE(manager.HasStartTime());
  // Reading and believing are separate steps: the reader returns even the year 9999 unchanged.
  EXPECT_EQ(ReadHttpDate("Fri, 31 Dec 9999 23:59:59 GMT").Year(), 9999);
}

TEST_F(TimeManagerTest, TwoOfThreeClocksHaveToAgree) {
  constexpr const char *good = "Sat, 31 Jan 2026 12:00:00 GMT", *bad = "Sun, 07 Mar 2027 12:00:00 GMT";
  const DateTime wrong = DateTime::Of(2025, 9, 1, 0, 0, 0, DateTime::Kind::Utc);
  struct Case {
    const char* site;
    DateTime device;
    std::optional<DateTime> server;  // none: it doesn't answer
    bool known;
  };
  // In the first row device and time server outvote the site, in the second site and time server
  // outvote the device. In the third the time server is silent and in the fourth all three differ,
  // so the time stays unknown.
  for (const Case& each : std::initializer_list<Case>{{bad, date, date, true},  // a hotel's sign-in page
                                                      {good, wrong, date, true},
                                                      {bad, date, {}, false},
                                                      {bad, date, wrong, false}}) {
    SCOPED_TRACE(std::string(each.site) + " " + each.device.ToText());
    // Each row needs a manager that doesn't know the time yet. The fixture's members belong to the
    // game before the restart, so fakes and settings are set up anew.
    Restart();
    auto& asked = Fake<TimeQuery, FakeTimeQuery>();
    Fake<WallClock, DeviceClock>().now = each.device;
    The<DeploymentSettings>().TimeSite = "http://site.test/";
    The<DeploymentSettings>().TimeServer = "time.test";
    TimeManager_& clock = The<TimeManager_>();
    Pass(3);
    AnswerDate(each.site);
    // The site contradicts the device in every row, so its answer alone decides nothing.
    EXPECT_FALSE(clock.HasStartTime());
    ASSERT_EQ(asked.questions.size(), 1u);
    asked.questions[0](each.server ? TimeAnswer{{}, each.server->ToMoment()} : TimeAnswer{"no answer", {}});
    EXPECT_EQ(clock.HasStartTime(), each.known);
    if (each.known) {
      EXPECT_EQ(clock.GetUtcTime(), date);
    }
  }
}

TEST_F(TimeManagerTest, TriesOtherSourcesMoreAndMoreSeldom) {
  Feature& leaving = The<World>().Kept().Add("leaving").Add<Feature>();
  manager.GetEnterTime(leaving);
  manager.GetEnterTime(feature);
  // A feature that is destroyed while it waits must be forgotten, or the answer would be delivered
  // to an object that is gone.
  The<World>().DestroyNow(*leaving.node);
  connection->online = false;
  Pass(3);
  EXPECT_TRUE(http->questions.empty());
  connection->online = true;
  Pass(10);
  ASSERT_EQ(http->questions.size(), 1u);
  // This isn't an HTTP date, so the same attempt goes on to the time server.
  AnswerDate("yesterday");
  ASSERT_EQ(timeServer.questions.size(), 1u);
  Pass(30);
  EXPECT_TRUE(http->questions.empty()) << "one attempt at a time";
  timeServer.questions[0](TimeAnswer{"no answer", {}});
  int attempts = 0;
  for (; !manager.HasStartTime() && attempts < 30; ++attempts) {
    float before = float(The<World>().clock.time);
    while (http->questions.empty()) Pass(1);
    EXPECT_LT(The<World>().clock.time - before, 1900 * 2);
    http->Fail();
    // The failure above has already led to a new question, which is the last in the list. The
    // attempt with index 20 succeeds, so the loop ends with a count of 21.
    timeServer.questions.back()(attempts == 20 ? TimeAnswer{{}, date.ToMoment()} : TimeAnswer{"no answer", {}});
  }
  EXPECT_EQ(attempts, 21);
  EXPECT_GT(The<World>().clock.time, 1500) << "the pauses grow";
  EXPECT_EQ(feature.told, 1);
}

TEST_F(TimeManagerTest, KeepsTheTimeOfLeavingOnceTheOfflineRewardIsGiven) {
  manager.serverTime = date;
  Pass(3);
  auto& left = Player().exitApp_offlineReward;
  The<World>().Pause(true);
  EXPECT_TRUE(left.IsMinimum());
  // Until the reward is given, the old time of leaving is still needed to work it out, so a pause
  // must not overwrite it.
  manager.offlineRewardIsGiven = true;
  The<World>().Pause(true);
  EXPECT_EQ(left, manager.GetCurrentTime());
}

TEST_F(TimeManagerTest, WhoComesBackOnAnotherDayBeginsANewVisit) {
  The<Templates>().Put("scenes/Home", "<Node name='Home'/>");
  manager.GetEnterTime(feature);
  manager.serverTime = date;
  Pass(3);
  int visits = 0;
  manager.newVisit.Add([&] { ++visits; });
  auto comeBack = [&](const std::string& way, float hours) {
    if (way == "from sleep") The<World>().Pause(true);
    if (way == "from elsewhere") The<World>().Focus(false);
    // Waking comes before the long frame, because the first frame after sleep is the one that
    // carries the time slept. Without focus the frames go on, so there the time passes before the
    // return.
    if (way == "from sleep") The<World>().Pause(false);
    The<World>().Frame(hours * 3600, .1f);
    if (way == "from elsewhere") The<World>().Focus(true);
    if (way == "from a game") The<Scenes>().Load("Home");
    Pass(2);
  };
  int expected = 0;
  for (const char* way : {"from sleep", "from elsewhere", "from a game"}) {
    comeBack(way, 0);
    EXPECT_EQ(visits, expected) << way << " on the same day";
    // A whole day goes by in a running game. The new day alone doesn't begin a visit; that takes
    // one of the three ways of coming back.
    for (int hour = 0; hour < 24; ++hour) Pass(3600);
    EXPECT_EQ(visits, expected) << "nobody is there";
    comeBack(way, 0);
    EXPECT_EQ(visits, ++expected) << way;
    // Told once when the time became known and once for every new visit.
    EXPECT_EQ(feature.told, 1 + expected);
    EXPECT_EQ(manager.GetEnterTime(feature), feature.time);
    EXPECT_NEAR(Seconds(manager.GetCurrentTime() - feature.time), 0, 5);
  }
}

}  // namespace
}  // namespace tumbro
