/*
 * Listens to the news of games that begin and end, and updates the player's counts and average
 * score from it. Activity levels aren't counted as starts, and an end counts only when it is a
 * real game over.
 */
#include "engine/state/PlayCounts.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/servers/GameCenterUtil.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

void CountStart(GameModeEnum mode, bool /*challenge*/) {
  GameData& game = The<GameData>();
  if (!game.board.IsActivity()) {
    if (mode != GameModeEnum::TimeBased) ++game.gameNoOfSession;
    ++Player().count_TotalGameStart;
  }
  SavePlayer();
}

void CountEnd(const GameEnd& end) {
  bool counts = end.mode == GameModeEnum::Normal || end.mode == GameModeEnum::TimeBased;
  if (end.reason != GameEnd::Reason::GameOver || !counts) return;
  UserPref& player = Player();
  if (end.mode == GameModeEnum::Normal) {
    double games = player.count_TotalGameEnd;
    // The count rises only after this, since it must still be the number of games before. An
    // average of 100 over 3 games and a score of 200 give (200 + 300) / 4 = 125.
    player.avg_Score = int32_t((end.score + player.avg_Score * games) / (games + 1));
  }
  ++player.count_TotalGameEnd;
  SavePlayer();
}

void SubmitScore(const GameEnd& end) {
  bool classic = end.reason == GameEnd::Reason::GameOver && end.mode == GameModeEnum::Normal;
  if (classic) The<GameCenterUtil>().SubmitSinglePlayerScore(end.score);
}

}  // namespace

void CountGames() {
  GameNews& news = The<GameNews>();
  news.gameBegun.Add(CountStart);
  news.gameEnded.Add(CountEnd);
  news.gameEnded.Add(SubmitScore);
}

}  // namespace tumbro
