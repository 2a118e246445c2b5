/*
 * Compares what the village's figures, building menu and explanation panel show with the building
 * tables and the chosen language. Read flattens the labels below a node into one line, so a single
 * comparison covers both texts and their order. The panels follow taps and upgrades of the
 * buildings, which the tests trigger directly.
 */
#include "platform/files/Preferences.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "village/VillageTest.h"
#include "village/figures/TribeElementUnderMenu.h"
#include "village/figures/TribeElementUpgradeBar.h"

namespace tumbro {
namespace {

class FiguresTest : public VillageTest {
 protected:
  // All texts that show, in their order.
  static std::string Read(const Node& node) {
    // An empty result means that no label below the node shows any text, which is how the tests
    // recognise a closed menu.
    std::string all;
    for (auto* label : node.AllBelow<Label>()) {
      if (!label->ShownText().empty()) all += (all.empty() ? "" : " | ") + label->ShownText();
    }
    return all;
  }
};

TEST_F(FiguresTest, TellWhatTheTableSaysOfTheTappedBuilding) {
  auto& buildings = The<TribesData>().tribes[0].buildings;
  // The entries belong to levels 1 to 5. At level 1 the tree makes 0 per hour and its next level
  // promises 120.
  buildings[2].production = {{0, 120, 150, 200, 250}};
  buildings[0].cost = buildings[2].cost = {{25, 35, 45, 55, 65}};
  Own(1000);
  Enter(0);
  Node& figures = The<Templates>().Make("village/BuildingFigures", The<World>().Scene());
  EXPECT_EQ(Read(figures), "");
  Building(elementsType::statue).OnBeingClicked();
  EXPECT_EQ(Read(figures),
            "Hare Stone | 0 P/h | > | 0 P/h | Production | 0 per hour | Shamo In Need | 25 | 1,000 | red");

  Upgrade(elementsType::statue);
  Building(elementsType::tree).OnBeingClicked();
  Upgrade(elementsType::tree);
  // Two first levels at 25 each leave 950 of the 1,000 red. The next level costs 35 and asks for
  // the Hare Stone at level 2, so the statue is upgraded first below.
  EXPECT_EQ(Read(figures),
            "Wishing Tree | 0 P/h | > | 120 P/h | 1.00 | > | 1.00 | Production | 120 per hour | Shamo bonus | 1% | "
            "Hare Stone | 2 | Shamo In Need | 35 | 950 | red");
  Upgrade(elementsType::statue);
  Upgrade(elementsType::tree);
  // At level 2 the tree makes 120 and level 3 promises 150, so both numbers now appear with an
  // arrow between them.
  EXPECT_NE(Read(figures).find("Production | 120 per hour | > | 150 per hour"), std::string::npos) << Read(figures);
}

TEST_F(FiguresTest, AMenuStandsBelowTheTappedBuilding) {
  Own(100);
  Enter(0);
  TribeElements& statue = Building(elementsType::statue);
  auto& menu = *The<Templates>().Make("village/UnderMenu", *statue.node).Get<TribeElementUnderMenu>();
  EXPECT_EQ(Read(*menu.node), "");
  statue.OnBeingClicked();
  EXPECT_EQ(Read(*menu.node), "Hare Stone | Level 0 | Build");
  EXPECT_TRUE(menu.SetActive("", "", "")) << "it is there already";
  menu.Upgrade();
  // The upgrade has to finish first; the menu then follows to level 1 and its button changes from
  // "Build" to "Upgrade".
  Wait(3);
  EXPECT_EQ(Read(*menu.node), "Hare Stone | Level 1 | Upgrade");
  The<TribeManager>().FadeOutActiveMenuInActiveTribe();
  Wait(.6);
  EXPECT_EQ(Read(*menu.node), "");
}

TEST_F(FiguresTest, ArabsReadTheShamosPictureFromTheRight) {
  for (auto [language, latin] : {std::pair{"Arabic", false}, {"Russian", true}, {"English", true}}) {
    // The language must be set before the panel is made, because the picture is checked right
    // after Make, with no time passing.
    The<Preferences>().SetText("language", language);
    Node& panel = The<Templates>().Make(UIPrefabs::panelInfo_shamoExplantion, The<World>().Scene());
    EXPECT_EQ(panel.Child("panel/shamos/latin")->Active(), latin) << language;
    EXPECT_EQ(panel.Child("panel/shamos/arabic")->Active(), !latin) << language;
  }
}

}  // namespace
}  // namespace tumbro
