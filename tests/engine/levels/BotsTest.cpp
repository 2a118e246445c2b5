/*
 * Plays whole games without a scene, through QuickGame and Bot, to check the rules and the balance
 * of the levels over many moves. A seed fixes both the rows and the bot's choices, so a failure
 * can be repeated. The first test examines the board after every move, the second relies on the
 * seed, and the third compares how long two skills last.
 */
#include "engine/levels/Bots.h"

#include <gtest/gtest.h>

#include "engine/levels/ContentTables.h"

namespace tumbro {
namespace {

TEST(Bots, BoardStaysSoundThroughWholeGames) {
  Levels levels = GetLevels();
  for (int seed = 0; seed < 30; seed++) {
    QuickGame game(levels, seed);
    Bot bot(BotSkill::Careless, seed);
    while (!game.IsOver()) {
      int moves = game.moves;
      // Play takes the total number of moves to reach, not how many to add, so moves + 1 is a
      // single move.
      bot.Play(game, moves + 1);
      ASSERT_EQ(game.moves, moves + 1) << "stuck:\n" << game.board.PrintMatrix();
      ASSERT_EQ(game.board.FindFault(), "") << game.board.PrintMatrix();
      // Counts the records whose brick is still on the board. If a brick went and left its record
      // behind, Count would be larger.
      size_t bricks = 0;
      for (const BrickFeature& record : game.board.brickFeatures) {
        bricks += game.board.FindBrick(record.brickId).Exists();
      }
      ASSERT_EQ(game.board.brickFeatures.Count(), bricks);
    }
  }
}

TEST(Bots, SameSeedPlaysTheSameGame) {
  Levels levels = GetLevels();
  auto play = [&](int seed) {
    QuickGame game(levels, seed);
    // The same seed goes to the game and to the bot; both must repeat for the boards to match.
    Bot(BotSkill::Careless, seed).Play(game, 50);
    return game.board.PrintMatrix();
  };
  EXPECT_EQ(play(5), play(5));
  EXPECT_NE(play(5), play(6));
}

// What the level table promises: carelessness ends a game soon, thought doesn't.
TEST(Bots, ThoughtPaysOff) {
  Levels levels = GetLevels();
  int careless = 0;
  int good = 0;
  constexpr int games = 10;
  constexpr int mostMoves = 300;  // a quarter of an hour
  for (int seed = 0; seed < games; seed++) {
    for (BotSkill skill : {BotSkill::Careless, BotSkill::Good}) {
      QuickGame game(levels, seed);
      Bot(skill, seed).Play(game, mostMoves);
      (skill == BotSkill::Good ? good : careless) += game.moves;
    }
  }
  // These are whole-number averages: ten careless games must total under 1000 moves, and ten good
  // ones at least 2010 of the 3000 they are allowed.
  EXPECT_LT(careless / games, 100);
  EXPECT_GT(good / games, 200);
}

}  // namespace
}  // namespace tumbro
