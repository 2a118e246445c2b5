/*
 * Plays a level in a QuickGame with its own referee until the goals are reached, the board is over
 * or the steps are used up. For each step Choose lists the slides and tries them through Foresee
 * and Settle on copies of board and referee, so the real ones change only by the chosen move. The
 * lists and the random numbers are members shared by these methods, so one player can't play two
 * levels at the same time.
 */
#include "activity/levels/LevelPlayer.h"

#include <limits>

#include "engine/levels/ActivityTargets.h"
#include "engine/levels/Bots.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Moves.h"

namespace tumbro {
namespace {

constexpr float chanceToSeeARow = .75f;  // of a careless player
constexpr float allGoals = 400;          // what reaching all of them is worth beside a good board

float ShareReached(const LevelReferee& referee) {
  float share = 0;
  // A goal of 4 with 1 reached gives .25; beside a completed goal the mean is .625, worth 250 of
  // the 400 points. Without goals this isn't reached, since AllComplete is true at once and Play
  // ends.
  for (const LevelGoal& goal : referee.goals) share += 1 - float(goal.Remaining()) / float(goal.target.target);
  return share / float(referee.goals.size());
}

}  // namespace

std::optional<int> LevelPlayer::Play(const LevelConfig& level, uint64_t seed, int mostSteps) {
  special_.SetCurrentLevelConfig(level);
  QuickGame game(levels_, level, special_, seed);
  // Starts afresh for each play, so what an earlier one has drawn doesn't matter.
  random_.Seed(seed + 1);
  LevelReferee referee(level);
  game.targetCleared = [&](const Brick& brick) { referee.Count(brick); };
  while (!referee.AllComplete()) {
    // The loop asks for the goals first, so a step that reaches the last one counts as won even if
    // it was the last allowed.
    if (game.IsOver() || game.moves >= mostSteps) return {};
    auto move = Choose(game, referee);
    if (!move || !game.Move(move->id, move->stepsCount)) return {};
  }
  return game.moves;
}

std::optional<BlockMovementInfo> LevelPlayer::Choose(const QuickGame& game, const LevelReferee& referee) {
  rules::ListMovements(game.board, movements_);
  if (movements_.empty()) return {};
  bool good = skill_ == Skill::Good;
  size_t any = size_t(random_.Below(int(movements_.size())));
  if (!good && random_.Unit() > chanceToSeeARow) return movements_[any];

  std::optional<BlockMovementInfo> best;
  float mostWorth = std::numeric_limits<float>::lowest();
  Outcome outcome;
  for (size_t i = 0; i < movements_.size(); ++i) {
    // Starts at a random place and wraps around: of 5 moves, from 3, come 3, 4, 0, 1, 2. Only a
    // greater worth replaces the best, so among equals the first seen wins, and that shouldn't
    // always be the front of the list.
    const BlockMovementInfo& move = movements_[(any + i) % movements_.size()];
    Foresee(game, referee, move, outcome);
    if (!good && outcome.rowsCleared > 0) return move;
    float worth = Judge(outcome.board.boardMatrix) + allGoals * ShareReached(outcome.referee);
    if (worth > mostWorth) best = move;
    mostWorth = std::max(worth, mostWorth);
  }
  return good ? best : movements_[any];
}

// A careless player looks only as far as the move itself, a good one sees the row that rises then.
void LevelPlayer::Foresee(const QuickGame& game, const LevelReferee& referee, const BlockMovementInfo& move,
                          Outcome& outcome) {
  // The same outcome serves for every move, so this also sets rowsCleared back to 0.
  outcome = {game.board, referee};
  rules::ObjectDragged(outcome.board, move.id, move.stepsCount);
  Settle(outcome);
  if (skill_ == Skill::Careless) return;
  PresentRules presents;
  rules::CreateRowWithNextRow(outcome.board, game.nextBrickList, presents, random_, push_);
  Settle(outcome);
}

void LevelPlayer::Settle(Outcome& outcome) {
  LevelRules rules;
  // Falling is tried first, and rows are cleared only when nothing falls any more. A clearing can
  // let bricks fall again, so this goes on until neither happens.
  while (rules::FallFreeBricks(outcome.board, falls_) || rules::DestroyBricks(outcome.board, step_, rules)) {
    for (const BoardEvent& event : step_.events) {
      for (const Brick& target : TargetsClearedBy(event, outcome.board)) outcome.referee.Count(target);
    }
    // The targets above are looked up on the board, so its removed bricks may be forgotten only
    // after the counting.
    rules::ForgetRemovedBricks(outcome.board, step_);
    outcome.rowsCleared += step_.rowsCleared;
    step_.Begin();  // a fall leaves it as it was
  }
}

}  // namespace tumbro
