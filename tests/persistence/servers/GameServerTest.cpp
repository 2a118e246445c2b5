// The game with a real server, though one on this machine.
#include <cstdlib>
#include <utility>

#include "persistence/Player.h"
#include "persistence/Prepare.h"
#include "persistence/servers/FakeServer.h"
#include "persistence/time/TimeManager.h"
#include "platform/network/TestServer.h"

namespace tumbro {
namespace {

// One device with a folder of its own. Unlike ServerTest it leaves the network real, and only the
// player's choice between two copies is faked.
struct HomeDevice {
  ScratchFolder scratch;
  std::unique_ptr<Services> services;
  std::string calls;
  FakeChoice* choice;

  void Start() {
    // Ends the running game before the next begins, while the folder keeps its records.
    services.reset();
    services = std::make_unique<Services>();
    The<Folders>().data = scratch.path;
    The<World>();
    calls = "";
    NoteCalls(calls);
    choice = static_cast<FakeChoice*>(&services->Replace<CloudSaveChoice>(std::make_unique<FakeChoice>()));
    LoadPlayer();
  }
  // Waits for a text in calls, which gathers reports since the start. A test that waits for a
  // second report of the same kind must empty it first.
  bool Reported(const char* call) {
    return WaitUntil([&] { return calls.find(call) != std::string::npos; });
  }
};

TEST(GameServer, TellsTheTimeAndKeepsTwoDevicesApart) {
  TestServer server;
  // Must stand before the first start, so that the game finds the test server.
  setenv("TUMBRO_SETTINGS", server.settings.c_str(), 1);
  HomeDevice first;
  Moment before = WallClock().Now();
  first.Start();
  EXPECT_TRUE(first.Reported("config done")) << first.calls;
  EXPECT_TRUE(first.Reported("sync done")) << first.calls;
  EXPECT_TRUE(WaitUntil([] { return The<TimeManager_>().HasStartTime(); }));
  DateTime told = The<TimeManager_>().GetCurrentTime();
  EXPECT_GE(told.ToMoment(), before - std::chrono::seconds(1)) << "it may tell whole seconds";
  EXPECT_LE(told, DateTime::Now().AddSeconds(The<World>().clock.realTime)) << "the game's time runs ahead here";

  UserPref& userPref = Player();
  userPref.gems = 33;
  // The "sync done" of the start would otherwise end the wait below at once.
  first.calls = "";
  SavePlayer(CloudCopy::Soon);
  SavePlayer(CloudCopy::Soon);
  EXPECT_TRUE(first.Reported("sync done"));
  EXPECT_FALSE(first.choice->answered);
  first.services.reset();

  HomeDevice second;  // the same device, after its records were lost
  // Only the device's id comes along. The server knows the device, but the records are missing,
  // which leads to the question below.
  std::filesystem::copy(first.scratch.path / "device-id", second.scratch.path / "device-id");
  second.Start();
  ASSERT_TRUE(WaitUntil([&] { return bool(second.choice->answered); }));
  // Takes the callback out and leaves an empty one, so that a later check sees only a new
  // question. The answer true brings the 33 gems from the server.
  std::exchange(second.choice->answered, {})(true);
  EXPECT_EQ(Player().gems, 33);
  Player().gems = 44;
  second.calls = "";
  SavePlayer(CloudCopy::Soon);
  EXPECT_TRUE(second.Reported("sync done"));
  EXPECT_FALSE(second.choice->answered) << "the server knows whose copy it goes on from";
  second.services.reset();

  // The server's copy now comes from the second device, with 44 gems, while this folder still
  // holds the first one's.
  first.Start();  // is found again, and has been played on with
  Player().saveCount = 90;
  EXPECT_TRUE(WaitUntil([&] { return bool(first.choice->answered); })) << "neither device undoes the other's games";
  unsetenv("TUMBRO_SETTINGS");
}

}  // namespace
}  // namespace tumbro
