/*
 * Plays games by itself and measures how fast that goes. Play asks Choose for one move after
 * another; depending on the skill it is random, often one that fills a row, or the best of a
 * search two moves deep. That search works on copies of the board: Foresee makes the board that
 * follows a move, Judge gives it a worth, and JudgeBestReply looks one move further.
 */
#include "engine/levels/Bots.h"

#include <algorithm>
#include <chrono>

namespace tumbro {
namespace {

constexpr float chanceToSeeARow = .75f;  // of a careless player
constexpr size_t promisingMoves = 12;    // that a good player thinks on about
constexpr float lostGame = 10'000;

// Bricks of the row to come, which have no ids yet.
int32_t ForeseenId(const Brick& brick) {
  // Differs for each brick of the row, as lengths are 1 to 4: position 2 with length 3 adds 11,
  // position 3 with length 1 adds 13. Judge tells neighbours apart by their ids alone.
  return (1 << 28) + brick.xPosition * 4 + brick.brickLength;
}

int ClearFullRows(BoardMatrix& matrix) {
  int cleared = 0;
  for (int row = 0; row < matrix.Rows(); row++) {
    if (!matrix.RowFilled(row)) continue;
    // The row is only emptied; what lies above comes down with the next DropBricks.
    std::fill_n(matrix[row], BoardMatrix::columns, 0);
    cleared++;
  }
  return cleared;
}

void SettleFully(BoardMatrix& matrix) {
  // A fall can fill a row and a cleared row can let bricks fall, so both repeat until nothing is
  // cleared.
  do {
    rules::DropBricks(matrix);
  } while (ClearFullRows(matrix) > 0);
}

// The board after a move and the row that rises then.
void Foresee(const QuickGame& game, const BlockMovementInfo& move, BoardMatrix& matrix) {
  matrix = game.board.boardMatrix;
  rules::TryMovement(matrix, move);
  SettleFully(matrix);
  int top = matrix.Rows() - 1;
  // Moves every row up by one to free row 0, overwriting the top row. It copies from the end
  // because source and target overlap.
  std::copy_backward(matrix[0], matrix[top], matrix[top] + BoardMatrix::columns);
  std::fill_n(matrix[0], BoardMatrix::columns, 0);
  for (const Brick& brick : game.nextBrickList) {
    if (!brick.IsGap()) std::fill_n(matrix[0] + brick.xPosition, brick.brickLength, ForeseenId(brick));
  }
  SettleFully(matrix);
}

}  // namespace

// Short bricks and few gaps keep a board alive, and up to some height it may well be full. The weights were found by
// letting players with all kinds of them play.
float Judge(const BoardMatrix& matrix) {
  constexpr int goodHeight = 6;
  float worth = 0;
  int row = 0;
  for (; row < matrix.Rows() && !matrix.RowEmpty(row); row++) {
    const int32_t* cells = matrix[row];
    int gaps = cells[0] == 0;
    int bricks = cells[0] != 0;
    for (int column = 1; column < BoardMatrix::columns; column++) {
      // Only a change of id starts something new, so a gap of three cells counts once.
      if (cells[column] == cells[column - 1]) continue;
      (cells[column] == 0 ? gaps : bricks)++;
    }
    int filled = BoardMatrix::columns - matrix.EmptyCells(row);
    // With 2 bricks, 2 gaps and 5 filled cells a row is worth 12 + 9 - 1.8 - 13.75 = 5.45.
    worth += 12 + 4.5f * float(bricks) - .9f * float(gaps) - 2.75f * float(filled);
  }
  int high = std::max(0, row - goodHeight);
  // The loop ended at the first empty row, so `row` is the height. Height 9 costs 12 * 3 * 3 =
  // 108, and up to 6 costs nothing.
  return worth - 12 * float(high * high);
}

std::optional<BlockMovementInfo> Bot::Choose(const QuickGame& game) {
  const BoardMatrix& matrix = game.board.boardMatrix;
  rules::ListMovements(matrix, movements_);
  if (movements_.empty()) return {};
  if (skill_ == BotSkill::Good) return ChooseBest(game);
  if (skill_ == BotSkill::Careless && random_.Unit() < chanceToSeeARow) {
    // When no slide fills a row, a random move is made after all.
    if (auto filling = rules::FindSuggestedMovement(game.board, random_)) return filling;
  }
  return random_.Pick(movements_);
}

void Bot::Play(QuickGame& game, int mostMoves) {
  while (!game.IsOver() && game.moves < mostMoves) {
    std::optional<BlockMovementInfo> move = Choose(game);
    // A refused move ends the play, as trying on might never raise the move count.
    if (!move || !game.Move(move->id, move->stepsCount)) return;
  }
}

BlockMovementInfo Bot::ChooseBest(const QuickGame& game) {
  candidates_.clear();
  for (const BlockMovementInfo& move : movements_) {
    Foresee(game, move, trial_);
    candidates_.push_back({Judge(trial_), move});
  }
  size_t promising = std::min(candidates_.size(), promisingMoves);
  // Only the best at first glance get the second look, which tries every reply and costs far more.
  std::partial_sort(candidates_.begin(), candidates_.begin() + promising, candidates_.end(),
                    [](const Candidate& one, const Candidate& other) { return one.worth > other.worth; });
  candidates_.resize(promising);
  for (Candidate& candidate : candidates_) {
    // Made again because trial_ holds just one board, and the other candidates have overwritten
    // it.
    Foresee(game, candidate.move, trial_);
    candidate.worth = JudgeBestReply(trial_);
  }
  return std::max_element(candidates_.begin(), candidates_.end(),
                          [](const Candidate& one, const Candidate& other) { return one.worth < other.worth; })
      ->move;
}

float Bot::JudgeBestReply(const BoardMatrix& matrix) {
  // The large deduction puts a dead end behind moves that leave a reply, while dead ends still
  // compare with each other by their worth.
  float best = Judge(matrix) - lostGame;  // no reply
  // A brick in the top row counts as lost, so no replies are tried.
  if (!matrix.RowEmpty(matrix.Rows() - 1)) return best;
  rules::ListMovements(matrix, replies_);
  for (const BlockMovementInfo& reply : replies_) {
    replyTrial_ = matrix;
    rules::TryMovement(replyTrial_, reply);
    SettleFully(replyTrial_);
    best = std::max(best, Judge(replyTrial_));
  }
  return best;
}

BotFigures MeasureBots(const Levels& levels, double seconds) {
  using Clock = std::chrono::steady_clock;
  auto secondsSince = [](Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
  };

  QuickGame game(levels, 1);
  Bot bot(BotSkill::Hasty, 2);
  int64_t games = 0;
  int64_t moves = 0;
  Clock::time_point start = Clock::now();
  // The time is checked between games only, so the last one may run past `seconds`.
  while (secondsSince(start) < seconds) {
    game.Start();
    bot.Play(game, 1'000'000);
    games++;
    moves += game.moves;
  }
  double played = secondsSince(start);

  game.Start();
  std::vector<BrickFall> falls;
  ClearStep step;
  constexpr int steps = 1'000'000;
  start = Clock::now();
  // No moves are made here, so once the board has settled this times both rules on a board at
  // rest.
  for (int i = 0; i < steps; i++) {
    rules::FallFreeBricks(game.board, falls);
    rules::DestroyBricks(game.board, step, game.levelFlow);
  }
  // Games and moves per second, then nanoseconds per step: half a second for the million steps
  // gives 500.
  return {double(games) / played, double(moves) / played, secondsSince(start) / steps * 1e9};
}

}  // namespace tumbro
