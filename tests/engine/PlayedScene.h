// A whole game on the bare board, played by the driver in front of a HUD that only takes notes.
#pragma once
#include <gtest/gtest.h>

#include <fstream>

#include "engine/GameNews.h"
#include "engine/Prepare.h"
#include "engine/outside/GUIManager.h"
#include "engine/scene/BrickDesign.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "platform/application/Driver.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {

// Each call appends a word and a space to told, so a test can read the order of events as one
// string. The board is never touched; the only effect on play is the lock taken at the start
// screen.
struct FakeHud : GUIManager {
  std::string told;
  Object startScreen;
  // Both listeners capture this, so the HUD must stay alive at the same address for as long as
  // GameNews can call them.
  FakeHud() {
    The<GameNews>().levelUp.Add([this](auto&) { told += "level "; });
    // The number passed in is ignored and the list in GameData decides. When the danger is over
    // the list is empty and nothing is noted.
    The<GameNews>().dangerChanged.Add(
        [this](int) { told += The<GameData>().now.dangerZoneList.empty() ? "" : "alarm "; });
  }
  // Holds the board as a real start screen would. Begin has to release it with the same
  // startScreen object before moves are accepted.
  void ShowLevelStartModal() override {
    told += "start ";
    The<BoardLock>().Hold(startScreen, BoardLock::Play);
  }
  void FindAndAnimateCrashedBlocksForRevival() override { told += "revival "; }
  void FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) override { told += boardCleared ? "over " : "crash "; }
};

// The paths in Main's attributes name nodes of this same tree, so a node that is renamed or moved
// needs its path changed too.
constexpr const char* bareBoard = R"(
<Node name="LevelCommonScene" pictures="common game">
  <Node name="Main Camera" position="3.5 4.75"><Camera halfHeight="8.8"/></Node>
  <Node name="BoardMonster"/>
  <Node name="Board"><Node name="Bricks"/></Node>
  <Node name="TouchInputObject"><Gestures/><BrickGrip/></Node>
  <Node name="Main">
    <Main bricks="Board/Bricks" boardMonster="BoardMonster" touchInputObject="TouchInputObject"/>
    <GameEngineTimeBased/>
    <MoveSuggester/>
    <BoosterEvent/>
  </Node>
</Node>)";

class PlayedScene : public testing::Test {
 protected:
  // The order of these members matters: Setup reads folder.path while the driver is being built,
  // and the driver is destroyed before its folder.
  ScratchFolder folder;
  Driver driver;
  GameData& game = The<GameData>();
  GameEngine& engine = The<GameEngine>();

  explicit PlayedScene(void (*prepare)() = PrepareEngine) : driver(Setup(prepare)) {}

  Driver::Setup Setup(void (*prepare)()) const {
    Driver::Setup setup;
    setup.options.data = folder.path;
    setup.options.scene = "LevelCommonScene";
    // The caller's prepare goes first, so what follows wins over it, such as FakeHud taking the
    // place of the GUIManager. It is captured by value because Setup's parameter is gone by the
    // time this runs.
    setup.options.prepare = [prepare] {
      prepare();
      The<IOManager>().LoadPlayerRecords();
      The<Templates>().Put("scenes/LevelCommonScene", bareBoard);
      Services::Current().Replace<GUIManager>(std::make_unique<FakeHud>());
      The<GameData>().board.gameMode = GameModeEnum::Normal;
      Player().tutorialPlayed = true;
      The<PlayerRecords>().savedGameInProgress = The<IOManager>().LoadGameInProgress();
    };
    return setup;
  }

  // Throws std::bad_cast if a test has put a different GUIManager in place.
  static FakeHud& Hud() { return dynamic_cast<FakeHud&>(The<GUIManager>()); }
  Main& Loop() { return *The<World>().FindComponent<Main>(); }

  void Load(const std::string& board) {
    // The stream is a temporary that closes at the semicolon, so the file is complete before the
    // driver is told to read it.
    std::ofstream(folder.path / "board.json") << board;
    driver.Do("load board " + (folder.path / "board.json").string());
  }
  void Begin() {
    driver.Do("frames 1");
    The<BoardLock>().Release(Hud().startScreen);
    Rest();
  }
  // Until the board accepts a move, or the game has ended.
  void Rest() {
    // Two frames pass unconditionally, so that an idle flag left from before the move isn't taken
    // for the end of the turn. The loop then gives up after 600 more frames and the check below
    // fails.
    driver.Do("frames 2");
    for (int i = 0; i < 600 && !Loop().gameIdle && !game.board.levelOver; ++i) driver.Do("frames 1");
    EXPECT_TRUE(Loop().gameIdle || game.board.levelOver) << "the turn never ends";
  }
  void Drag(int32_t brick, int cells) {
    driver.Do("drag " + std::to_string(brick) + ' ' + std::to_string(cells));
    Rest();
  }

  // Everyone sees exactly the bricks that the rules know, where the rules have them.
  void ExpectBricksWhereTheyBelong() {
    size_t shown = 0;
    // A doomed node is still among the children, but it no longer counts as shown.
    for (const auto& node : engine.bricks->Children()) shown += node->tag == "Brick" && !node->Doomed();
    size_t known = 0;
    const BoardMatrix& matrix = game.board.boardMatrix;
    for (int row = 0; row < matrix.Rows(); ++row) {
      for (int column = 0; column < BoardMatrix::columns; ++column) {
        int32_t id = matrix[row][column];
        // A brick's id stands in each cell it covers, so it is counted at its leftmost cell only:
        // 7,7,7 is one brick.
        if (id == 0 || (column > 0 && matrix[row][column - 1] == id)) continue;
        ++known;
        Node* brick = engine.FindBrick(id);
        ASSERT_TRUE(brick) << id;
        EXPECT_EQ(brick->place.position, (Vec2{BrickX(column, BrickLengthOf(id)), float(row)})) << id;
      }
    }
    // The loop only notices bricks that are missing or misplaced. Comparing the totals catches
    // nodes and records left over from bricks that are gone.
    EXPECT_EQ(shown, known);
    EXPECT_EQ(game.board.brickFeatures.Count(), known);
  }
};

}  // namespace tumbro
