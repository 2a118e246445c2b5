/*
 * Checks the facade that the game tells its events to: the order of reports in a run, the time
 * fields an event carries, the split between texts and numbers, and the drawing of test variants.
 * Several tests change the stored preferences and call Start() again, which acts as the next
 * launch on the same device.
 */
#include "analytics/HeardReports.h"
#include "analytics/TGASample.h"

namespace tumbro {
namespace {

struct TGAnalyticsTest : ReportsTest {
  TGAnalytics& Facade() { return The<TGAnalytics>(); }
};

TEST_F(TGAnalyticsTest, ARunIsToldFromItsStartToItsEnd) {
  EXPECT_EQ(started, "first_active; app_launch; ta_app_start; app_start; app_start; ");
  The<World>().Focus(false);
  The<World>().Focus(false);
  The<World>().Focus(true);
  EXPECT_EQ(Heard(), "ta_app_end; app_end; ta_app_start; app_start; ");
  The<World>().Quit();
  EXPECT_EQ(Heard(), "app_end duration=0 bricks:0; ta_app_end; app_end; app_quit; ");
  Start();
  EXPECT_EQ(started, "app_launch; ta_app_start; app_start; app_start; ") << "not the first any more";
}

TEST_F(TGAnalyticsTest, EveryEventKnowsItsTime) {
  now = now + std::chrono::hours(36);
  Facade().Track("event");
  // 36 hours later is told as 1 day, though the UTC date moves on by two. Beijing is 8 hours
  // ahead, so 08:30 UTC is 16:30 there, and 18:00 on the last day of the year is already the next
  // year.
  EXPECT_EQ(Common("installed_days"), "1");
  EXPECT_EQ(Common("event_time_utc"), "2026-02-02 08:30:05.000");
  EXPECT_EQ(Common("event_time_beijing"), "2026-02-02 16:30:05.000");
  EXPECT_EQ(Common("guid").size(), 36u);
  std::string last = Common("guid");
  now = DateTime::Of(2026, 12, 31, 18, 0, 0, DateTime::Kind::Utc) + std::chrono::milliseconds(7);
  Facade().Track("event");
  EXPECT_EQ(Common("event_time_beijing"), "2027-01-01 02:00:00.007");
  EXPECT_NE(Common("guid"), last);
}

TEST_F(TGAnalyticsTest, AnUnreadableInstallTimeIsReplaced) {
  The<Preferences>().SetText("first_active_time", "yesterday");
  The<Preferences>().Save();
  Start();
  EXPECT_EQ(The<Preferences>().GetText("first_active_time"), "0001-01-01 00:00:00.000");
  // The replacement can be read, so a further start leaves it alone.
  Start();
  EXPECT_EQ(The<Preferences>().GetText("first_active_time"), "0001-01-01 00:00:00.000");
}

TEST_F(TGAnalyticsTest, TextsAndNumbersStayApart) {
  // The first list is told as text whatever its types; the second keeps its numbers.
  Facade().TrackStringDefault("event", {{"text", 7}, {"truth", true}, {"real", 1.5f}}, {{"number", 7}});
  EXPECT_EQ(Heard(), "event text=7 truth=True real=1.5 number:7; ");
  // A name in both lists, or one that the facade adds itself such as guid, is refused before
  // anything is sent.
  EXPECT_THROW(Facade().TrackStringDefault("event", {{"same", 7}}, {{"same", 7}}), std::logic_error);
  EXPECT_THROW(Facade().TrackStringDefault("event", {{"guid", "mine"}}), std::logic_error);
  EXPECT_EQ(Heard(), "");
}

TEST_F(TGAnalyticsTest, ATestsVariantIsDrawnOnceAndKept) {
  struct Case {
    const char* stored;
    std::vector<AbTest> tests;
    const char* kept;
    const char* told;
  };
  // Variants run from 0 to amount - 1. So an amount of 1 can only draw 0, a stored 3 of 4 is kept,
  // and a stored 1 of 1 is drawn anew. Text that isn't a JSON object counts as nothing stored, a
  // test that is no longer listed keeps its variant, and one with an amount of 0 gets none.
  for (const Case& each : {Case{"", {}, "{}", ""}, Case{"broken", {{"one", 1}}, R"({"one":0})", " ab_versions,one_0"},
                           Case{"[1]", {{"one", 1}}, R"({"one":0})", " ab_versions,one_0"},
                           Case{R"({"one":"x","Old Test":3})",
                                {{"one", 1}, {"off", 0}},
                                R"({"one":0,"Old Test":3})",
                                " ab_versions,one_0,old_test_3"},
                           Case{R"({"NewUser":3})", {{"NewUser", 4}}, R"({"NewUser":3})", " ab_versions,new_user_3"},
                           Case{R"({"one":1})", {{"one", 1}}, R"({"one":0})", " ab_versions,one_0"}}) {
    // Runs inside Start(), once the new preferences exist and before the variants are drawn. It
    // refers to each, so it is good for this round only.
    beforeStart = [&] {
      The<Preferences>().SetText("ab_versions", each.stored);
      The<DeploymentSettings>().AbTests = each.tests;
    };
    Start();
    EXPECT_EQ(The<Preferences>().GetText("ab_versions"), each.kept);
    EXPECT_TRUE(events->players.starts_with(each.told)) << each.stored << events->players;
    for (const AbTest& test : each.tests) {
      if (test.amount > 0) continue;
      EXPECT_THROW(Facade().GetAbVersion(test.name), std::out_of_range);
    }
  }
}

TEST_F(TGAnalyticsTest, TheSampleShowsHowItIsUsed) {
  // With one variant the sample can only report version 0.
  beforeStart = [] { The<DeploymentSettings>().AbTests = {{"test", 1}}; };
  Start();
  std::string lines;
  LogListener listener([&](LogLevel, std::string_view line) { lines += std::string(line) + "; "; });
  The<World>().Scene().Add("sample").Add<TGASample>();
  Frames(1);
  EXPECT_EQ(Heard(), "event_name key=value; ");
  EXPECT_EQ(lines, "ABTest Version: 0; ABTest Version: 0; ");
}

TEST_F(TGAnalyticsTest, NamesOfTestsBecomeFields) {
  // A capital after a small letter starts a new word, and so does a digit after a letter, but a
  // run of capitals stays together. Spaces become an underscore, and leading underscores go.
  for (auto& [name, field] : {std::pair{"NewUser", "new_user"},
                              {"abtest2", "abtest_2"},
                              {"Level Test", "level_test"},
                              {"HTTPServer2 X", "httpserver_2_x"},
                              {"__a", "a"}}) {
    EXPECT_EQ(TGAnalytics::FormatField(name), field);
  }
}

}  // namespace
}  // namespace tumbro
