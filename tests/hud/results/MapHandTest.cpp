#include "hud/GameScreen.h"
#include "hud/results/ShamoFlight.h"
#include "persistence/ShamoManager.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "village/clouds/VillageDoor.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, AHandComesWithTheShamoUntilThePlayerHasBuilt) {
  player.count_TotalGameEnd = 2;
  The<ShamoManager>().AddShamo(100, shamo_type::red, true, {}, true);
  for (bool built : {false, true}) {
    player.tribeTutorialShown = built;
    Node* results = UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
    Pass(.1);
    results->GetBelow<MapButtonReceiveHit>()->OnReceive({});
    Pass(1);
    Node* hand = The<World>().Find("HandInCanvasGameOverFTUE");
    ASSERT_EQ(hand != nullptr, !built);
    EXPECT_TRUE(built || hand->Get<Image>()->Enabled());
    The<World>().DestroyNow(*results);
  }
}

TEST_F(GameScreen, TheWayOutOfTheVillageLeadsHomeAfterAnyGame) {
  player.tribeTutorialShown = true;
  player.currentActiveTheme = "winter";
  game.board.levelOver = true;
  game.gameOverActive = true;
  UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
  Pass(1);
  EXPECT_FALSE(game.next.currentSceneCommand) << "it would start whatever is loaded next";
  game.next.currentSceneCommand = {SceneCommandEnum::LoadActivityMode};  // stays after a picture's level
  EnterTribe(0);
  Pass(4);
  ASSERT_EQ(The<Scenes>().Active(), "Tribe");
  LeaveVillage();
  Pass(4);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

}  // namespace
}  // namespace tumbro
