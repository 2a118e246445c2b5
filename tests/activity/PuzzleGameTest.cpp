// The jigsaw, played with a finger.
#include "activity/home/TumbroBundleManager.h"
#include "activity/jigsaw/PuzzleGameMain.h"
#include "hud/GameScreen.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/application/DriverHost.h"
#include "platform/paint/Camera.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

class JigsawTest : public testing::Test {
 protected:
  ScratchFolder folder;
  std::unique_ptr<DriverHost> host;

  std::string Do(const std::string& command) {
    std::string answer = host->Answer(command);
    EXPECT_EQ(answer.find("\"error\""), answer.npos) << command << ": " << answer;
    return answer;
  }
  void Open() {
    host.reset();
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = "Home";
    setup.options.prepare = [] {
      PrepareGame();
      UserPref& player = Player();
      player.tutorialPlayed = player.welcomeGiftGiven = true;
      player.shamanRank = 6;
      player.currentActiveTheme = "activity";
      player.shareWithFriendsPopupLastOpenDate = DateTime::Now();  // no panel comes between
    };
    host = std::make_unique<DriverHost>(setup);
    Do("start");
    Do("seconds 1");
    Do("tap btnPuzzle");
    Do("seconds 1");
  }
  bool Waits(int piece) { return Do("tree tray").find("slot" + std::to_string(piece)) != std::string::npos; }
  // Out of its slot, to a place in the first picture, and let go there.
  void Draw(const std::string& from, const std::string& to) {
    Do("press " + from);
    Do("move " + from.substr(0, from.find(' ')) + " 330");
    Do("frames 1");
    Do("move " + to);
    Do("release");
  }
};

TEST_F(JigsawTest, OnlyWhatIsDrawnUpwardsLeavesTheTray) {
  Open();
  Draw("200 232", "200 400");  // far from its place: it slides back
  Do("seconds 2");
  EXPECT_TRUE(Waits(0));
  Do("press 200 232");
  Do("move 300 200");  // downwards
  EXPECT_EQ(Do("tree hand").find("\"piece\""), std::string::npos);
  Do("release");
  Do("press 200 232");
  Do("move 300 270");  // a flat way, but there is nothing to roll
  EXPECT_NE(Do("tree hand").find("\"piece\""), std::string::npos);
  Do("release");
  Draw("200 232", "540 980");
  Do("seconds 1");
  EXPECT_FALSE(Waits(0));
  Do("call CanvasPuzzle:PuzzleGameMain.ResetAll");
  Do("seconds 1");
  EXPECT_TRUE(Waits(0));
}

// The first layer is worth ten gems.
TEST_F(JigsawTest, AKillLosesNeitherAPieceNorItsLayersReward) {
  for (int frames : {0, 1, 3, 30}) {
    SCOPED_TRACE(frames);
    host.reset();
    std::filesystem::remove_all(folder.path);
    Open();
    Draw("200 232", "540 980");
    Do("seconds 1");
    Draw("200 232", "540 650");
    if (frames > 0) Do("frames " + std::to_string(frames));
    Do("kill");
    Open();
    EXPECT_FALSE(Waits(0) || Waits(1));
    EXPECT_EQ(Do("get PlayerRecords.UserPref.Gems"), "10");
  }
}

}  // namespace
}  // namespace tumbro
