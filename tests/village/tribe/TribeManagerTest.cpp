/*
 * Checks the village as a whole: which tribes are open, what goes into the saved records and what
 * comes back from them. Several tests change a tribe, call KillAndBeginAgain and enter again, so
 * that the second look sees only what was saved. Others write a record by hand before Enter,
 * because that is where the village takes it up. Own sets the shamo, and Upgrade and UpgradeAll
 * build with it.
 */
#include "../VillageTest.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/TribePref.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

using TribeManagerTest = VillageTest;

TribeManager& Valley() {
  return The<TribeManager>();
}

TEST_F(TribeManagerTest, TheTotemCompletesItsTribeAndOpensTheNext) {
  Enter(0);
  std::vector<int> told;
  The<VillageNews>().tribeCompleted.Add([&](int id) { told.push_back(id); });
  EXPECT_FALSE(Valley().SetActiveTribe(1));
  ScratchFolder killed;  // before the frame that completes it has ended
  // Copies the files in a frame where the tribe is complete already but its news hasn't been told.
  // The copy stands for a kill at that moment.
  The<World>().During(Phase::Paint, [&] {
    if (!told.empty() || !Valley().IsTribeComplete(0)) return;
    // Writes that are still under way have to end first, or the copy would miss them.
    The<FileSaver>().Wait();
    std::filesystem::copy(scratch.path, killed.path, std::filesystem::copy_options::recursive);
  });
  UpgradeAll();
  EXPECT_EQ(told, std::vector{0});
  EXPECT_EQ(cards, 2);
  EXPECT_EQ(Valley().LastTribeId(), 1);
  // Four buildings with five levels each. The next tribe has eight buildings, hence the 40 below.
  EXPECT_EQ(Valley().GetTribeCompletedUpgradeCount(0), 20);
  int32_t gems = Player().gems;

  KillAndBeginAgain();
  Enter(0);
  EXPECT_EQ(cards, 2) << "not again when it is seen again";
  EXPECT_TRUE(Valley().SetActiveTribe(1));
  EXPECT_EQ(Valley().GetTribeTotalUpgradeCount(1), 40);
  EXPECT_FALSE(Valley().SetActiveTribe(2));
  EXPECT_FALSE(Valley().SetActiveTribe(-1));
  EXPECT_FALSE(Valley().SetActiveTribe(27));

  // The running game has to end before the folders change places, so that whatever it still writes
  // goes to its own folder. Begin then starts from the copy.
  application.reset();
  std::swap(scratch.path, killed.path);
  Begin();
  int upgrades = Valley().GetTribeCompletedUpgradeCount(0);
  EXPECT_GE(upgrades, 19);
  // Both or neither: with 20 upgrades the gems are there too, with 19 they are not. Twenty without
  // the gems would mean that a kill can swallow the reward.
  EXPECT_EQ(upgrades == 20, Player().gems == gems) << "the last one comes with its reward";
}

TEST_F(TribeManagerTest, ACompleteTribeHandsOutWhatWasLeft) {
  Enter(0);
  UpgradeAll();
  // Two rewards, of 5 and of 2, are put into the record of a tribe that is complete. Entering it
  // pays all 7 without a click.
  The<TribeElementDataPacker>().WriteData(DataType::Reward, 0, "statue", "2~5|0|0|0~2|0|0|0");
  // Has to come between the write and Enter, so that the tribe is built again from the changed
  // record.
  Valley().ForgetTribe();
  int32_t gems = The<PlayerRecords>().userPref.gems;
  Enter(0);
  EXPECT_EQ(The<PlayerRecords>().userPref.gems, gems + 7);
}

TEST_F(TribeManagerTest, TheFirstVisitLeavesAWholeRecord) {
  Enter(0);
  auto text = [](StringDataTypes slot) { return The<TribedataSaver>().GetString(slot); };
  // An entry is tribe,building=level. Tribes count from 0 and buildings from 1.
  EXPECT_EQ(text(StringDataTypes::T_E_CurrentLevel), "0,1=0;0,2=0;0,3=0;0,4=0");
  // One word for each tribe, tribe 0 included, with a bar between them.
  std::string closed = "False";
  for (int id = 1; id < TribeManager::numberOfTribes; ++id) closed += "|False";
  EXPECT_EQ(text(StringDataTypes::TribeState), closed);
  EXPECT_TRUE(text(StringDataTypes::RewardConditions).starts_with("1|0"));
}

TEST_F(TribeManagerTest, ATribeThatIsClosedLeadsToTheNewestOpenOne) {
  Enter(5);
  EXPECT_EQ(Shown().Id(), 0);
  EXPECT_EQ(Valley().ActiveTribeId(), 0);
}

TEST_F(TribeManagerTest, ANewTribeWelcomesOnceWithABooster) {
  // Adds up all kinds, so the test holds whichever booster the welcome gives.
  auto boosters = [] {
    int count = 0;
    for (const Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) count += booster.count;
    return count;
  };
  int before = boosters();
  Enter(0);
  Valley().WelcomeToNewReward();
  EXPECT_EQ(boosters(), before) << "not in the first";
  UpgradeAll();
  before = boosters();
  Enter(1);
  Valley().WelcomeToNewReward();
  EXPECT_EQ(boosters(), before + 1);
  KillAndBeginAgain();
  Enter(1);
  Valley().WelcomeToNewReward();
  EXPECT_EQ(boosters(), before + 1);
}

TEST_F(TribeManagerTest, TreesAndTotemsAddToEveryGame) {
  Enter(0);
  EXPECT_EQ(The<ShamoManager>().Amplifier(), 0);
  UpgradeAll();
  EXPECT_EQ(The<ShamoManager>().Amplifier(), 3 + 4);
  KillAndBeginAgain();
  Enter(0);
  // The same sum as before the kill: it is neither lost nor added a second time on loading.
  EXPECT_EQ(The<ShamoManager>().Amplifier(), 3 + 4);
}

TEST_F(TribeManagerTest, DamagedEntriesCostNoMoreThanThemselves) {
  // A level of 9 is cut to 5, x counts as 0, and the entry without a key and the empty one are
  // passed over. Of the two entries for building 4 the first holds, so it has level 1 and not 5.
  The<TribedataSaver>().SetString(StringDataTypes::T_E_CurrentLevel, "0,1=9;0,2=x;rubbish;;0,3=2;0,4=1;0,4=5");
  The<TribedataSaver>().SetString(StringDataTypes::T_E_Upgrade, "0,1=;0,2=77_0;0,3=x");
  // The statue's reward has two fields where the totem's has four, so only the totem's is
  // accepted.
  The<TribedataSaver>().SetString(StringDataTypes::T_E_Reward, "0,statue=2~10|0;0,tree=9;0,totemPillar=2~7|0|0|0");
  The<TribedataSaver>().SetString(StringDataTypes::AnnouncerData, "~~");
  Enter(0);
  std::vector<int> levels;
  for (TribeElements* building : Shown().GetElements()) levels.push_back(building->GetCurrentLevel());
  EXPECT_EQ(levels, (std::vector{5, 0, 2, 1}));
  EXPECT_FALSE(Building(elementsType::statue).HasReward());
  EXPECT_TRUE(Building(elementsType::totemPillar).HasReward());
}

TEST_F(TribeManagerTest, TheCloudsRecordTakesTheVillagesPlace) {
  Enter(0);
  Own(60);
  Upgrade(elementsType::statue);
  TribePref& record = The<PlayerRecords>().tribe;
  record = {};
  record.stringData.resize(8);
  record.stringData[size_t(StringDataTypes::T_E_CurrentLevel)] = "0,1=4";
  // Raised while the village still shows its own level 1. Leaving for Home must not write that
  // over the 4 from the new record.
  The<PlayerNews>().tribeReplaced.Raise(record, true);
  The<Scenes>().Load("Home");
  Wait(.1);
  EXPECT_EQ(Valley().GetTribeCompletedUpgradeCount(0), 4) << "what was shown isn't saved over it";
}

TEST_F(TribeManagerTest, APreferenceWipesTheVillageOnce) {
  auto wipe = [](int wanted) {
    The<Preferences>().SetInt("TribeDataCleaner", wanted);
    The<Preferences>().Save();
  };
  Enter(0);
  Own(60);
  // A 0 wipes nothing: the statue built after it is still there at the next start.
  wipe(0);
  Upgrade(elementsType::statue);
  KillAndBeginAgain();
  EXPECT_EQ(Valley().GetTribeCompletedUpgradeCount(0), 1);
  wipe(1);
  // The expected count equals the index. The first start after the 1 was set finds 0 upgrades. The
  // second finds the statue built in between, since the same value doesn't wipe again.
  for (int start = 0; start < 2; ++start) {
    KillAndBeginAgain();
    EXPECT_EQ(Valley().GetTribeCompletedUpgradeCount(0), start);
    Enter(0);
    Own(60);
    Upgrade(elementsType::statue);
  }
}

TEST_F(TribeManagerTest, ANoticeWithoutItsRewardIsTakenDown) {
  The<TribedataSaver>().SetString(StringDataTypes::AnnouncerData,
                                  "~~0,1,RewardAvailable|STATUE has a reward;1,1,RewardAvailable|another tribe's~");
  The<Announcer>().ReloadDataAfterReadFromCloud();
  // Entering tribe 0 compares its notices with its buildings. The statue has no reward, so its
  // notice goes, while tribe 1 isn't entered and keeps its own.
  Enter(0);
  const std::string& notices = The<TribedataSaver>().GetString(StringDataTypes::AnnouncerData);
  EXPECT_EQ(notices.find("0,1,Reward"), notices.npos);
  EXPECT_NE(notices.find("1,1,Reward"), notices.npos);
}

TEST_F(TribeManagerTest, TheTableKeepsWhatOthersRelyOn) {
  const auto& tribes = The<TribesData>().tribes;
  ASSERT_EQ(tribes.size(), size_t(TribeManager::numberOfTribes));
  for (const TribeData& tribe : tribes) {
    // A tribe's id is its index, so the table can be indexed by id.
    EXPECT_EQ(&tribe, &tribes[size_t(tribe.id)]);
    EXPECT_EQ(tribe.buildings.size(), tribe.id == 0 ? 4u : tribe.id == 1 ? 8u : 5u);
    EXPECT_TRUE(tribe.Find(elementsType::totemPillar));
    for (const BuildingData& building : tribe.buildings) {
      EXPECT_EQ(tribe.Find(building.kind), &building) << "two of a kind in tribe " << tribe.id;
      // The distance between the pointers is the index, so ids run from 1 without gaps. The saved
      // records name buildings by these ids, so a new building belongs at the end of its tribe.
      EXPECT_EQ(building.id, 1 + &building - tribe.buildings.data());
      EXPECT_TRUE(The<Texts>().Has(tribe.NameKey(building)));
      EXPECT_GT(building.cost.At(1), 0);
      for (elementsType kind : building.needs.kinds) EXPECT_TRUE(tribe.Find(kind));
    }
  }
  const BuildingData& statue = *tribes[0].Find(elementsType::statue);
  EXPECT_TRUE(statue.needs.kinds.empty());
  EXPECT_LE(statue.cost.At(1), 60) << "the first tutorial gives 60";
  EXPECT_EQ(tribes[0].Find(elementsType::shamanHouse)->id, 2) << "the guide waits for it";
  EXPECT_LE(tribes[0].Find(elementsType::shamanHouse)->cost.At(1), FTUEManager::shamoInNeed);
}

TEST_F(TribeManagerTest, ArrowsShowWhereThePlayerCanUpgrade) {
  Announcer& board = The<Announcer>();
  EXPECT_FALSE(board.CanUpgradeSomewhere());
  Enter(0);
  Own(1000);
  EXPECT_TRUE(board.CanUpgradeIn(0));
  EXPECT_FALSE(board.CanUpgradeIn(1));
  KillAndBeginAgain();
  // Asked before any Enter, so the answer has to come from what was saved.
  EXPECT_TRUE(The<Announcer>().CanUpgradeIn(0)) << "also outside the village";
  Own(0);
  EXPECT_FALSE(The<Announcer>().CanUpgradeIn(0));
  EXPECT_FALSE(The<Announcer>().CanUpgradeSomewhere());
}

TEST_F(TribeManagerTest, TheGuideLeadsFromTheHouseToTheTotem) {
  FTUEManager& guide = The<FTUEManager>();
  The<PlayerRecords>().userPref.count_TotalGameEnd = 2;
  Enter(0);
  Own(89);
  EXPECT_FALSE(guide.ShowsArrows(0));
  // One shamo more than before starts the guide. It then goes on to step 1 with the click on
  // upgrade, to 2 when the upgrade ends, to 3 with the click on the house and to 4 once everything
  // is built.
  Own(90);
  EXPECT_TRUE(guide.ShowsArrows(0));
  TribeElements& house = Building(elementsType::shamanHouse);
  house.OnClickUpgrade();
  EXPECT_TRUE(guide.ShowsArrows(1));
  Wait(2.8);
  EXPECT_TRUE(guide.ShowsArrows(2));
  house.OnBeingClicked();
  EXPECT_TRUE(guide.ShowsArrows(3));
  UpgradeAll();
  EXPECT_EQ(guide.GetFTUEstep(), 4);
}

}  // namespace
}  // namespace tumbro
