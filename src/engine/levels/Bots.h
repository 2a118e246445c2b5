// Players of several skills. They balance the levels and measure the rules.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/levels/MoveSearch.h"
#include "engine/levels/QuickGame.h"

namespace tumbro {

enum class BotSkill {
  Hasty,     // slides any brick anywhere
  Careless,  // fills a row when it happens to see how, else slides anything
  Good,      // weighs every slide with the row that comes next and the best slide after it
};

class Bot {
 public:
  Bot(BotSkill skill, uint64_t seed) : skill_(skill), random_(seed) {}

  // Nothing when no brick can move.
  std::optional<BlockMovementInfo> Choose(const QuickGame&);
  // Until the game is over or that many moves have been made.
  void Play(QuickGame&, int mostMoves);

 private:
  struct Candidate {
    float worth;
    BlockMovementInfo move;
  };

  BlockMovementInfo ChooseBest(const QuickGame&);
  float JudgeBestReply(const BoardMatrix&);

  BotSkill skill_;
  Random random_;
  std::vector<BlockMovementInfo> movements_, replies_;
  std::vector<Candidate> candidates_;
  BoardMatrix trial_, replyTrial_;
};

// What a board is worth to whoever wants to play on for long.
float Judge(const BoardMatrix&);

struct BotFigures {
  double gamesPerSecond;            // whole games of the Hasty bot
  double movesPerSecond;            // its moves, with all that follows from them
  double nanosecondsASettlingStep;  // one fall and one look for full rows, on a board at rest
};

// One core, for about that long.
BotFigures MeasureBots(const Levels&, double seconds = 1);

}  // namespace tumbro
