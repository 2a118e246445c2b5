// New bundles on their way from the asset server to the player, with all that can go wrong.
#include <cstdlib>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "bundles/AssetCheck.h"
#include "bundles/BundleHome.h"
#include "bundles/FileDownloader.h"
#include "bundles/ResourceFile.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/network/TestServer.h"
#include "platform/scene/Node.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;

// The server hands out what lies in offer, and home is the device that fetches it. A typical test
// calls Check(), which leaves the list of new bundles at pending, then home.Start(), which begins
// the download, then Arrives(). The game starts with version 1, which has only "one"; version 5 on
// the server has a new "one" and adds "two".
struct NewContent : testing::Test {
  TestServer server;
  BundleHome home;
  fs::path offer = home.scratch.path / "offer", pending = home.data / "AssetBundles/TrelmData/resourceinfo";

  NewContent() {
    // Has to come before home.Start(), since the services made there take the server's address
    // from the settings.
    setenv("TUMBRO_SETTINGS", server.settings.c_str(), 1);
    WriteCatalogue<BuildInfo>(home.builtin / "BuildInfo.json", 1, {WriteBundle(home.builtin, "one", "old")});
    Offer(5, "new");
    home.Start();
    // Only possible after the start, because Tell() sends through the game's own World and Http.
    Tell(R"({"bundles": ")" + offer.string() + "\"}");
  }
  ~NewContent() override { unsetenv("TUMBRO_SETTINGS"); }

  // Both bundles get the same text, so that Arrives() can check them with one word. One is
  // encrypted and the other plain, which takes both ways of reading through each test.
  void Offer(int version, const std::string& text) {
    WriteCatalogue<BuildInfo>(offer / "BuildInfo.json", version,
                              {WriteBundle(offer, "one", text, BundleEncrypt::RC4), WriteBundle(offer, "two", text)});
  }
  // With an order it changes how the server behaves; without one the request has no body and only
  // asks for the server's state. It waits for the answer, so the game goes on meanwhile and other
  // callbacks may run.
  nlohmann::json Tell(std::string order = {}) {
    auto& asker = The<World>().Kept().Add("asker").Add<Component>();
    HttpRequest request{.url = server.Setting("AssetServerUrl") + "/control"};
    if (!order.empty()) request.body = order;
    std::optional<HttpAnswer> answer;
    The<Http>().Send(asker, request, [&](const HttpAnswer& given) { answer = given; });
    EXPECT_TRUE(WaitUntil([&] { return bool(answer); }));
    return nlohmann::json::parse(answer->body);
  }
  // Counts requests, not successes: a download that fails and is tried again counts twice. The
  // name is compared as a beginning, and without one all bundles count.
  int Fetched(const std::string& bundle = {}) {
    int count = 0;
    // Kept in a variable because the loop runs over a part of it. A temporary would be gone before
    // the first round.
    const auto state = Tell();
    for (auto& request : state["requests"]) {
      count += request["path"].get<std::string>().starts_with("/bundles/" + bundle);
    }
    return count;
  }
  // All names, and the same with sizes and ages.
  std::pair<std::string, std::string> ListFiles() {
    std::string names, all;
    try {
      for (auto& file : fs::recursive_directory_iterator(home.data)) {
        names += file.path().string() + '\n';
        if (file.is_directory()) continue;
        auto written = file.last_write_time().time_since_epoch().count();
        all += file.path().string() + std::to_string(file.file_size()) + ' ' + std::to_string(written) + '\n';
      }
    } catch (const fs::filesystem_error&) {  // another thread has moved one
      // Starts over with empty lists, as half a listing would mix two states of the disk.
      return ListFiles();
    }
    return {names, all};
  }
  // Asks the server, and waits for the answer.
  void Check() {
    // A call with true adds 100 and one with false adds 1. The sum of exactly 1 therefore means
    // one call, which told of no update.
    int calls = 0;
    The<TrelmABSystem>().FetchBundle("one", [&](bool update) { calls += update ? 100 : 1; });
    EXPECT_TRUE(WaitUntil([&] { return calls > 0; }));
    EXPECT_EQ(calls, 1);
  }
  // "two" isn't among the built-in bundles, so it's the one to wait for. "one" is then looked at
  // just once: both have to change together.
  bool Arrives(const std::string& text) {
    return WaitUntil([&] { return home.Load("two") == text; }) && home.Load("one") == text;
  }
};

TEST_F(NewContent, ArrivesByItself) {
  Check();
  EXPECT_TRUE(fs::exists(pending));
  EXPECT_EQ(Fetched(), 0) << "nothing is downloaded while somebody plays";
  EXPECT_EQ(home.Load("one"), "old");
  home.Start();
  EXPECT_TRUE(Arrives("new"));
  home.Start();
  EXPECT_EQ(home.Load("one"), "new");
  Check();
  EXPECT_FALSE(fs::exists(pending)) << "the server has nothing newer";
  // One request for each of the two bundles, and none for the second check.
  EXPECT_EQ(Fetched(), 2);

  Offer(6, "newest");
  Check();
  home.Start();
  // Loading "one" here puts the old version in use before the download is through.
  EXPECT_EQ(home.Load("one"), "new");  // the game plays with it
  EXPECT_TRUE(WaitUntil([&] { return The<TrelmABSystem>().DownloadStatus == DownloadStatusType::Finish; }));
  // Nobody has loaded "two" since the start, so it changes at once, while "one" keeps its version
  // until the next start.
  EXPECT_EQ(home.Load("two"), "newest");
  EXPECT_EQ(home.Load("one"), "new");
  home.Start();
  EXPECT_TRUE(Arrives("newest"));
  EXPECT_EQ(Fetched(), 4);
}

TEST_F(NewContent, SurvivesABadConnection) {
  // The four kinds are a busy server, a broken transfer, wrong bytes and a missing file.
  for (const char* trouble : {R"({"status": 503})", R"({"cut": 10})", R"({"damage": true})", R"({"status": 404})"}) {
    SCOPED_TRACE(trouble);
    fs::remove_all(home.data);
    home.Start();
    Check();
    // Comes after Check(), so that the list arrives whole and the trouble hits only the bundles.
    Tell(trouble);
    home.Start();
    int failures = 0;
    The<TrelmABSystem>().OnBundleDownloadedFail.Add([&](auto&) { ++failures; });
    // One failure for each of the two bundles. The listener is added right after the start, before
    // any waiting lets the downloads get on.
    EXPECT_TRUE(WaitUntil([&] { return failures == 2; }));
    EXPECT_EQ(home.Load("one"), "old");

    // Resets all three switches, whichever was used, so the next trouble comes alone.
    Tell(R"({"status": 200, "cut": null, "damage": false})");
    Check();  // goes on with the download, or gets a better list
    home.Start();
    EXPECT_TRUE(Arrives("new"));
  }
}

TEST_F(NewContent, WhatWasFetchedStaysWhileAnotherFileIsMissing) {
  // The list on the server still names it, so each round gets a good list and then fails at this
  // one file.
  fs::remove(offer / "two");
  for (int start = 0; start < 2; ++start) {
    Check();
    home.Start();
    EXPECT_TRUE(WaitUntil([&] { return !The<TrelmABSystem>().IsDownloading(); }));
    EXPECT_FALSE(fs::exists(pending)) << "the next start asks for a better list";
    home.Start();
  }
  // "one" came in the first round and was kept, though its list was dropped. "two" was asked for
  // once in each round.
  EXPECT_EQ(Fetched("one"), 1);
  EXPECT_EQ(Fetched("two"), 2);

  // Same name, text and key give the same file and hash as before, only under a higher version.
  // The game can tell from this that it has "one" already.
  WriteCatalogue<BuildInfo>(offer / "BuildInfo.json", 6,
                            {WriteBundle(offer, "one", "new", BundleEncrypt::RC4), WriteBundle(offer, "two", "new")});
  Check();
  home.Start();
  EXPECT_TRUE(Arrives("new"));
  EXPECT_EQ(Fetched("one"), 1) << "it is the same in the new version";
  EXPECT_EQ(std::distance(fs::directory_iterator(DownloadFolder()), {}), 0) << "nothing is left lying";
}

TEST_F(NewContent, WhatTheGameHasIsNotOfferedAgain) {
  Check();
  home.Start();
  EXPECT_TRUE(Arrives("new"));
  // "one" is written again with the same contents, and only "two" differs. Version 6 thus costs a
  // single download.
  std::vector<BundleFileInfo> bundles{WriteBundle(offer, "one", "new", BundleEncrypt::RC4),
                                      WriteBundle(offer, "two", "newest")};
  WriteCatalogue<BuildInfo>(offer / "BuildInfo.json", 6, bundles);
  home.Start();
  Check();
  home.Start();
  EXPECT_TRUE(WaitUntil([&] { return The<TrelmABSystem>().DownloadStatus == DownloadStatusType::Finish; }));
  home.Start();
  EXPECT_EQ(home.Load("one") + home.Load("two"), "newnewest");
  EXPECT_EQ(Fetched("one"), 1);
}

TEST_F(NewContent, NobodyIsAskedWhoCouldBeOverheard) {
  // Notes the addresses and never answers, so nothing leaves the machine.
  struct Wire : Http {
    std::string asked;
    void Send(Component&, HttpRequest request, std::function<void(const HttpAnswer&)>) override {
      asked += request.url + ' ';
    }
  };
  auto& wire = static_cast<Wire&>(home.services->Replace<Http>(std::make_unique<Wire>()));
  auto& asker = The<World>().Kept().Add("asker").Add<Component>();
  for (const char* address : {"http://example.org", "https://example.org"})
    AskAssetServer(asker, address, {}, [](auto) {});
  // The plain http address must be dropped before it gets as far as Send.
  EXPECT_EQ(wire.asked, "https://example.org ");
}

TEST_F(NewContent, FollowsFiveRedirectionsToSafePlaces) {
  std::string why;  // outlives the games that tell it
  Check();
  // A number is how many times the server sends the game on: 6 is one too many, and 5 is still
  // followed at the end. The address fails for another reason, as it isn't https.
  for (const char* moved : {R"({"moved": 6})", R"({"moved": "http://example.org/one"})"}) {
    Tell(moved);
    home.Start();
    why = "";
    The<TrelmABSystem>().OnBundleDownloadedFail.Add([&](const DownloadDescription& failed) { why = failed.ErrorMsg; });
    EXPECT_TRUE(WaitUntil([&] { return !why.empty(); }));
    EXPECT_EQ(why, "it's elsewhere, where the game doesn't follow") << moved;
  }
  // There was only the one Check() at the top, so this start has to go on with the same list after
  // the failures before it.
  Tell(R"({"moved": 5})");
  home.Start();
  EXPECT_TRUE(Arrives("new"));
}

TEST_F(NewContent, SeveralComeAtOnceAndTellHowTheyGetOn) {
  Check();
  home.Start();
  TrelmABSystem& system = The<TrelmABSystem>();
  // With room for two at a time both must start before either finishes, which fixes the order of
  // the words expected below.
  system.Downloader()->MaxTasks = 2;
  std::string heard;
  system.OnBundleDownloadedStart.Add([&](auto&) { heard += "start "; });
  system.OnBundleDownloadedFinish.Add([&](auto&) { heard += "finish "; });
  system.AddHotfixDownloadedListener(5, [&](bool there) { heard += there ? "there " : "not there "; });
  std::string progress;
  EXPECT_TRUE(WaitUntil([&] {
    UpdateStatus status = system.UpdateStatus();
    std::string now = std::to_string(status.DownloadingVersion) + ":" + std::to_string(status.DownloadProgress) + " ";
    // Notes a state only when it differs from the last one, however many frames it stays.
    if (!progress.ends_with(now)) progress += now;
    // This also ends the waiting on "not there ", so a failure shows up at once in the comparison
    // below instead of after a long wait.
    return heard.ends_with("there ");
  }));
  EXPECT_EQ(heard, "start start finish finish there ");
  EXPECT_TRUE(progress.starts_with("5:0 ")) << progress;
  EXPECT_EQ(system.UpdateStatus().DownloadStatus, DownloadStatusType::Finish);
  EXPECT_EQ(system.BuiltinVersion(), 5);
  EXPECT_FALSE(system.IsDownloading());
}

// Begins offline, and the test plugs it in.
struct LooseCable : Connection {
  bool online = false;
  bool Online() const override { return online; }
};

TEST_F(NewContent, GoesOnWhenTheNetworkIsBack) {
  Check();
  Tell(R"({"status": 503})");
  home.Start();
  // Replaced only after the start, so the downloads are already due when the game finds itself
  // offline and the server busy.
  auto& cable = static_cast<LooseCable&>(home.services->Replace<Connection>(std::make_unique<LooseCable>()));
  EXPECT_TRUE(WaitUntil([&] { return !The<TrelmABSystem>().IsDownloading(); }));
  // The server recovers first. From then on only the cable holds the game back, and going online
  // must be enough, without a new start or check.
  Tell(R"({"status": 200})");
  cable.online = true;
  EXPECT_TRUE(Arrives("new"));
}

// Whatever the disk holds after any frame is what a killed game leaves.
TEST_F(NewContent, SurvivesAKillAtAnyPoint) {
  Check();
  home.Start();
  std::set<std::string> states;
  std::vector<fs::path> copies;
  auto keep = [&] {
    auto [state, age] = ListFiles();
    // Only a new set of names is worth a copy. Changed sizes or times alone don't count as another
    // state.
    if (!states.insert(state).second) return;
    fs::path copy = home.scratch.path / ("killed-" + std::to_string(copies.size()));
    do {  // another thread writes meanwhile: a copy of half of that is nothing that a kill leaves
      fs::remove_all(copy);
      age = ListFiles().second;
      // Takes the error of a file that disappears during the copy, which would otherwise be
      // thrown. The listing has changed in that case, so the loop copies again.
      std::error_code vanished;
      fs::copy(home.data, copy, fs::copy_options::recursive, vanished);
    } while (age != ListFiles().second);
    copies.push_back(copy);
  };
  EXPECT_TRUE(WaitUntil([&] {
    keep();
    return home.Load("two") == "new";
  }));
  // Once more for the state after the last step, which the loop may have left without a copy.
  keep();
  // Guards the test itself: with too few states it would pass without having seen anything in
  // between.
  EXPECT_GT(copies.size(), 3);
  for (const fs::path& copy : copies) {
    SCOPED_TRACE(copy.filename());
    // The services go before the folder does, so that the old game doesn't write into the restored
    // one.
    home.services.reset();
    fs::remove_all(home.data);
    fs::rename(copy, home.data);
    home.Start();
    // No Check() here: each copy must hold enough for the game to finish by itself.
    EXPECT_TRUE(Arrives("new"));
  }
}

// Moved in part, and everything before and after that a kill may leave.
TEST_F(NewContent, GoesOnWithAHalfMovedDownload) {
  // Written without encryption this time, over the files on offer. The test copies them by hand to
  // where a download would have put them.
  ResourceInfo list{1, 5, {WriteBundle(offer, "one", "new"), WriteBundle(offer, "two", "new")}};
  for (bool marked : {true, false}) {
    for (const char* moved : {"", "one", "two"}) {
      SCOPED_TRACE(moved);
      fs::remove_all(home.data);
      home.Start();
      fs::path folder = DownloadFolder(5);
      fs::create_directories(folder);
      fs::create_directories(home.hotfix);
      for (const char* name : {"one", "two"}) {
        // A file counts as moved only if the marker exists. With the marker and "one", for
        // example, "one" lies in the hotfix folder and "two" still in the download folder.
        fs::copy(offer / name, (marked && std::string(name) == moved ? home.hotfix : folder) / name);
      }
      // The same list goes to one of two places: as the marker when the download was complete, or
      // as the pending list when the game hadn't got that far.
      ASSERT_TRUE(WriteResourceFile(marked ? CompletionMarker(list) : pending, list));
      home.Start();
      // There is no waiting, so the start itself has to finish the move.
      EXPECT_EQ(home.Load("one"), "new");
      EXPECT_EQ(home.Load("two"), "new");
      EXPECT_FALSE(fs::exists(folder));
      EXPECT_FALSE(fs::exists(pending));
    }
  }
  EXPECT_EQ(Fetched(), 0);
}

TEST_F(NewContent, NoDamagedFileKeepsTheGameFromItsBundles) {
  for (const char* file : {"TrelmData/cookie", "TrelmData/resourceinfo", "BundleCache/5/trl_resourceinfo_f",
                           "Android/AssetMapping.json"}) {
    SCOPED_TRACE(file);
    fs::path path = home.data / "AssetBundles" / file;
    fs::create_directories(path.parent_path());
    // The list or cookie is unreadable, yet the game must still start, play what it was built
    // with, and be able to ask for new bundles.
    std::ofstream(path) << "damaged";
    home.Start();
    EXPECT_EQ(home.Load("one"), "old");
    Check();
    home.Start();
    EXPECT_TRUE(Arrives("new"));
    fs::remove_all(home.data);
  }
}

TEST_F(NewContent, GoesWithTheVersionOfTheGameThatItIsFor) {
  Check();
  home.Start();
  EXPECT_TRUE(Arrives("new"));
  // The game itself is now at 6, above the fetched 5, so all that was fetched must go. That
  // includes "two", which the new build doesn't have.
  WriteCatalogue<BuildInfo>(home.builtin / "BuildInfo.json", 6, {WriteBundle(home.builtin, "one", "newer still")});
  home.Start();
  EXPECT_EQ(home.Load("one"), "newer still");
  EXPECT_EQ(home.Load("two"), "nothing");
}

TEST_F(NewContent, ComesLaterWhenTheServerIsBusy) {
  Tell(R"({"status": 503})");
  // Check() also demands an answer here: a busy server still leads to one call with false.
  Check();
  EXPECT_FALSE(fs::exists(pending));
}

TEST_F(NewContent, ARefusalChangesNothing) {
  Tell(R"({"error": 3})");
  // Check() won't do, because after a refusal the callback isn't called at all.
  int calls = 0;
  The<TrelmABSystem>().FetchBundle("one", [&](bool) { ++calls; });
  // Waits until the server has seen the question. Tell() may ask as often as it likes, as its own
  // requests aren't in that list.
  EXPECT_TRUE(WaitUntil([&] { return Tell()["requests"].size() == 1; }));
  // Another trip to the server and back gives a late callback time to show itself before calls is
  // compared.
  Tell(R"({"error": null})");
  EXPECT_EQ(calls, 0);
  EXPECT_FALSE(fs::exists(pending));
}

}  // namespace
}  // namespace tumbro
