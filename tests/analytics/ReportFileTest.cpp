/*
 * Follows reports on their way from the game into a file of one JSON object per line, and from
 * there to a server. Destroying the services writes out what is pending, so the helpers restart
 * them before they read the file, and references taken from The<>() before that are dead
 * afterwards. Sending works in batches: ReadBatch hands the lines out, and DropBatch removes them
 * once delivered. The tests also cover a damaged, overfull or unusable file, a player who opts
 * out, and the deletion of an account.
 */
#include "analytics/ReportFile.h"

#include <fstream>
#include <future>
#include <nlohmann/json.hpp>

#include "analytics/HeardReports.h"
#include "analytics/ReportSender.h"
#include "persistence/AccountDeletion.h"
#include "persistence/Consent.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Log.h"
#include "platform/network/Http.h"
#include "platform/network/TestServer.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

struct ReportFileTest : testing::Test {
  ScratchFolder folder;
  fs::path path = folder.path / "reports.jsonl";
  std::unique_ptr<Services> services;

  ReportFileTest() { Restart(); }
  void Restart() {
    services.reset();  // all is written
    services = std::make_unique<Services>();
    The<Folders>().data = folder.path;
  }
  // The names of what the file holds; "?" for a line that can't be read.
  std::string Kept() {
    Restart();
    std::ifstream file(path);
    std::string names;
    for (std::string line; std::getline(file, line);) {
      // With exceptions off, a broken line parses to a discarded value, which is no object and
      // becomes "?".
      auto json = nlohmann::json::parse(line, nullptr, false);
      names += json.is_object() ? json["name"].get<std::string>() + ' ' : "? ";
    }
    return names;
  }
  std::vector<nlohmann::json> Reports() {
    Restart();
    std::ifstream file(path);
    std::vector<nlohmann::json> reports;
    for (std::string line; std::getline(file, line);) reports.push_back(nlohmann::json::parse(line));
    return reports;
  }
  static std::string Batch() {
    std::promise<std::string> lines;
    The<ReportFile>().ReadBatch([&](std::string read) { lines.set_value(std::move(read)); });
    // Blocks until the callback has run, which keeps the promise alive for it. No frame runs
    // meanwhile, so the answer has to come without one.
    return lines.get_future().get();
  }
};

TEST_F(ReportFileTest, HoldsWhatTheGameReported) {
  // The last text isn't valid UTF-8; the report has to be kept all the same.
  The<ReportFile>().Add("engine", "one", {{"number", 7}, {"text", "7"}, {"broken", "\xff"}});
  EXPECT_EQ(Kept(), "one ");
  // A line without its end, as after a crash in mid-write. The next report must start a line of
  // its own, or it would be unreadable too.
  std::ofstream(path, std::ios::app) << "{\"name\": \"cut o";
  The<ReportFile>().Add("engine", "two");
  EXPECT_EQ(Kept(), "one ? two ");
  std::string text;
  ASSERT_FALSE(ReadFile(path, text));
  EXPECT_NE(text.find(R"("number":7,"text":"7")"), text.npos) << text;
}

TEST_F(ReportFileTest, EachEndTellsHowLongItWas) {
  PrepareAnalytics();
  The<IOManager>().LoadPlayerRecords();
  The<World>().Frame(.5f);
  for (bool away : {true, false}) {
    The<World>().Focus(!away);
    The<World>().Pause(away);
    The<World>().Frame(2.5f);
  }
  The<World>().Quit();
  int ends = 0;
  for (auto& report : Reports()) {
    if (report["name"] != "app_end") continue;
    ++ends;
    auto& properties = report["properties"];
    // Two kinds of app_end arrive, with "duration" or with "#duration", and only the second is
    // held to the time that passed. Each kind is told once on leaving and once on quitting, which
    // makes 4.
    EXPECT_TRUE(properties.contains("duration") || properties["#duration"] > .4) << properties;
  }
  EXPECT_EQ(ends, 4);
}

TEST_F(ReportFileTest, ThePlayerAndTheServiceHaveTheirWishes) {
  PrepareAnalytics();
  DateTime then = DateTime::Of(2026, 1, 31, 12, 0, 0, DateTime::Kind::Utc);
  auto told = [&] {
    std::string names;
    for (auto& report : Reports()) {
      // Keeps only what is dated before February by comparing the texts, which works because the
      // year comes first. Reports stamped by the real clock, like those of the start, fall out.
      if (report["time"].get<std::string>() < "2026-02") names += report["name"].get<std::string>() + ' ';
    }
    return names;
  };
  {
    // In a block of its own, because told() restarts the services and ends this reference.
    TGAnalytics& facade = The<TGAnalytics>();
    int asked = 0;
    facade.SetDynamicSuperProperties([&] { return Properties{{"asked", ++asked}}; });
    facade.Track("past", {}, then);
    EXPECT_EQ(asked, 2) << "for the log, and for the event";
    facade.UserAdd({{"games", 1}}, then);
    // From here on the reports' clock runs from then, so "calibrated" lands in January without a
    // time of its own.
    facade.CalibrateTime(then.ToMoment().time_since_epoch() / std::chrono::milliseconds(1));
    facade.Track("calibrated");
    facade.OptOutTrackingAndDeleteUser();
    facade.Track("silence");
  }
  EXPECT_EQ(told(), "past add calibrated delete ");
  PrepareAnalytics();
  // The opt-out outlives the restart, so this stays untold until OptInTracking() is called.
  The<TGAnalytics>().Track("silence", {}, then);
  The<TGAnalytics>().OptInTracking();
  The<TGAnalytics>().Track("again", {}, then);
  EXPECT_EQ(told(), "past add calibrated delete again ");
}

TEST_F(ReportFileTest, LosesItsOldestWhenItIsFull) {
  std::string long_(1000, 'x');
  for (int i = 0; i < 3; ++i) {
    // Each round writes over 500,000 bytes. Room is made by dropping whole lines, so no cut one
    // may show up as "?".
    for (int k = 0; k < 500; ++k) The<ReportFile>().Add("engine", "old" + std::to_string(i), {{"text", long_}});
    Restart();
  }
  EXPECT_LE(fs::file_size(path), ReportFile::mostBytes);
  std::string kept = Kept();
  EXPECT_EQ(kept.find("old0"), kept.npos);
  EXPECT_TRUE(kept.ends_with("old2 "));
  EXPECT_EQ(kept.find('?'), kept.npos);
}

TEST_F(ReportFileTest, OnlyADeliveredBatchGoes) {
  The<ReportFile>().Add("engine", "one");
  std::string first = Batch();
  EXPECT_NE(first.find("one"), first.npos);
  The<ReportFile>().Add("engine", "two");
  EXPECT_TRUE(Batch().starts_with(first)) << "it wasn't delivered";
  The<ReportFile>().Add("engine", "three");
  // Drops only what the last batch held, so "three", added after that read, stays.
  The<ReportFile>().DropBatch();
  EXPECT_EQ(Kept(), "three ");
}

TEST_F(ReportFileTest, ADiskThatRefusesStopsNobody) {
  // A folder in the file's place can't be opened as a file. The batch must still answer, with
  // nothing, or Batch() would wait for ever.
  fs::create_directory(path);
  The<ReportFile>().Add("engine", "one");
  EXPECT_EQ(Batch(), "");
}

TEST_F(ReportFileTest, GoesWithTheAccount) {
  PrepareAnalytics();
  The<IOManager>().LoadPlayerRecords();
  std::string device = The<TGAnalytics>().GetDeviceId();
  Batch();  // it is on the disk
  // The earlier reports are on the disk and this one may still be waiting; the deletion has to
  // take both.
  The<ReportFile>().Add("engine", "secret");
  ASSERT_TRUE(fs::exists(path));
  ASSERT_TRUE(DeleteAccount());
  EXPECT_NE(The<TGAnalytics>().GetDeviceId(), device);
  std::string kept = Kept(), text;
  EXPECT_EQ(kept.find("secret"), kept.npos) << kept;
  EXPECT_EQ(kept.find("app_launch"), kept.npos) << kept;
  ASSERT_FALSE(ReadFile(path, text));
  EXPECT_EQ(text.find(device), text.npos);
}

TEST_F(ReportFileTest, ReachesTheServerOnce) {
  TestServer server;
  std::string address = server.Setting("AnalyticsServerUrl");
  std::string control = address.substr(0, address.rfind('/')) + "/control";
  The<DeploymentSettings>().AnalyticsServerUrl = address;
  The<ConsentArea>().inside = true;
  PrepareAnalytics();
  auto& sender = *The<World>().FindComponent<ReportSender>();
  auto ask = [&](std::optional<std::string> order) {
    std::optional<HttpAnswer> answer;
    The<Http>().Send(sender, {.url = control, .body = order}, [&](const HttpAnswer& given) { answer = given; });
    EXPECT_TRUE(WaitUntil([&] { return bool(answer); }));
    return nlohmann::json::parse(answer->body);
  };
  auto arrived = [&] {
    std::string names;
    auto state = ask({});
    for (auto& report : state["reports"]) names += report["name"].get<std::string>() + ' ';
    return names;
  };
  std::vector<std::string> warnings;
  LogListener listener([&](LogLevel level, std::string_view text) {
    if (level == LogLevel::Warning) warnings.emplace_back(text);
  });

  sender.SendSoon();
  // There is no sign to wait for when nothing should come, so this gives an unwanted report at
  // least 300 ms of real time to arrive.
  for (int frame = 0; frame < 100; ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(3));
    The<World>().Frame(.001f);
  }
  EXPECT_EQ(arrived(), "") << "the player hasn't agreed yet";
  Player().consentGiven = 1;

  ask(R"({"status": 503})");
  sender.SendSoon();
  ASSERT_TRUE(WaitUntil([&] { return !warnings.empty(); }));
  EXPECT_EQ(arrived(), "");
  sender.SendSoon();
  The<World>().Frame(.001f);
  Batch();  // what the sender asked for has been read too, and waits for the next frame
  // The sender's old lines have already been read into memory, so clearing the file alone would
  // still let them out.
  The<PlayerNews>().accountDeleting.Raise();
  ask(R"({"status": 200})");
  The<TGAnalytics>().Track("later");
  The<TGAnalytics>().Flush();
  std::string names;
  ASSERT_TRUE(WaitUntil([&] { return !(names = arrived()).empty(); }));
  EXPECT_EQ(names, "later ") << "what was on its way with the old account must not come";
  std::string left;
  EXPECT_TRUE(WaitUntil([&] { return !ReadFile(path, left) && left.find("later") == left.npos; }));
}

}  // namespace
}  // namespace tumbro
