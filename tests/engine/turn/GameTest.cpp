/*
 * Plays whole games through the scene and checks that the rules' board and the bricks on show
 * agree. Most tests call Begin to get past the start screen, Load a board of their own, Rest until
 * it has settled, and then Drag and look at score, matrix and nodes. Others reload the scene,
 * start a second driver or run a game without a scene beside the visible one. State that a new
 * scene must start with is set before the scene is loaded.
 */
#include "engine/GameNews.h"
#include "engine/PlayedScene.h"
#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "engine/rules/Moves.h"
#include "engine/turn/GameLogic.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/TBDragToMoveCustom.h"
#include "persistence/Player.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Random.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

class GameTest : public PlayedScene {
 protected:
  // Slides whatever can slide, and looks at the board after each move.
  int PlayAnyhow(int mostMoves) {
    // The fixed seed makes each run play the same choices, so a failure can be repeated.
    Random random(3);
    std::vector<int32_t> movable;
    int moves = 0;
    while (moves < mostMoves && !game.board.levelOver && !HasFailure()) {
      rules::GetMovableBlocks(game.board.boardMatrix, movable);
      if (movable.empty()) break;
      int32_t brick = movable[random.Below(int(movable.size()))];
      MoveSpace space = *rules::GetMoveSpace(game.board, brick);
      // Goes left whenever there is room on that side and right only otherwise, by at least one
      // cell.
      Drag(brick, space.left > 0 ? -random.Range(1, space.left + 1) : random.Range(1, space.right + 1));
      if (!game.board.levelOver) ExpectBricksWhereTheyBelong();
      ++moves;
    }
    return moves;
  }
};

TEST_F(GameTest, ANewGameWaitsForItsStartScreen) {
  driver.Do("seconds 1");
  EXPECT_EQ(Hud().told, "start ");
  EXPECT_TRUE(game.board.boardMatrix.RowEmpty(0));
  Begin();
  EXPECT_FALSE(game.board.boardMatrix.RowEmpty(1)) << "level 1 keeps two rows";
  ExpectBricksWhereTheyBelong();
}

TEST_F(GameTest, AMoveFallsClearsScoresAndEarnsTheRowThatWasShown) {
  Begin();
  // Row 0 lacks only column 7. Brick 9 goes from column 5 to 7, falls into that gap and completes
  // the row, which scores 8, one for each cell. Brick 14 isn't part of the row and must survive.
  Load(R"({"rows": [[4,4,4,4,7,7,7,0],[0,0,0,0,0,9,0,0],[0,0,14,14,0,0,0,0]], "bricks": {}})");
  Rest();
  // Read before the move, since the move uses up the row that is announced here.
  auto next = driver.Do("board")["next"];
  int32_t newest = game.board.brickIdCounter;
  Drag(9, 2);
  EXPECT_EQ(game.board.currentScore, 8);
  EXPECT_FALSE(engine.FindBrick(4));
  EXPECT_FALSE(engine.FindBrick(9));
  EXPECT_TRUE(engine.FindBrick(14));
  int column = 0;
  for (int length : next) {
    int32_t id = game.board.boardMatrix[0][column];
    if (length > 0) {
      // Ids grow with the counter in steps of four, and the rest tells the length: 9 is one cell
      // long, 14 two, 7 three and 4 four. An id of at least four times the old counter therefore
      // belongs to a new brick.
      EXPECT_GE(id, newest * 4) << "a new brick at column " << column;
      EXPECT_EQ(BrickLengthOf(id), length);
    }
    // A zero stands for one empty cell, so it also moves on by a column. Lengths 2, 0, 3 would
    // begin at columns 0, 2 and 3.
    column += std::max(length, 1);
  }
  ExpectBricksWhereTheyBelong();
}

TEST_F(GameTest, WhatIsSeenNeverPartsFromTheRules) {
  Begin();
  // The lower bound keeps the test from passing on a game that ended almost at once, with hardly a
  // move checked.
  EXPECT_GT(PlayAnyhow(80), 3);
}

TEST_F(GameTest, EveryLevelMayBringStartingRows) {
  for (LevelItem& level : The<Levels>().levelListItem) {
    // An x continues the brick to its left, so each of the two rows holds two bricks. That makes
    // the four new ids expected below.
    if (!level.IsTutorial()) level.brickSetup = {{"1,0,0,0,0,3,x,x"}, {"4,x,x,x,0,2Blowing,x,0"}};
  }
  Begin();
  for (int level = 2; level < 8 && !game.board.levelOver; ++level) {
    // Reaching the target by hand spares playing the level. The first round goes from level 1 to
    // 2, so `level` is the one expected after the check.
    game.board.currentScore = game.Levels().CurrentLevelItem().targetLevelUpScore;
    game.Levels().CheckLevelUp(game.board);
    int32_t newest = game.board.brickIdCounter;
    driver.Do("seconds 3");
    EXPECT_EQ(game.board.currentLevel, level);
    EXPECT_GE(game.board.brickIdCounter, newest + 4);
    ExpectBricksWhereTheyBelong();
    PlayAnyhow(3);
  }
}

// Bots measure and balance the game that people play.
TEST_F(GameTest, OneSeedGivesTheSameBoardWithAndWithoutAScene) {
  // Drawn anew for each step: what only a scene draws, like the gems of a bonus brick, changes no row.
  auto seed = [](const Board& board) { return uint64_t(board.brickIdCounter) + 7; };
  // Both games seed their random numbers from their own brickIdCounter before each step. As long
  // as the counters agree the draws agree, however many numbers the scene has used in between.
  The<World>().During(Phase::Input, [&] { The<Random>().Seed(seed(game.board)); });
  Begin();
  Levels levels = GetLevels();
  QuickGame quick(levels, 0);
  quick.board = game.board;
  quick.levelDiff = game.levelDiff;
  quick.nextBrickList = game.nextBrickList;
  // The board, difficulty and upcoming row are copies already, so the level's data is loaded
  // without its starting rows, which would alter the copied board.
  quick.levelFlow.LoadLevelData(quick.board, quick.levelFlow.GetLevelItemToLoad(game.board.currentLevel, false),
                                LevelFlow::StartingRows::LeaveOut);
  Bot bot(BotSkill::Good, 3);
  for (int moves = 0; moves < 40; ++moves) {
    // The bot sees only the game without a scene, and its move is then made in both. Matrix, score
    // and queue are compared after each move, and ASSERT stops at the first difference because all
    // later ones would follow from it.
    auto move = bot.Choose(quick);
    ASSERT_TRUE(move);
    Drag(move->id, move->stepsCount);
    ASSERT_TRUE(rules::ObjectDragged(quick.board, move->id, move->stepsCount));
    // One move takes several steps, such as falling and clearing, and Step returns false when none
    // is left. The seed is renewed before each, as the scene does in its input phase.
    do {
      quick.random.Seed(seed(quick.board));
    } while (quick.Step());
    ASSERT_EQ(quick.board.boardMatrix, game.board.boardMatrix) << "after move " << moves;
    ASSERT_EQ(quick.board.currentScore, game.board.currentScore);
    ASSERT_EQ(quick.levelDiff.QueueToSave(), game.levelDiff.QueueToSave());
  }
  EXPECT_FALSE(game.board.levelOver);
}

TEST_F(GameTest, StonesVinesIceAndBirdsStayWhereTheRulesHaveThem) {
  game.board.gameMode = GameModeEnum::Activity;
  game.activity.currentActivityLevelConfig = {
      .stageRowConfig = {{3214, 0, 6221, 0, 1}, {4213, 0, 0, 5212, 0}, {6211, 1002, 0, 0, 3}},
      .eachGroupRowNum = 5,
      .rowNumMin = 3};
  // Mode and level config are set first, so that the newly loaded scene starts with them.
  The<LevelManager>().ResetScene();
  The<Scenes>().Load("LevelCommonScene");
  driver.Do("frames 2");
  Begin();
  EXPECT_GT(PlayAnyhow(40), 3);
}

TEST_F(GameTest, TheTutorialTakesOneMove) {
  game.tutorialMode = true;
  Player().tutorialPlayed = false;
  The<LevelManager>().ResetScene();
  The<Scenes>().Load("LevelCommonScene");
  driver.Do("seconds 1");
  // The brick that the tutorial wants moved is the one at row 1, column 5; the one at the bottom
  // left serves as the wrong choice.
  int32_t brick = game.board.boardMatrix[1][5], other = game.board.boardMatrix[0][0];
  BoardMatrix before = game.board.boardMatrix;
  driver.Do("drag " + std::to_string(other) + " 1");
  EXPECT_EQ(game.board.boardMatrix, before) << "no other brick lets itself be moved";
  engine.FindBrick(brick)->Get<TBDragToMoveCustom>()->SetEnabled(true);  // as the tutorial does at its first step
  driver.Do("drag " + std::to_string(brick) + " -1");
  driver.Do("seconds 0.2");
  EXPECT_EQ(game.board.boardMatrix, before) << "and that one only to the gap";
  // Three cells to the left is the one way accepted here. It completes a row, hence the score of 8
  // and the end of the tutorial mode.
  driver.Do("drag " + std::to_string(brick) + " -3");
  driver.Do("seconds 4");
  EXPECT_EQ(game.board.currentScore, 8);
  EXPECT_FALSE(game.tutorialMode);
  ExpectBricksWhereTheyBelong();
}

TEST_F(GameTest, AGameGoesOnWhereItWasKilled) {
  Begin();
  game.board.currentScore = 30;
  // A value that the running counter doesn't have, so that the score set by hand is saved too
  // while the board rests.
  game.now.brickIdCounter_LastSave = -1;
  Rest();
  BoardMatrix before = game.board.boardMatrix;
  auto queue = game.levelDiff.QueueToSave();

  Driver again(Setup(PrepareEngine));
  again.Do("frames 1");
  // Looked up again once the second driver runs, and compared with copies taken before it started,
  // not with the first game's live state.
  GameData& resumed = The<GameData>();
  EXPECT_EQ(resumed.board.boardMatrix, before);
  EXPECT_EQ(resumed.board.currentScore, 30);
  EXPECT_EQ(resumed.levelDiff.QueueToSave(), queue);
  again.Do("seconds 1");
  EXPECT_TRUE(resumed.gameCanRun) << "without a start screen";
  EXPECT_TRUE(The<BoardLock>().MayMove());
}

TEST_F(GameTest, ANewGameHasItsOwnRows) {
  Begin();
  // A queue of one odd row and a noted booster serve as traces of the old game. After the reload
  // neither may be left: the queue has ten rows and the cooldown list is empty.
  game.levelDiff.blockGroupQueue = {RowFromDigits("11111111")};
  game.levelDiff.NoteBoosterUse();
  The<Scenes>().Load("LevelCommonScene");  // for the village and back, say
  driver.Do("frames 2");
  EXPECT_EQ(game.levelDiff.blockGroupQueue.size(), 10u);
  EXPECT_TRUE(game.levelDiff.usedBoostersCooldown.empty());
}

TEST_F(GameTest, OnlyARunningClassicGameIsKept) {
  Begin();
  EXPECT_TRUE(The<IOManager>().SaveGameProgress());
  game.board.gameMode = GameModeEnum::TimeBased;
  EXPECT_FALSE(The<IOManager>().SaveGameProgress());
  game.board.gameMode = GameModeEnum::Normal;
  The<LevelManager>().ResetScene();
  EXPECT_FALSE(The<IOManager>().SaveGameProgress()) << "the player has left it";
  driver.Do("seconds 1");
  EXPECT_TRUE(game.board.boardMatrix.RowEmpty(0)) << "nothing rises any more";
}

TEST_F(GameTest, AnOverflowOffersARevivalToThoseWhoHavePlayedBefore) {
  // What an overflow leads to depends on the player's past and on this game. Without an ended game
  // there is no offer; with one there is, unless two revivals have been used already. A revival
  // that was declined goes straight to the end, whatever the count.
  struct {
    int gamesEnded;
    std::optional<Revival> revival;
    int revivals;
    const char* told;
  } cases[] = {
      {0, {}, 0, "crash "}, {1, {}, 0, "revival "}, {1, {}, 2, "crash "}, {1, Revival::Declined, 100, "over "}};
  Begin();
  for (auto& expected : cases) {
    SCOPED_TRACE(expected.told);
    Hud().told.clear();
    Player().count_TotalGameEnd = expected.gamesEnded;
    game.now.currentGameExtraRevivalPresented = false;
    // Play is held while the ten rows load, so the overflow isn't judged before the revival fields
    // below are set. The release lets the next frame decide.
    The<BoardLock>().Hold(Hud().startScreen, BoardLock::Play);
    Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0],[9,0,0,0,0,0,0,0],[13,0,0,0,0,0,0,0],[17,0,0,0,0,0,0,0],
      [21,0,0,0,0,0,0,0],[25,0,0,0,0,0,0,0],[29,0,0,0,0,0,0,0],[33,0,0,0,0,0,0,0],[37,0,0,0,0,0,0,0]]})");
    game.board.revival = expected.revival;
    game.board.revivalsUsedInThisGame = expected.revivals;
    The<BoardLock>().Release(Hud().startScreen);
    driver.Do("frames 1");
    EXPECT_EQ(Hud().told, expected.told);
  }
}

TEST_F(GameTest, APauseTakesTheBrickOutOfTheFinger) {
  Begin();
  Load(R"({"rows": [[1,0,0,0,0,0,0,0],[5,0,0,0,0,0,0,0]]})");
  Rest();
  BoardMatrix before = game.board.boardMatrix;
  Vec2 brick = BoxOnScreen(*engine.FindBrick(5)).Centre();
  auto at = [](const char* command, Vec2 place) {
    return std::string(command) + ' ' + std::to_string(place.x) + ' ' + std::to_string(place.y);
  };
  driver.Do(at("press", brick));
  driver.Do(at("move", brick + Vec2{300, 0}));
  driver.Do("frames 3");
  EXPECT_GT(engine.FindBrick(5)->place.position.x, 1) << "it follows the finger";
  // The lock comes while the finger is still down, and the finger lifts before the lock goes. The
  // brick must return to its old cell, not settle where it was shown.
  The<BoardLock>().Hold(Hud().startScreen, BoardLock::Play);
  driver.Do("frames 2");
  driver.Do("release");
  The<BoardLock>().Release(Hud().startScreen);
  Rest();
  EXPECT_EQ(game.board.boardMatrix, before);
  ExpectBricksWhereTheyBelong();
}

TEST_F(GameTest, AMoveIsNewsOnceItIsOver) {
  std::vector<int> combos;
  The<GameNews>().boardSettled.Add([&](int combo) { combos.push_back(combo); });
  Begin();
  // Brick 17 moves to column 3 and falls into the gap of row 1, which clears. Only then can 21
  // fall through column 7 into the gap of row 0, which clears as well. The second clearing counts
  // as a combo of 1.
  Load(R"({"rows": [[4,4,4,4,7,7,7,0],[11,11,11,0,16,16,16,16],[17,0,0,0,0,0,0,21]]})");
  Rest();
  Drag(17, 3);
  driver.Do("frames 2");
  EXPECT_EQ(combos, std::vector{1}) << "the row that it filled, and the one that another brick then fell into";

  // Nine rows stand here, and moving 5 by one cell completes none. The row that rises after the
  // move makes ten, which is an overflow, and the move is still reported, with combo 0.
  Load(R"({"rows": [[1,0,0,0,0,0,0,5],[9,0,0,0,0,0,0,0],[13,0,0,0,0,0,0,0],[17,0,0,0,0,0,0,0],[21,0,0,0,0,0,0,0],
    [25,0,0,0,0,0,0,0],[29,0,0,0,0,0,0,0],[33,0,0,0,0,0,0,0],[37,0,0,0,0,0,0,0]]})");
  Rest();
  Drag(5, -1);
  EXPECT_EQ(game.board.levelOver, LevelOver::ByOverflow);
  EXPECT_EQ(combos, (std::vector{1, 0})) << "also of the last move";
  EXPECT_FALSE(The<BoardLock>().MayMove()) << "no panel may open now";
}

TEST_F(GameTest, AChallengeClearsTheTopRowInPlaceOfAnAlarm) {
  Begin();
  std::string rows = "[1,0,0,0,0,0,0,0]";
  // Row 9 gets 4 * 9 + 1 = 37, so the present lies in the top row, the one to be cleared, and 33
  // lies just below it and stays.
  for (int row = 1; row < 10; row++) rows += ",[" + std::to_string(4 * row + 1) + ",0,0,0,0,0,0,0]";
  Load(R"({"rows": [)" + rows + R"(], "bricks": {"37": {"type": "Present"}}})");
  game.now.currentPresentObject = Reward{RewardKind::Gem, 5};
  game.gameChallengeMode = true;
  The<GameLogic>().ManageDangerZone();
  EXPECT_EQ(game.board.boardMatrix[9][0], 0);
  EXPECT_FALSE(engine.FindBrick(37));
  EXPECT_FALSE(game.now.currentPresentObject) << "another may come";
  EXPECT_TRUE(engine.FindBrick(33));
  EXPECT_EQ(game.board.FindFault(), "");
}

}  // namespace
}  // namespace tumbro
