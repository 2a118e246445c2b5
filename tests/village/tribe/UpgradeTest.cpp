/*
 * Follows single buildings through an upgrade: the states before it, the payment, the new level,
 * the reward and the news about them. Own sets the shamo, OnClickUpgrade takes the price at once,
 * and the new level is there after 2.8 seconds of frames. The tests that kill the game in between
 * expect that nothing paid is lost and that nothing is charged or rewarded twice.
 */
#include "../VillageTest.h"
#include "analytics/HeardReports.h"
#include "engine/state/GameData.h"
#include "persistence/PlayerRecords.h"

namespace tumbro {
namespace {

using UpgradeTest = VillageTest;
using States = UpgradeManager::States;
constexpr auto statue = elementsType::statue;
constexpr auto tree = elementsType::tree;

States StateOf(TribeElements& building) {
  return building.upgradeManager.CurrentState();
}

TEST_F(UpgradeTest, ABuildingFollowsShamoAndTheOthers) {
  Enter(0);
  // The tree needs the statue's first level and its own price. Each shortage has a state, and so
  // have both together, so the test removes them one at a time.
  int32_t cost = Building(tree).upgradeManager.Cost();
  EXPECT_EQ(StateOf(Building(tree)), States::NoPreNoShamo);
  Own(cost - 1);
  EXPECT_EQ(StateOf(Building(tree)), States::NoPreNoShamo);
  Own(1000);
  EXPECT_EQ(StateOf(Building(tree)), States::NoPre);
  Building(tree).OnClickUpgrade();
  EXPECT_EQ(Red(), 1000) << "not ready: nothing happens";
  Upgrade(statue);
  EXPECT_EQ(StateOf(Building(tree)), States::readyToUpgrade);
  Own(cost - 1);
  EXPECT_EQ(StateOf(Building(tree)), States::NoShamo);
  Own(cost);
  EXPECT_EQ(StateOf(Building(tree)), States::readyToUpgrade) << "just enough is enough";
}

TEST_F(UpgradeTest, APaidUpgradeSurvivesAKillAtAnyMomentAndIsPaidOnce) {
  Enter(0);
  Own(60);
  // At 0 the kill comes right after the click, before another frame. The other moments lie within
  // the upgrade and around its end.
  for (double moment : {0., 1., 2.65, 3.}) {
    int level = Building(statue).GetCurrentLevel();
    int32_t cost = Building(statue).upgradeManager.Cost();
    // The 7 tell how often was paid: a forgotten payment would leave the whole price as well, and
    // a second one couldn't be covered.
    Own(cost + 7);
    Building(statue).OnClickUpgrade();
    if (moment > 0) Wait(moment);
    KillAndBeginAgain();
    Enter(0);
    Wait(2.8);
    EXPECT_EQ(Building(statue).GetCurrentLevel(), level + 1) << moment;
    EXPECT_EQ(Red(), 7) << moment;
    // Takes a waiting reward, so that the next round starts without one.
    Building(statue).rewardManager.PresentRewardToPlayer(false);
  }
}

TEST_F(UpgradeTest, ReportsCountARewardsGemsOnce) {
  std::string heard;
  // Replaced before Enter, so that it hears everything the village reports.
  Services::Current().Replace<EventAnalytics>(std::make_unique<HeardEvents>(heard));
  Enter(0);
  Own(1000000);
  while (Player().gems == 0 && Building(statue).HasNextLevel()) Upgrade(statue);
  ASSERT_GT(Player().gems, 0);
  // The spaces around the entry keep an amount of 1 from being found in 10.
  EXPECT_NE(heard.find(" gem:" + std::to_string(Player().gems) + ' '), std::string::npos) << heard;
  // The text belongs to this test and ends before the fixture does, so the application that writes
  // into it has to go first.
  application.reset();  // it reports to the end
}

TEST_F(UpgradeTest, AGameThatWaitsMeanwhileKeepsWhatIsLeft) {
  GameInProgress waiting;
  waiting.currentLevelNo = 1;
  waiting.boardMatrix.assign(10, std::vector<int32_t>(8));
  ASSERT_TRUE(The<IOManager>().SaveGameProgress(waiting));
  Enter(0);
  Own(Building(statue).upgradeManager.Cost() + 7);
  Building(statue).OnClickUpgrade();
  KillAndBeginAgain();
  // The waiting game carries its own count of shamo. Loading it must bring back the 7 that were
  // left, not the amount from before the upgrade.
  The<GameData>().shamoCacheAmount = The<IOManager>().LoadGameInProgress()->shamoCacheAmount;  // as the loader does
  The<ShamoManager>().LoadShamoDuringGameAndSpent();
  EXPECT_EQ(Red(), 7);
}

TEST_F(UpgradeTest, ARewardWaitsForThePlayerAndIsPaidOnce) {
  Enter(0);
  Own(60);
  int32_t gems = The<PlayerRecords>().userPref.gems;
  Building(statue).OnClickUpgrade();
  Wait(2.8);
  KillAndBeginAgain();
  Enter(0);
  ASSERT_TRUE(Building(statue).HasReward()) << "the first level always brings one";
  EXPECT_EQ(The<PlayerRecords>().userPref.gems, gems);

  int opened = 0;
  The<VillageNews>().elementOpened.Add([&](TribeElements&) { ++opened; });
  Building(statue).OnBeingClicked();
  EXPECT_EQ(opened, 0) << "the reward comes first";
  EXPECT_EQ(The<PlayerRecords>().userPref.gems, gems + 10);
  // Killed straight after the click: the gems must be in the record and the reward gone from it.
  KillAndBeginAgain();
  Enter(0);
  EXPECT_FALSE(Building(statue).HasReward());
  EXPECT_EQ(The<PlayerRecords>().userPref.gems, gems + 10);
}

TEST_F(UpgradeTest, TellsTheScreensInOrder) {
  Enter(0);
  std::vector<ElementChange> told;
  The<VillageNews>().elementChanged.Add([&](TribeElements& building, ElementChange change) {
    if (building.AreYou(statue)) told.push_back(change);
  });
  UpgradeAll();
  using Change = ElementChange;
  // Each level adds four changes, and the state that follows is entered before UpgradeComplete is
  // told. With five levels that makes 21.
  std::vector expected{Change::ReadyToUpgradeEnter};
  for (int level = 1; level <= lastLevel; ++level) {
    bool last = level == lastLevel;
    expected.insert(expected.end(),
                    {Change::ReadyToUpgradeExit, Change::UpgradeEnter,
                     last ? Change::FullUpgradeEnter : Change::ReadyToUpgradeEnter, Change::UpgradeComplete});
  }
  EXPECT_EQ(told, expected);
  // With no level left there is no price, which is told as -1, and no next icon.
  EXPECT_EQ(Building(statue).GetOverallInfo().shamoAmount, -1);
  EXPECT_EQ(Building(statue).GetMenuInfo().nextIcon, "");
}

TEST_F(UpgradeTest, TheMenuTellsWhatIsMissing) {
  Enter(0);
  Own(3);
  MenuInfo info = Building(tree).GetMenuInfo();
  ASSERT_EQ(info.prerequisites.size(), 1u);
  EXPECT_FALSE(info.prerequisites[0].isSatisfied);
  EXPECT_EQ(info.prerequisites[0].icon, "village/0/statue-1");
  EXPECT_EQ(info.shamos[0].currentShamo, 3);
  EXPECT_FALSE(info.shamos[0].IsSatisfied());
  EXPECT_EQ(info.uState, UpgradeUIState::Others);
  EXPECT_EQ(info.nextBonus, 1);
  EXPECT_EQ(Building(statue).GetMenuInfo().nextBonus, -1);
}

}  // namespace
}  // namespace tumbro
