/*
 * Opens the map over the Home scene and checks what it shows, which tribes it lets the player
 * enter, how it travels to a newly opened tribe and how clouds cover the changes of scene. The
 * tests write progress into the stored records or raise the news of a completed tribe before the
 * map is pushed, since that is what the map starts from. Waits are chosen to fall between the
 * steps of an animation, so their lengths are part of what is checked.
 */
#include "village/map/Map.h"

#include "persistence/PlayerRecords.h"
#include "platform/input/Pointers.h"
#include "shell/start/ActiveTribe.h"
#include "toolkit/dialogs/UILoader.h"
#include "village/VillageTest.h"
#include "village/clouds/CloudTribeController.h"
#include "village/clouds/VillageDoor.h"
#include "village/screen/TribeCelebration.h"

namespace tumbro {
namespace {

class MapTest : public VillageTest {
 protected:
  void SetUp() override {
    VillageTest::SetUp();
    // A village of just the scene and its door is enough here, and it keeps the rest of the
    // village screen out of these tests.
    The<Templates>().Put("scenes/Tribe", "<Node name='Tribe'><VillageScene/><VillageDoor/></Node>");
    The<PlayerRecords>().userPref.tutorialPlayed = true;
    The<Scenes>().Load("Home");
    Wait(.1);
  }

  // Writes both records that describe completed tribes. Complete(2) stores "True|True|" and a
  // level of "5" for tribes 0 and 1; tribe 2 is then the newest open one.
  static void Complete(int tribes) {
    std::string states;
    for (int id = 0; id < tribes; ++id) {
      states += "True|";
      The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, id, "1", "5");
    }
    The<TribedataSaver>().SetString(StringDataTypes::TribeState, states);
  }
  static Map& Open() { return *UILoader::Instance().PushDialog<Map>("village/Map"); }
  // Needs an open map. It throws instead of returning null, so a missing tribe fails the test with
  // a message.
  static MapElement& Tribe(int id) {
    for (auto* element : The<World>().FindComponents<MapElement>()) {
      if (element->tribeIndex == id) return *element;
    }
    throw std::logic_error("the map lacks a tribe");
  }
  // A hidden slider reads as an empty string, so one comparison covers both its visibility and its
  // text.
  static std::string Progress(int id) {
    MapElement& tribe = Tribe(id);
    return tribe.tribeUpgradeSlider->node->Active() ? tribe.tribeUpgradeSliderText->text : "";
  }
  static const std::string& Scene() { return The<Scenes>().Active(); }
};

TEST_F(MapTest, ShowsHowFarThePlayerIs) {
  struct Case {
    int complete, newest;
    const char* progress;
  };
  // With all 27 tribes complete the newest stays at index 26, as there is no further one to open.
  // It reads "5/25" because Complete stores a single level of 5 for it.
  for (const Case& now : {Case{0, 0, "0/20"}, {1, 1, "0/40"}, {5, 5, "0/25"}, {27, 26, "5/25"}}) {
    Complete(now.complete);
    Map& map = Open();
    EXPECT_TRUE(Pointers::At({540, 960})->node->GetInParents<Map>()) << "already on its way";
    Wait(.5);
    for (int id = 0; id < TribeManager::numberOfTribes; ++id) {
      EXPECT_EQ(Tribe(id).IsUnlocked(), id <= now.newest) << id << " of " << now.complete;
      EXPECT_EQ(Progress(id), id == now.newest ? now.progress : "") << id;
    }
    // The scroll position runs from 0 to 1 over 26 steps, so tribe 5 lies at 5/26, about 0.19.
    EXPECT_NEAR(map.scrollRect->Position().y, float(now.newest) / 26, .01f);
    map.Back();
    Wait(.5);
    EXPECT_FALSE(The<World>().FindComponent<Map>());
  }
}

TEST_F(MapTest, OnlyAnOpenTribeIsEntered) {
  Complete(2);
  Open();
  Wait(.5);
  Tribe(3).MapElementOnClick();
  EXPECT_TRUE(Tribe(3).lockedTextObj->Active());
  // The hint is still there after 9.9 seconds and gone after 10.1, which pins its life to about
  // ten seconds.
  Wait(9.9);
  EXPECT_TRUE(Tribe(3).lockedTextObj->Active());
  Wait(.2);
  EXPECT_FALSE(Tribe(3).lockedTextObj->Active());
  EXPECT_EQ(Scene(), "Home");

  Tribe(1).MapElementOnClick();
  Tribe(2).MapElementOnClick();  // too late
  Wait(1);
  EXPECT_EQ(Scene(), "Tribe");
  EXPECT_EQ(Shown().Id(), 1);
}

TEST_F(MapTest, ACompletedTribeOpensTheWayToTheNext) {
  Complete(2);
  // The news must come before the map opens. The map then rests at tribe 1, has scrolled to tribe
  // 2 after 2 seconds, unlocks it by 2.5 and has entered it by 4.
  The<VillageNews>().tribeCompleted.Raise(1);
  Map& map = Open();
  Wait(.4);
  EXPECT_FALSE(Tribe(2).IsUnlocked());
  EXPECT_NEAR(map.scrollRect->Position().y, 1 / 26.f, .001f);
  map.Back();  // the map is on its way
  Wait(1.6);
  EXPECT_NEAR(map.scrollRect->Position().y, 2 / 26.f, .001f);
  EXPECT_FALSE(Tribe(2).IsUnlocked());
  Wait(.5);
  EXPECT_TRUE(Tribe(2).IsUnlocked());
  Wait(1.5);
  EXPECT_EQ(Scene(), "Tribe");
  EXPECT_EQ(Shown().Id(), 2);
  // A flag left standing would send the next map on the same journey again.
  EXPECT_FALSE(The<MapUnlock>().OnTribeUp);
}

TEST_F(MapTest, ATribesEndThatWasMissedIsShownBeforeTheWayToTheNext) {
  Enter(0);
  UpgradeAll();
  for (bool seen : {false, true}) {  // killed before the picture of honour, and after it
    KillAndBeginAgain();
    The<Templates>().Put("scenes/Tribe", "<Node name='Tribe'><VillageScene/><VillageDoor/></Node>");
    The<Scenes>().Load("Home");
    Wait(.1);
    EXPECT_EQ(cards, 2) << "paid once";
    Open();
    Wait(1);
    auto* honour = The<World>().FindComponent<DialogTribeComplete>();
    // The first round still owes the player the honour dialog. In the second it has been seen, so
    // the map goes on to tribe 1 without it.
    ASSERT_EQ(honour != nullptr, !seen);
    EXPECT_FALSE(Tribe(1).IsUnlocked());
    if (honour) honour->Back();
    Wait(.2);
  }
  Wait(5);
  EXPECT_EQ(Scene(), "Tribe");
  EXPECT_EQ(Shown().Id(), 1);
  KillAndBeginAgain();
  EXPECT_FALSE(The<MapUnlock>().OnTribeUp) << "all has been seen";
}

TEST_F(MapTest, AfterTheLastTribeNothingIsLeftToOpen) {
  Complete(27);
  The<VillageNews>().tribeCompleted.Raise(26);
  Open();
  Wait(4);
  EXPECT_EQ(Scene(), "Home");
  Tribe(4).MapElementOnClick();
  Wait(1);
  EXPECT_EQ(Shown().Id(), 4);
}

TEST_F(MapTest, TheLastWishOfTheCloudsCounts) {
  std::string done;
  auto& clouds = CloudTribeController::Instance();
  // The second request arrives while the clouds are still closing. It replaces the first one's
  // callback, so "a" is never added.
  clouds.GotoState(cloudState::close, [&] { done += "a"; });
  Wait(.3);
  clouds.GotoState(cloudState::close, [&] { done += "b"; });
  Wait(2);
  EXPECT_EQ(done, "b");
  clouds.GotoState(cloudState::open, [&] { done += "c"; });
  Wait(2);
  EXPECT_EQ(done, "bc");
  EXPECT_FALSE(clouds.node->GetBelow<CloudCurtain>());
}

TEST_F(MapTest, CloudsPartForReadersFromTheRight) {
  The<Texts>().SetLanguage("Arabic");
  Wait(.1);
  CloudTribeController::Instance().GotoState(cloudState::wait, [] {});
  auto clouds = The<World>().FindComponents<Cloud>();
  // Without this check an empty list would let the loop below pass without testing anything.
  ASSERT_FALSE(clouds.empty());
  for (const Cloud* cloud : clouds) EXPECT_GT(cloud->node->place.position.x * cloud->way, 0);
}

TEST_F(MapTest, TheVillageIsLeftThroughClosedClouds) {
  Enter(0);
  Wait(1);
  Open();  // from here, too, the map's way back leads out of the village
  Wait(.5);
  The<World>().FindComponent<Map>()->Back();
  LeaveVillage();  // already on its way
  Wait(.5);
  EXPECT_EQ(Scene(), "Tribe");
  bool covered = false;
  // The loader scene may be active just briefly, so the loop looks every .02 seconds, for at most
  // 1.2 seconds. One covered moment is enough.
  for (int frame = 0; frame < 60 && Scene() != "Home"; ++frame) {
    Wait(.02);
    covered |= Scene() == "LevelLoader" && CloudTribeController::Instance().Covers();
  }
  EXPECT_TRUE(covered);
  EXPECT_TRUE(The<World>().FindComponent<CloudCurtain>());
  Wait(1);
  EXPECT_EQ(Scene(), "Home");
  EXPECT_FALSE(The<World>().FindComponent<CloudCurtain>());
  EXPECT_FALSE(The<CloudPassage>().MapToGamePart);
}

}  // namespace
}  // namespace tumbro
