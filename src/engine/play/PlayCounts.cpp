/*
 * Keeps the player's counts of games and average score, and submits classic scores, by listening
 * to gameBegun and gameEnded. Nothing is counted until CountGames has added the listeners.
 */
#include "engine/play/PlayCounts.h"

#include "engine/play/GameData.h"
#include "engine/play/GameNews.h"
#include "persistence/IOManager.h"
#include "persistence/servers/GameCenterUtil.h"
#include "platform/scene/Services.h"

namespace tumbro {
namespace {

void CountStart(GameModeEnum mode, bool /*challenge*/) {
  GameData& game = The<GameData>();
  if (!game.board.IsActivity()) {
    // TimeBased games count as starts, but not in the session's number.
    if (mode != GameModeEnum::TimeBased) ++game.gameNoOfSession;
    ++game.CurrentUserPref().count_TotalGameStart;
  }
  The<IOManager>().SaveUserPref(game.CurrentUserPref(), false);
}

void CountEnd(const GameEnd& end) {
  bool counts = end.mode == GameModeEnum::Normal || end.mode == GameModeEnum::TimeBased;
  if (end.reason != GameEnd::Reason::GameOver || !counts) return;
  UserPref& player = The<GameData>().CurrentUserPref();
  if (end.mode == GameModeEnum::Normal) {
    double games = player.count_TotalGameEnd;
    // Weighs the old average by the count before this game: 3 games averaging 100 and a score of
    // 200 give (200 + 300) / 4 = 125. The fraction is cut off. The count may be raised only
    // afterwards.
    player.avg_Score = int32_t((end.score + player.avg_Score * games) / (games + 1));
  }
  ++player.count_TotalGameEnd;
  The<IOManager>().SaveUserPref(player, false);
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
