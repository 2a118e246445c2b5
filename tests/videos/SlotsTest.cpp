/*
 * Plays video slots against fake networks whose loading and events the tests set by hand. A driver
 * wraps each network, asks it for videos through a request loop and passes its events on through a
 * queue, so listeners hear nothing until the queue is updated. Adapters choose among the shared
 * drivers by a line of slot letters. The last tests read the slots' configuration and check how it
 * is stored.
 */
#include <gtest/gtest.h>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

// Stands for one slot's network: it counts the requests, and a test decides when a video is
// loaded. Show uses the video up and succeeds only if there was one.
struct Network : BaseDriver {
  AdsCallback* callback = nullptr;
  int requests = 0;
  bool loaded = false;

  void Init(AdsCallback& all) override { callback = &all; }
  void doRequest() override { ++requests; }
  bool isLoaded() override { return loaded; }
  bool isBusy() override { return false; }
  bool isPlaying() override { return false; }
  bool Show() override { return std::exchange(loaded, false); }
};

struct Listener : AdsCallback {
  std::string heard;
  std::function<void()> closed;

  void onLoad(AdsDriver&, const std::string&) override { heard += "load "; }
  void onFail(AdsDriver&, const std::string& message) override { heard += message + ' '; }
  void onOpen(AdsDriver&, const std::string&) override { heard += "open "; }
  void onReward(AdsDriver&, const std::string&) override { heard += "reward "; }
  // The hook runs after the close has been noted, so a test can remove the listener from within
  // its own callback.
  void onClose(AdsDriver&, const std::string&) override {
    heard += "close ";
    if (closed) closed();
  }
};

struct Slots : testing::Test {
  Services services;
  World& world = The<World>();
  MsgQueue queue;
  SlotDrivers drivers;
  // These pointers own nothing; the networks belong to the wrapped drivers above and live as long
  // as those.
  std::map<char, Network*> networks;
  std::string source;

  Slots() {
    struct Host : Component {};
    Component& host = world.Kept().Add("host").Add<Host>();
    for (char code : {'H', 'J', 'K'}) {
      auto network = std::make_unique<Network>();
      networks[code] = network.get();
      drivers[code] = std::make_unique<WrappedDriver>(std::move(network), queue, host);
    }
  }
  // Clears the world while the queue and the drivers still exist, for the drivers were given a
  // host node in it.
  ~Slots() { world.Clear(); }

  // The queue is updated after each frame, as events held in it reach the listeners only then.
  void Pass(double seconds) {
    for (int frame = 0; frame < std::lround(seconds * 60); ++frame) {
      world.Frame(1 / 60.f);
      queue.Update();
    }
  }
  Network& H() { return *networks['H']; }
};

TEST_F(Slots, FailedRequestsAreRepeatedWithGrowingPatience) {
  struct Case {
    AdsItemConfigData slot;
    std::vector<int> waits;  // seconds from one request to the next
  };
  // The wait is the minimum plus a doubling number, 5 + 1, 5 + 2, 5 + 4 up to 5 + 32, and then the
  // maximum of 60 in place of 69. Without progress it stays at 5, and a limit of 2 allows two
  // repetitions. The forty waits of the last case take the doubling beyond 32 bits.
  const Case cases[] = {
      {{}, {6, 7, 9, 13, 21, 37, 60, 60}},
      {{.request_interval_min = 30, .request_interval_max = 120}, {31, 32, 34, 38, 46, 62, 94, 120, 120}},
      {{.progressive_interval = false}, {5, 5, 5}},
      {{.request_limit = 2}, {6, 7}},
      {{.request_interval_min = 0, .request_interval_max = 1}, std::vector<int>(40, 1)},
  };
  for (const Case& each : cases) {
    RequestLoop loop;
    int requests = 0;
    loop.doRequest = [&] { ++requests; };
    loop.Request(false);
    std::vector<int> waits;
    // Each round fails, lets a second pass and asks again. One wait more than expected is
    // collected, which shows whether a limited slot really stops; an unlimited one has that extra
    // wait removed afterwards.
    for (int second = 1, last = 0; second < 900 && waits.size() < each.waits.size() + 1; ++second) {
      loop.onFail();
      world.Frame(1);
      loop.checkRequest(each.slot, false);
      // The first request was made before the loop, so a new one has come only when the count
      // exceeds the waits by two.
      if (requests <= int(waits.size()) + 1) continue;
      waits.push_back(second - last);
      last = second;
    }
    if (each.slot.request_limit == -1) waits.pop_back();
    EXPECT_EQ(waits, each.waits);
  }
}

TEST_F(Slots, NobodyWaitsForEver) {
  Listener listener;
  drivers['H']->callbacks.AddCallback(listener);
  RequestLoop& loop = drivers['H']->loop;
  drivers['H']->Start();
  // A request without an answer for over ten minutes counts as failed, and the same check already
  // makes the next one.
  world.Frame(601);
  loop.checkRequest({}, false);
  queue.Update();
  EXPECT_EQ(listener.heard, "ADS Requesting Timeout ");
  EXPECT_EQ(H().requests, 2);

  H().callback->onLoad(H(), "");
  H().loaded = true;
  queue.Update();
  world.Frame(601);
  loop.checkRequest({}, false);
  EXPECT_EQ(loop.Now(), RequestLoop::Status::LOADED) << "an old video is still a video";
  H().loaded = false;
  loop.checkRequest({}, false);
  EXPECT_EQ(H().requests, 3);
}

TEST_F(Slots, ACloseWaitsHalfASecondForItsReward) {
  struct Case {
    double reward;  // seconds after the close
    const char* heard;
  };
  // After .3 seconds the close is still held back, so the reward goes first; after .7 it has been
  // delivered and the reward follows late.
  for (auto [reward, heard] : {Case{.3, "open reward close "}, {.7, "open close reward "}}) {
    Listener listener;
    drivers['H']->callbacks.AddCallback(listener);
    drivers['H']->Start();
    H().callback->onOpen(H(), "");
    H().callback->onClose(H(), "");
    Pass(reward);
    H().callback->onReward(H(), "");
    Pass(1);
    EXPECT_EQ(listener.heard, heard) << reward;
    // The listener lives in this round only and has to be gone from the list before it is
    // destroyed.
    drivers['H']->callbacks.RemoveCallback(listener);
  }
}

TEST_F(Slots, TheFirstLoadedSlotPlaysUnlessThereAreWeights) {
  struct Case {
    const char *config, *loaded;
    char plays;  // 0: none
  };
  // The first loaded letter plays, but once a number stands in the line, slots without one don't:
  // H,J30 with only H loaded plays nothing. An unknown letter, an empty part or a malformed one
  // such as Jx is passed over, and a space before the letter spoils it too.
  const Case cases[] = {{"H,J,K", "JK", 'J'}, {"K,J", "HJK", 'K'}, {"H,J30", "HJ", 'J'},    {"H,J30", "H", 0},
                        {"H, J", "J", 0},     {"H0,J0", "HJ", 0},  {"Q,,Jx,K", "HJK", 'K'}, {"H,J", "K", 0}};
  for (const Case& each : cases) {
    for (auto& [code, network] : networks)
      network->loaded = std::string_view(each.loaded).find(code) != std::string::npos;
    WrappedAdapter adapter(drivers, each.config, source);
    EXPECT_EQ(adapter.isLoaded(), each.plays != 0) << each.config;
    EXPECT_EQ(adapter.Show(), each.plays != 0) << each.config;
    // Only the slot that played has lost its video; the others keep theirs.
    for (char code : std::string_view(each.loaded))
      EXPECT_EQ(networks[code]->loaded, code != each.plays) << each.config;
  }
}

TEST_F(Slots, OnlyWhoShowsAVideoHearsHowItGoes) {
  WrappedAdapter all(drivers, "H,J,K", source), high(drivers, "H", source);
  Listener viewer, other, elsewhere;
  all.AddCallback(viewer);
  all.AddCallback(other);
  high.AddCallback(elsewhere);
  H().loaded = true;
  H().callback->onLoad(H(), "");
  queue.Update();
  ASSERT_TRUE(all.Show(viewer, "test"));
  EXPECT_EQ(source, "test");
  // The viewer leaves the list while the close is being delivered to it, which the delivery has to
  // bear.
  viewer.closed = [&] { all.RemoveCallback(viewer); };
  H().callback->onOpen(H(), "");
  H().callback->onReward(H(), "");
  H().callback->onClose(H(), "");
  queue.Update();
  EXPECT_EQ(viewer.heard, "load open reward close ") << "in one frame, or a kill could come between";
  Pass(1);
  // With the viewer gone, a failure reaches the remaining listeners again, while a reward that
  // comes after the close reaches nobody.
  H().callback->onFail(H(), "oh");
  H().callback->onReward(H(), "");
  Pass(1);
  EXPECT_EQ(viewer.heard, "load open reward close ");
  EXPECT_EQ(other.heard, "load oh ");
  EXPECT_EQ(elsewhere.heard, "load oh ");
}

TEST(AdsConfig, KeepsWhatTheServerDoesNotName) {
  auto config =
      AdsConfigData::Read(R"({"slots": {"J": {"request_interval_min": 30}, "A": {"request_interval_min": -4}}})");
  const AdsItemConfigData &j = config.get_slot_config('J'), &h = config.get_slot_config('H');
  EXPECT_TRUE(j.enabled);
  EXPECT_FALSE(j.is_high);
  EXPECT_EQ(j.request_interval_max, 60);
  EXPECT_EQ(config.get_slot_config('A').request_interval_min, 0);
  EXPECT_TRUE(h.is_high);
  EXPECT_EQ(h.request_interval_max, 120);
  EXPECT_TRUE(config.get_slot_config('Z').enabled);
}

TEST(AdsConfig, IsKeptForTheNextStart) {
  ScratchFolder folder;
  Services services;
  The<Folders>().data = folder.path;
  AdsRequestHelper& ads = The<AdsRequestHelper>();
  const std::string key = "ads_config";
  ads.UpdateAdsConfig(R"({"slots": {"A": {"request_limit": 3}}})");
  auto kept = AdsConfigData::Read(The<Preferences>().GetText(key));
  EXPECT_EQ(kept.get_slot_config('A').request_limit, 3);
  // Text that can't be read leaves an entry in place, whereas an empty text removes it.
  ads.UpdateAdsConfig("{broken");
  EXPECT_TRUE(The<Preferences>().Has(key));
  ads.UpdateAdsConfig("");
  EXPECT_FALSE(The<Preferences>().Has(key));
}

}  // namespace
}  // namespace tumbro
