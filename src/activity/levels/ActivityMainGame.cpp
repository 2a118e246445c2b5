/*
 * Runs one activity level from the start of its scene to its win. Begin has to come first, since
 * it fills the level and the referee that all later calls work on. Slides and destroyed bricks are
 * then reported one by one; the referee counts them, and the result goes out through the events
 * and the flags in GameData's activity state.
 */
#include "activity/levels/ActivityMainGame.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "engine/state/GameStake.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "platform/base/Services.h"

namespace tumbro {

void ActivityMainGame::Begin() {
  GameData& game = The<GameData>();
  auto& current = game.activity.currentActivityLevelConfig;
  if (!current) current.emplace();
  current->Init();
  // Init comes before the copy, so level_, the referee and the special bricks all start from the
  // config as Init leaves it.
  level_ = *current;
  referee_ = LevelReferee(level_);
  specialBricks_.SetCurrentLevelConfig(level_);
  plusStep5Count_ = 0;
  game.activity.showPlus5Popup = false;
  game.activity.activityMainGameSuccess =
      false;  // the level before may have been left in the very moment of its success
}

void ActivityMainGame::MoveBrick() {
  GameData& game = The<GameData>();
  --referee_.stepNumberCurrent;
  bool decided = game.gameOverActive || game.activity.activityMainGameSuccess;
  // A level already won or lost offers no more steps, even if this was the last one.
  if (referee_.stepNumberCurrent <= 0 && !decided) game.activity.showPlus5Popup = true;
  stepsChanged.Raise();
}

void ActivityMainGame::DestroyBrick(const Brick& brick, Vec2 position) {
  for (size_t goal : referee_.Count(brick)) goalCounted.Raise(goal, position);
  if (referee_.AllComplete()) Win();
}

// Saved in the moment that decides it: whatever the player does until the popup says so, the piece is won.
void ActivityMainGame::Win() {
  GameData& game = The<GameData>();
  // AllComplete stays true once the goals are reached, so each brick destroyed after that comes
  // here again. Without this line each would unlock another piece.
  if (game.activity.activityMainGameSuccess || game.gameOverActive) return;
  game.activity.activityMainGameSuccess = game.activity.needPlayPuzzleRewardAnimation = true;
  AllOrNothing whole;
  game.GetPuzzleSaveDataByID(game.activity.currentPuzzleArtId).unlockedPieceNum++;
  The<GameStake>().GiveEnergyBack();
  SavePlayer();
  The<GameNews>().activityLevelWon.Raise();
}

bool ActivityMainGame::BuySteps() {
  const PlusStep5Config& offer = GetCurrentPlusStep5Config();
  return Pay(offer.price, GemSinkSources::Plus5Step, [&] {
    The<GameStake>().AddSteps(offer.price);
    // Added, not set: an offer of 5 gives 5 steps at 0 left, but 4 at -1. The offer was picked
    // before the count below goes up, so price and steps belong together.
    referee_.stepNumberCurrent += offer.stepNum;
    ++plusStep5Count_;
    The<GameData>().activity.showPlus5Popup = false;
    stepsChanged.Raise();
  });
}

SpecialBrickConfig* ActivityMainGameOfBoard::GetSpecialBrickConfig() {
  return &The<ActivityMainGame>().Special();
}

int ActivityMainGameOfBoard::GetRemainingStepNum() {
  return The<ActivityMainGame>().Referee().stepNumberCurrent;
}

}  // namespace tumbro
