// A totem of the old kind, in place of the first tribe's.
#include "../VillageTest.h"
#include "persistence/Player.h"
#include "platform/base/WallClock.h"
#include "village/shamo/WisdomManager.h"
#include "village/totem/TotemSigns.h"

namespace tumbro {
namespace {

using States = UpgradeManager::States;
constexpr auto totem = elementsType::totemPillar;
constexpr int hour = 3600;

// Real time plus an offset that the tests move, so that hours pass without waiting. The offset is
// static and outlives the clock object, which BuildOldTotem makes anew after a restart.
struct TurnedClock : WallClock {
  static inline std::chrono::seconds turned{};
  Moment Now() const override { return WallClock::Now() + turned; }
};

class TotemTest : public VillageTest {
 protected:
  void SetUp() override {
    // The offset would otherwise carry over from the test that ran before.
    TurnedClock::turned = {};
    VillageTest::SetUp();
    BuildOldTotem();
    Player().tribeTutorialShown = true;
  }
  void BuildOldTotem() {
    Services::Current().Replace<WallClock>(std::make_unique<TurnedClock>());
    // The totem is the fourth building of tribe 0. Without needs, only wisdom and time decide
    // about it. The change is made to the table in memory, so BeAway has to repeat it after each
    // restart.
    BuildingData& building = The<TribesData>().tribes[0].buildings[3];
    building.needs = {};
    // The first entry is the step to level 1: it costs no wisdom, takes an hour and 40 gems finish
    // it at once. The others cost 10 wisdom each. Only the last has a reward period, of a day.
    building.totem = TotemData{.wisdom = {{0, 10, 10, 10, 10}},
                               .seconds = {{hour, hour, hour, hour, hour}},
                               .gems = {{40, 40, 40, 40, 40}},
                               .rewardPeriod = {{0, 0, 0, 0, 24 * hour}}};
    The<TribesData>().rewardConditions = {
        {.id = 1, .endTime = "99", .limitationNumber = 9, .level = 6, .rewards = {{.count = 7, .probability = 100}}}};
  }
  void BeAway(int seconds) {
    The<TribeManager>().SaveTribesData(false);
    KillAndBeginAgain();
    BuildOldTotem();
    // Turned before Enter, so that the village finds the time already gone when it loads.
    TurnedClock::turned += std::chrono::seconds(seconds);
    Enter(0);
    Wait(1.1);
  }
  static TribeElements& Totem() { return Building(totem); }
  static States State() { return Totem().upgradeManager.CurrentState(); }
  void Raise(int levels) {
    for (int level = 0; level < levels; ++level) {
      Totem().OnClickUpgrade();
      TurnedClock::turned += std::chrono::seconds(hour);
      Wait(1.1);
    }
  }
};

TEST_F(TotemTest, WisdomPaysItAndNothingElse) {
  Enter(0);
  Own(1000);
  EXPECT_EQ(State(), States::readyToUpgrade) << "the first level is free";
  Raise(1);
  EXPECT_EQ(Totem().GetCurrentLevel(), 1);
  EXPECT_EQ(State(), States::NoShamo);
  Totem().OnClickUpgrade();
  EXPECT_EQ(State(), States::NoShamo);

  The<WisdomManager>().AddWisdom(12.5f);
  EXPECT_EQ(Totem().GetOverallInfo().shamoAmount, 10);
  // The second level takes 10 of the 12.5 and leaves 2.5, which must still be there after the
  // kill. The 1000 red shamo stay untouched.
  Totem().OnClickUpgrade();
  EXPECT_EQ(State(), States::Upgrding);
  EXPECT_EQ(Red(), 1000);
  KillAndBeginAgain();
  EXPECT_EQ(The<WisdomManager>().Wisdom(), 2.5f);
}

TEST_F(TotemTest, AnUpgradeGoesOnWhileNobodyLooks) {
  Enter(0);
  Totem().OnClickUpgrade();
  BeAway(hour / 2);
  EXPECT_EQ(State(), States::Upgrding);
  EXPECT_NEAR(Totem().upgradeManager.GetTimeInNeed(), hour / 2, 5);
  // The time that is left stays at half an hour: a negative absence neither adds to it nor
  // finishes the upgrade. The next absence is counted from the turned-back time, so half an hour
  // is enough.
  BeAway(-24 * hour);  // a clock that was turned back
  EXPECT_NEAR(Totem().upgradeManager.GetTimeInNeed(), hour / 2, 10);
  BeAway(hour / 2 + 10);
  EXPECT_EQ(Totem().GetCurrentLevel(), 1);
}

TEST_F(TotemTest, GemsFinishWhatIsLeftOnce) {
  Enter(0);
  Player().gems = 19;
  Totem().OnClickUpgrade();
  Totem().OnClickFinishUpgradeNow();
  EXPECT_EQ(State(), States::Upgrding) << "40 gems are missing";
  EXPECT_EQ(Player().gems, 19);
  // With half the hour gone, the 19 gems that were too few for 40 are enough. The second click
  // must find the upgrade finished and take nothing more.
  TurnedClock::turned += std::chrono::seconds(hour / 2);
  Totem().OnClickFinishUpgradeNow();  // for the other half
  Totem().OnClickFinishUpgradeNow();
  EXPECT_EQ(Player().gems, 0);
  KillAndBeginAgain();
  BuildOldTotem();
  Enter(0);
  EXPECT_EQ(Totem().GetCurrentLevel(), 1);
  EXPECT_EQ(Player().gems, 0);
}

TEST_F(TotemTest, ItsBoardKeepsBetweenTwoHeights) {
  Enter(0);
  auto& board = *Totem().node->GetBelow<BoardOfUpgrading>(true);
  auto mark = [&](const char* name, float height) {
    Node& made = board.node->Add(name);
    made.SetWorldPosition({0, height});
    return Ref(made);
  };
  board.lowerClamp = mark("lower", -1);
  board.upperClamp = mark("upper", 2);
  board.overridePositionsButton = true;
  // The -5 lies below the lower mark and is raised to -1, while the 3 stays although the upper
  // mark is at 2.
  board.SetupBoard({1, -5}, {1, 3});
  EXPECT_NEAR(board.FinishNow->WorldPosition().y, -1, .001f);
  EXPECT_NEAR(board.plank->node->WorldPosition().y, 3, .001f) << "nobody has asked for that";
}

TEST_F(TotemTest, AFinishedOneGivesARewardEachPeriod) {
  Enter(0);
  // Exactly four steps of 10, as the first is free.
  The<WisdomManager>().AddWisdom(40);
  Raise(lastLevel);
  EXPECT_TRUE(The<TribeManager>().IsTribeComplete(0));
  for (int reward = 1; reward <= 2; ++reward) {
    // 23 hours are short of the day, and 2 more complete it. The second round shows that the next
    // period is counted from the click that took the reward.
    BeAway(23 * hour);
    EXPECT_FALSE(Totem().HasReward());
    BeAway(2 * hour);
    ASSERT_TRUE(Totem().HasReward());
    BeAway(100 * hour);  // the store holds one
    int32_t gems = Player().gems;
    Totem().OnRewardClicked();
    EXPECT_EQ(Player().gems, gems + 7);
    EXPECT_FALSE(Totem().HasReward());
  }
}

}  // namespace
}  // namespace tumbro
