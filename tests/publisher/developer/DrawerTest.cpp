// The developers' drawer, with the tools of all folders.
#include "shell/developer/DeveloperDrawer.h"

#include "analytics/TGAnalytics.h"
#include "hud/GameScreen.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/widgets/Button.h"

namespace tumbro {
namespace {

// The parameter is the scene to start in, so the whole drawer is tried once in each scene listed
// below.
struct DrawerTest : GameScreen, testing::WithParamInterface<const char*> {
  DrawerTest() : GameScreen(GameModeEnum::Normal, GetParam()) {
    The<DeploymentSettings>().AbTests = {{"test", 1}};  // the sample reports ask for it
    The<TGAnalytics>().ResetAbTests();
    Pass(2);
  }
};

INSTANTIATE_TEST_SUITE_P(Scenes, DrawerTest, testing::Values("Home", "LevelCommonScene", "Tribe"));

TEST_P(DrawerTest, EveryToolWorks) {
  std::string tool;
  // Holds tool by reference, so a fault that comes while time passes names the button clicked
  // last.
  The<World>().fault = [&](const std::string& what) { ADD_FAILURE() << tool << ": " << what; };
  for (auto& group : The<DeveloperDrawer>().groups) {
    for (auto& addRow : group.rows) {
      // Hangs under Kept() and not in the scene, because later buttons still have to be clicked
      // after an earlier tool has run.
      Ref<Node> row = The<World>().Kept().Add("row");
      addRow(*row);
      for (Button* button : row->AllBelow<Button>()) {
        tool = group.name + ": " + button->node->name;
        button->Click();
        Pass(.3);
      }
      The<World>().Destroy(*row);
    }
  }
}

}  // namespace
}  // namespace tumbro
