/*
 * Checks what the game does with the settings a server sends at the start. Ask begins a fresh game
 * with fakes in place and lets it put its question, then a test replies and looks at the player,
 * the preferences, the version panel and the noted calls. The reply arrives within Reply itself,
 * so results can be checked right after it.
 */
#include "persistence/Player.h"
#include "persistence/servers/RemoteData.h"

#include "persistence/servers/FakeServer.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/servers/VersionPanelManager.h"
#include "persistence/time/TimeManager.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

struct FakeVersionPanel : VersionPanelManager {
  std::string shown;
  // Notes whether the update is forced and which link is offered, so one text shows both.
  void Init(bool forced, std::string_view link, Moment, bool) override {
    shown += (forced ? "must " : "may ") + std::string(link) + ' ';
  }
};

struct NoonClock : WallClock {
  // Stands still at noon local time, so the day is January 31 in the zone of the machine, and
  // times taken before and after are equal.
  Moment Now() const override { return DateTime::Of(2026, 1, 31, 12, 0, 0, DateTime::Kind::Local).ToMoment(); }
};

struct RemoteDataTest : ServerTest {
  FakeVersionPanel* panel;

  void Ask() {
    Restart();
    panel = &Fake<VersionPanelManager, FakeVersionPanel>();
    Fake<WallClock, NoonClock>();
    The<DeploymentSettings>().UserServerPrefix = "https://users.test/api";
    The<DeploymentSettings>().GameRateUrl = "market://tumbro";
    // Comes after the fakes and addresses, which must be in place when the question is sent. The
    // .2 seconds below give it time to go out.
    The<SyncManager>();
    Pass(.2f);
  }
};

TEST_F(RemoteDataTest, TakesWhatTheServerTells) {
  Ask();
  ASSERT_EQ(http->questions.size(), 1u);
  EXPECT_EQ(http->questions[0].request.url, "https://users.test/api/v1/config/");
  EXPECT_EQ(http->questions[0].request.headers["Content-Type"], "application/octet-stream");
  EXPECT_EQ(http->questions[0].Body()["timeUtc"], DateTime::UtcNow().ToText());
  // The timestamp counts milliseconds since 1970: 1,700,000,000 seconds lead to 22:13:20 on
  // November 14, 2023.
  http->Reply({{"data", {{"ShiftCoefficient", -3}, {"timestamp", 1'700'000'000'000}, {"deleteAccount", false}}}});

  EXPECT_EQ(Player().shiftCoefficient, -3);
  EXPECT_EQ(The<TimeManager_>().serverTime, DateTime::Of(2023, 11, 14, 22, 13, 20));
  EXPECT_EQ(The<Preferences>().GetText("DeleteAccount"), "false");
  EXPECT_EQ(panel->shown, "");
  EXPECT_EQ(calls, "config done; ");
}

TEST_F(RemoteDataTest, RemindsOfANewVersionOnceADay) {
  struct Case {
    int type;
    const char* link;
    const char* lastDay;
    const char* shown;
  };
  for (auto& [type, link, lastDay, shown] :
       {Case{1, "https://new.test", "01/31/2026", "must https://new.test "},
        Case{1, "file:///etc/passwd", "", "must market://tumbro "}, Case{2, "", "01/30/2026", "may market://tumbro "},
        Case{2, "", "01/31/2026", ""}, Case{2, "", "", "may market://tumbro "}, Case{3, "", "", ""}}) {
    Ask();
    // Set before the reply, which is compared with it.
    The<Preferences>().SetText("LastForceUpgradeTime", lastDay);
    http->Reply({{"data", {{"upgradeType", type}, {"upgradeURI", link}}}});
    EXPECT_EQ(panel->shown, shown) << type << ' ' << lastDay;
  }
}

TEST_F(RemoteDataTest, ChangesNothingWhenTheCallFails) {
  // The first reply has good data beside an error, and the error wins: the coefficient stays 0 and
  // the call is noted with code 12.
  for (const nlohmann::json& reply : {nlohmann::json{{"error", {{"code", 12}}}, {"data", {{"ShiftCoefficient", 4}}}},
                                      nlohmann::json{{"data", {{"ShiftCoefficient", "much"}}}}, nlohmann::json{{}}}) {
    Ask();
    http->Reply(reply);
    Pass(.1f);
    EXPECT_EQ(Player().shiftCoefficient, 0);
    EXPECT_FALSE(The<World>().FindComponent<RemoteData>());
    EXPECT_EQ(calls, reply.contains("error") ? "config 12; " : "config Bad reply; ");
  }
}

}  // namespace
}  // namespace tumbro
