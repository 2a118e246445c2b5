#include "../VillageTest.h"

#include <fstream>
#include <sstream>

#include "persistence/Player.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "village/map/Map.h"
#include "village/screen/GemFlight.h"
#include "village/screen/TribeCelebration.h"

namespace tumbro {
namespace {

class VillageScreenTest : public VillageTest {
 protected:
  void SetUp() override {
    VillageTest::SetUp();
    std::stringstream scene;
    scene << std::ifstream(The<Templates>().folder / "scenes/Tribe.xml").rdbuf();
    The<Templates>().Put("scenes/Tribe", scene.str());
    Player().tutorialPlayed = true;
    Player().newTribeRewardClaimed.assign(TribeManager::numberOfTribes, '1');
  }
  static void OpenUntil(int tribe) {
    std::string state;
    for (int id = 0; id < TribeManager::numberOfTribes; ++id) {
      state += (id ? "|" : "") + std::string(id < tribe ? "True" : "False");
      if (id < tribe) The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, id, "1", "5");
    }
    The<TribedataSaver>().SetString(StringDataTypes::TribeState, state);
  }
  void EnterAndSee(int tribe) {
    Enter(tribe);
    Wait(1);  // until the clouds have gone
  }
  void Swipe(Vec2 from, Vec2 way) {
    The<Pointers>().Down(0, from);
    Wait(.05);
    for (int i = 1; i <= 10; ++i) {
      The<Pointers>().Move(0, from + way * (float(i) / 10));
      Wait(.02);
    }
    The<Pointers>().Up(0, from + way);
    Wait(1);
  }
  static Vec2 OnScreen(TribeElements& building) { return Camera::Main()->ToScreen(building.node->WorldPosition()); }
};

TEST_F(VillageScreenTest, EveryScreenIsFilledWithLand) {
  struct Case {
    int width, height, tribe;
    float halfHeight;
  };
  OpenUntil(5);
  for (auto [width, height, tribe, halfHeight] :
       {Case{1080, 1920, 0, 4.8f}, Case{1080, 2340, 0, 5.95f}, Case{1080, 2340, 3, 5.15f}, Case{1536, 2048, 1, 5.15f},
        Case{1536, 2048, 5, 4.8f}, Case{1800, 2000, 0, 4}}) {
    SCOPED_TRACE(testing::Message() << width << 'x' << height << ", tribe " << tribe);
    The<Screen>().Resize(width, height);
    EnterAndSee(tribe);
    EXPECT_NEAR(Camera::Main()->halfHeight, halfHeight, .01f);
    for (float way : {-1.f, 1.f}) {
      Swipe({width / 2.f, height * .6f}, {way * width * .45f, 0});
      Swipe({width / 2.f, height * .6f}, {way * width * .45f, 0});
      float end = (Shown().data->width / 2 + 180) / 200;
      EXPECT_GE(Camera::Main()->View().left, -end - .01f);
      EXPECT_LE(Camera::Main()->View().right, end + .01f);
    }
  }
}

TEST_F(VillageScreenTest, AFingerThatTravelsLooksRoundAndTapsNothing) {
  OpenUntil(2);
  EnterAndSee(2);
  int opened = 0;
  The<VillageNews>().elementOpened.Add([&](TribeElements&) { ++opened; });
  TribeElements& building = Building(elementsType::shamanHouse);
  float before = Camera::Main()->node->WorldPosition().x;
  Swipe(OnScreen(building), {-300, 0});
  EXPECT_GT(Camera::Main()->node->WorldPosition().x, before + .5f);
  float dragged = Camera::Main()->node->WorldPosition().x;
  The<Pointers>().Wheel(OnScreen(building), 1);
  Wait(.5);
  EXPECT_LT(Camera::Main()->node->WorldPosition().x, dragged - .5f);
  EXPECT_EQ(opened, 0);
  Swipe(OnScreen(building), {});
  EXPECT_EQ(opened, 1);
}

TEST_F(VillageScreenTest, GemsThatHaveFlownAreCounted) {
  Enter(0);
  Player().gems = 40;
  auto claim = [](int32_t gems, int32_t boosters) {
    Player().gems += gems;
    The<VillageNews>().rewardClaimed.Raise(Building(elementsType::tree), RewardPack{{gems, boosters, 0, 0}}, false);
  };
  auto counted = [] { return The<World>().FindComponent<GemCounterUI>()->myText->text; };
  claim(9, 0);
  Wait(.3);
  claim(11, 0);
  Wait(5);
  EXPECT_FALSE(GemCreator::IsThereAnyGemCreator());
  EXPECT_EQ(counted(), "60");
  claim(0, 1);
  EXPECT_FALSE(GemCreator::IsThereAnyGemCreator());
  claim(5, 0);
  Wait(.3);
  The<Scenes>().Load("Home");
  Wait(.1);
  EXPECT_FALSE(GemCreator::IsThereAnyGemCreator()) << "left on the way";
}

TEST_F(VillageScreenTest, TheGemCounterStaysWhileGemsAreOnTheirWay) {
  Enter(0);
  auto claimAndSeeLand = [this] {
    The<VillageNews>().rewardClaimed.Raise(Building(elementsType::tree), RewardPack{{20, 0, 0, 0}}, false);
    for (int frame = 0; frame < 600 && GemCreator::IsThereAnyGemCreator(); ++frame) application->Frame(1 / 60.f);
  };
  auto* counter = The<World>().FindComponent<GemCounterUI>()->node->Get<UISideMenu>();
  claimAndSeeLand();
  Wait(.1);  // the first ones are just being added up
  claimAndSeeLand();
  EXPECT_TRUE(counter->CheckState(UISideMenu::State::open));
  Wait(3);
  EXPECT_TRUE(counter->CheckState(UISideMenu::State::close));
}

TEST_F(VillageScreenTest, ACompleteTribeLeadsToTheMap) {
  Enter(0);
  UpgradeAll();
  Wait(6);
  auto* dialog = The<World>().FindComponent<DialogTribeComplete>();
  ASSERT_TRUE(dialog);
  dialog->Back();
  Wait(.5);
  auto* map = The<World>().FindComponent<Map>();
  ASSERT_TRUE(map);
  Player().gems = 1234;  // bought in the shop, over the map
  Wait(.1);
  EXPECT_EQ(map->txtGems->text, "1,234");
}

}  // namespace
}  // namespace tumbro
