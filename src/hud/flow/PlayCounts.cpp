/*
 * Keeps the player's counts of started and ended games and the average score, and saves the
 * preferences after each change to them.
 */
#include "hud/flow/PlayCounts.h"

#include "engine/play/GameData.h"
#include "persistence/IOManager.h"
#include "persistence/servers/GameCenterUtil.h"
#include "platform/scene/Services.h"

namespace tumbro {
namespace {

void Save() {
  The<IOManager>().SaveUserPref(The<GameData>().CurrentUserPref(), false);
}

void CountStart() {
  GameData& game = The<GameData>();
  if (!game.board.IsActivity()) ++game.CurrentUserPref().count_TotalGameStart;
  Save();
}

}  // namespace

void PlayCounts::LogGamePlayStart(bool) {
  GameData& game = The<GameData>();
  // Counts plays of this session; timed games leave it alone.
  if (!game.board.IsActivity()) ++game.gameNoOfSession;
  CountStart();
}

void PlayCounts::LogGamePlayEnd(bool, int32_t currentScore) {
  UserPref& player = The<GameData>().CurrentUserPref();
  double games = player.count_TotalGameEnd;
  // With an average of 100 over 3 games, a score of 200 gives (200 + 300) / 4 = 125. The count
  // must go up afterwards, and as a double it keeps the product from overflowing.
  player.avg_Score = int32_t((currentScore + player.avg_Score * games) / (games + 1));
  ++player.count_TotalGameEnd;
  Save();
  The<GameCenterUtil>().SubmitSinglePlayerScore(currentScore);
}

void PlayCounts::LogTimedGamePlayStart(bool) {
  CountStart();
}

void PlayCounts::LogTimedGamePlayEnd(bool, int32_t) {
  ++The<GameData>().CurrentUserPref().count_TotalGameEnd;
  Save();
}

}  // namespace tumbro
