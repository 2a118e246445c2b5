/*
 * Checks that the results show a pointing hand when a shamo arrives, as long as tribeTutorialShown
 * is false. The hit is sent by hand through MapButtonReceiveHit.
 */
#include "hud/GameScreen.h"
#include "hud/results/ShamoFlight.h"
#include "persistence/ShamoManager.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

TEST_F(GameScreen, AHandComesWithTheShamoUntilThePlayerHasBuilt) {
  player.count_TotalGameEnd = 2;
  player.rewardTypesMemorised = "0";  // today's gift is taken: none comes before the hand
  player.lastTimeGameOpened = player.lastTimeGameOpenedandRewardsClaimed = DateTime::Now();
  The<ShamoManager>().AddShamo(100, shamo_type::red, true, {}, true);
  for (bool built : {false, true}) {
    player.tribeTutorialShown = built;
    Node* results = UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
    Pass(.1);
    results->GetBelow<MapButtonReceiveHit>()->OnReceive({});
    Pass(1);
    Node* hand = The<World>().Find("HandInCanvasGameOverFTUE");
    ASSERT_EQ(hand != nullptr, !built);
    // Once the player has built, hand is null, and the left side keeps it from being used.
    EXPECT_TRUE(built || hand->Get<Image>()->Enabled());
    // Removed at once, so that the second round can't find the first one's hand.
    The<World>().DestroyNow(*results);
  }
}

}  // namespace
}  // namespace tumbro
