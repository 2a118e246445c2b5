/*
 * Runs the village screen from its scene file and checks the camera, the top bar, gem flights,
 * neighbour buttons, builders, the totem's board and the way to the map. Input goes through the
 * real pointers where gestures matter and straight to the handlers elsewhere. Most checks concern
 * what happens when two things overlap, such as a second claim during a flight or a second press
 * while clouds close. Progress has to be stored with OpenUntil before a village is entered,
 * because entering shows what is stored.
 */
#include "../VillageTest.h"

#include <fstream>
#include <sstream>

#include "persistence/Player.h"
#include "persistence/records/RewardKind.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "village/map/Map.h"
#include "village/screen/GemFlight.h"
#include "village/screen/Hammering.h"
#include "village/screen/TribeCelebration.h"
#include "village/screen/TribeGOSelector.h"
#include "village/screen/TribeNavigator.h"
#include "village/screen/VillageHud.h"
#include "village/screen/VisualPart.h"
#include "village/totem/TotemSigns.h"

namespace tumbro {
namespace {

class VillageScreenTest : public VillageTest {
 protected:
  void SetUp() override {
    VillageTest::SetUp();
    std::stringstream scene;
    // Puts the text of the scene file itself under the scene's name, so these tests see the
    // complete screen.
    scene << std::ifstream(The<Templates>().folder / "scenes/Tribe.xml").rdbuf();
    The<Templates>().Put("scenes/Tribe", scene.str());
    Player().tutorialPlayed = true;
    // One '1' for each tribe marks its reward as claimed, so no unclaimed reward is left on
    // entering.
    Player().newTribeRewardClaimed.assign(TribeManager::numberOfTribes, '1');
  }
  // Tribes below the given one are complete, and the given one is the newest that is open.
  // OpenUntil(2) stores "True|True|False" and so on, with bars between the entries and none at the
  // end.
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
  // Moves one finger along the way in ten steps of .02 seconds, then waits for the view to settle.
  // An empty way keeps the finger in place and so makes a tap.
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
    // Two swipes of nearly half the screen push the camera against its end on each side.
    for (float way : {-1.f, 1.f}) {
      Swipe({width / 2.f, height * .6f}, {way * width * .45f, 0});
      Swipe({width / 2.f, height * .6f}, {way * width * .45f, 0});
      // The land may be seen up to 180 beyond half the village's width, at 100 to a world unit and
      // halved again by scale. A width of 2000 gives (1000 + 180) / 200 = 5.9.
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
  // The finger starts on a building and travels left, so the view moves right. The building must
  // not take this for a tap.
  Swipe(OnScreen(building), {-300, 0});
  EXPECT_GT(Camera::Main()->node->WorldPosition().x, before + .5f);
  float dragged = Camera::Main()->node->WorldPosition().x;
  The<Pointers>().Wheel(OnScreen(building), 1);
  Wait(.5);
  EXPECT_LT(Camera::Main()->node->WorldPosition().x, dragged - .5f);
  EXPECT_EQ(opened, 0);
  // The same gesture without any travel is a tap and opens the building, which proves that the
  // earlier swipe did touch it.
  Swipe(OnScreen(building), {});
  EXPECT_EQ(opened, 1);
}

TEST_F(VillageScreenTest, GemsThatHaveFlownAreCounted) {
  Enter(0);
  Player().gems = 40;
  auto claim = [](int32_t gems, int32_t boosters) {
    // The player's gems rise at once, as in a real claim; the news merely starts the flight. The
    // counter has to arrive at 40 + 9 + 11 = 60, although the second claim comes during the first
    // flight.
    Player().gems += gems;
    std::vector<Reward> rewards;
    if (gems) rewards.push_back({RewardKind::Gem, gems});
    if (boosters) rewards.push_back({RewardKind::Smasher, boosters});
    The<VillageNews>().rewardClaimed.Raise(Building(elementsType::tree), rewards, false);
  };
  auto counted = [] { return The<World>().FindComponent<GemCounterUI>()->myText->text; };
  claim(9, 0);
  Wait(.3);
  claim(11, 0);
  Wait(5);
  EXPECT_FALSE(GemCreator::IsThereAnyGemCreator());
  EXPECT_EQ(counted(), "60");
  // Boosters alone start no flight of gems.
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
    The<VillageNews>().rewardClaimed.Raise(Building(elementsType::tree), {{RewardKind::Gem, 20}}, false);
    // Goes frame by frame to stop right when the last gems have left, for at most 600 frames or
    // ten seconds. A fixed wait could miss the short time in which the counter is still adding up.
    for (int frame = 0; frame < 600 && GemCreator::IsThereAnyGemCreator(); ++frame) application->Frame(1 / 60.f);
  };
  auto* counter = The<World>().FindComponent<GemCounterUI>()->node->Get<UISideMenu>();
  claimAndSeeLand();
  Wait(.1);  // the first ones are just being added up
  claimAndSeeLand();
  // The close that the first claim had coming must not take the counter away from the second.
  EXPECT_TRUE(counter->CheckState(UISideMenu::State::open));
  Wait(3);
  EXPECT_TRUE(counter->CheckState(UISideMenu::State::close));
}

TEST_F(VillageScreenTest, GemsFlyToTheCounterThatIsThere) {
  for (const char* language : {"Arabic", "English"}) {
    // The language decides the side on which the screen is laid out, so it is set before entering.
    // The counter must cover the wallet in both directions.
    The<Texts>().SetLanguage(language);
    EnterAndSee(0);
    auto* counter = The<World>().FindComponent<GemCounterUI>();
    counter->Open();
    Vec2 apart = counter->node->WorldPosition() - counter->wallet->node->WorldPosition();
    EXPECT_LT(apart.Length(), .05f) << language;
  }
}

TEST_F(VillageScreenTest, ButtonsLeadToOpenNeighbours) {
  OpenUntil(2);
  EnterAndSee(1);
  auto& navigator = *The<World>().FindComponent<TribeNavigator>();
  auto shows = [&](bool previous, bool next) {
    return navigator.previous->Active() == previous && navigator.next->Active() == next;
  };
  EXPECT_TRUE(shows(true, true));
  navigator.GotoNextTribe();
  // A press while the clouds close must not count as another step.
  navigator.GotoNextTribe();  // the clouds are closing
  Wait(2);
  EXPECT_EQ(Shown().Id(), 2);
  // Tribe 3 is still closed, so tribe 2 offers just the way back.
  EXPECT_TRUE(shows(true, false));
  navigator.GotoPrevious();
  Wait(2);
  navigator.GotoPrevious();
  Wait(2);
  EXPECT_EQ(Shown().Id(), 0);
  EXPECT_TRUE(shows(false, true));
}

TEST_F(VillageScreenTest, AFinishedVillageHasNoProgressBar) {
  auto shows = [] { return The<World>().FindComponent<VillageHud>()->tribeProgressSlider->node->Active(); };
  EnterAndSee(0);
  EXPECT_TRUE(shows());
  UpgradeAll();
  // The bar is taken away on the next entry, not during the visit that fills it.
  EXPECT_TRUE(shows()) << "it has just been filled";
  The<Scenes>().Load("Home");
  Wait(.1);
  EnterAndSee(0);
  EXPECT_FALSE(shows());
}

TEST_F(VillageScreenTest, BuildersLeaveWhenTheirWorkIsDone) {
  EnterAndSee(0);
  Own(100);
  TribeElements& statue = Building(elementsType::statue);
  statue.OnClickUpgrade();
  Wait(2);
  statue.node->Get<VisualPart>()->LiveABit();
  // The building is given a little life while its builders are at work, and the count must still
  // be two.
  EXPECT_EQ(The<World>().FindComponents<Hammering>().size(), 2u);
  Wait(2.5);
  EXPECT_EQ(statue.GetCurrentLevel(), 1);
  EXPECT_TRUE(The<World>().FindComponents<Hammering>().empty());
}

TEST_F(VillageScreenTest, TheTopBarHangsLowerOnTallScreens) {
  struct Case {
    int height, notch;
    float y;
  };
  EnterAndSee(0);
  // At a width of 1080 the bar drops by 97 once the height reaches 2160. A notch already takes
  // part of that: 60 leaves -37, and 120 is more than 97, so the bar stays at 0.
  for (const Case& each : {Case{2150, 0, 0}, {2160, 0, -97}, {2400, 60, -37}, {2400, 120, 0}}) {
    The<Screen>().Resize(1080, each.height, {0, 0, 1080, float(each.height - each.notch)});
    Wait(.1);
    EXPECT_EQ(The<World>().FindComponent<VillageHud>()->node->place.position.y, each.y) << each.height;
  }
}

TEST_F(VillageScreenTest, ATotemSellsItsTimeToWhoeverTappedIt) {
  constexpr auto totem = elementsType::totemPillar;
  BuildingData& data = The<TribesData>().tribes[0].buildings[3];
  // Without needs the totem can be started at once. Its 60 seconds outlast the test, so it can't
  // finish by itself.
  data.needs = {};
  data.totem = TotemData{.seconds = {{60, 60, 60, 60, 60}}, .gems = {{9, 9, 9, 9, 9}}};
  EnterAndSee(0);
  auto& board = *The<World>().FindComponent<BoardOfUpgrading>();
  EXPECT_FALSE(board.plank->node->Active());
  Building(totem).OnClickUpgrade();
  EXPECT_TRUE(board.plank->node->Active());
  // Starting the work shows the plank; the offer to finish comes with a tap on the totem and goes
  // with a tap elsewhere.
  EXPECT_FALSE(board.FinishNow->Active());
  Swipe(OnScreen(Building(totem)), {});
  EXPECT_TRUE(board.FinishNow->Active());
  Swipe({540, 500}, {});  // the sky
  EXPECT_FALSE(board.FinishNow->Active());
  // Exactly the price of 9 must be enough, and the level arrives with no time passing.
  Player().gems = 9;
  board.OnClickFinishNow();
  EXPECT_FALSE(board.plank->node->Active());
  EXPECT_EQ(Building(totem).GetCurrentLevel(), 1);
}

TEST_F(VillageScreenTest, ASelectorStaysBetweenItsEnds) {
  The<Templates>().Put("selector", R"(<Node name="selector">
    <TribeGOSelector go="GO" nextBtn="buttons/next" previousBtn="buttons/previous" navigationButton="buttons"/>
    <Node name="GO"><Node name="a"/><Node name="b"/></Node>
    <Node name="buttons"><FadeGroup/><Node name="next"/><Node name="previous"/></Node></Node>)");
  Node& node = The<Templates>().Make("selector", The<World>().Scene());
  auto& selector = *node.Get<TribeGOSelector>();
  Wait(.1);
  auto shown = [&] { return std::string(node.Child("GO")->Child("a")->Active() ? "a" : "b"); };
  // The selector starts at its last child, so there is no way on.
  EXPECT_EQ(shown(), "b");
  EXPECT_FALSE(selector.nextBtn->Active());
  selector.GoToNext();
  selector.GoToPrevious();
  // The second step back is one too many and must stay at "a".
  selector.GoToPrevious();
  EXPECT_EQ(shown(), "a");
  EXPECT_FALSE(selector.previousBtn->Active());
  selector.ShowButtons();
  EXPECT_TRUE(selector.navigationButton->touchable);
  Wait(3.4);
  EXPECT_FALSE(selector.navigationButton->touchable);
}

TEST_F(VillageScreenTest, ACompleteTribeLeadsToTheMap) {
  Enter(0);
  UpgradeAll();
  // The player goes on while the celebration is still due by itself. Both ways must end in the
  // same single dialog.
  The<TribeManager>().GotoNext();
  Wait(6);
  auto dialogs = The<World>().FindComponents<DialogTribeComplete>();
  ASSERT_EQ(dialogs.size(), 1u) << "also for who goes on at once";
  dialogs.front()->Back();
  Wait(.5);
  auto* map = The<World>().FindComponent<Map>();
  ASSERT_TRUE(map);
  // The map has to follow gems that change while it is open, not just show those it opened with.
  Player().gems = 1234;  // bought in the shop, over the map
  Wait(.1);
  EXPECT_EQ(map->txtGems->text, "1,234");
}

}  // namespace
}  // namespace tumbro
