/*
 * Sets a game up, restores it from a save, moves it to its level and clears it away again. The
 * steps share the `GameData` service: `LoadScene` empties it, `LoadSavedGame` may fill its board
 * from the record, and `LoadLevel` then reads the board's level, so they must run in that order.
 * `ResetScene` does the clearing for a game that is being left and gives it a new id, which
 * `LoadScene` keeps. The tutorial's end goes through `ResetScene` as well when an interrupted game
 * still has its file.
 */
#include "engine/turn/LevelManager.h"

#include <algorithm>

#include "engine/GameNews.h"
#include "engine/levels/ContentTables.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/TutorialGameScene.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/TBDragToMoveCustom.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/sound/Sounds.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

// Commands and waits of the game before would act on bricks that have taken over the ids.
void ForgetAnimations() {
  The<AnimManager>().AnimQueue.clear();
  The<AnimTimingManager>().resetAnimList();
}

// Keeps the game mode while all else on the board starts anew. Without an activity level, overflow
// is off.
void ResetBoard(GameData& game) {
  const auto& activity = game.activity.currentActivityLevelConfig;
  game.board.Reset(game.board.gameMode, activity && activity->enableOverflow);
  game.now.dangerZoneList.clear();
  game.now.boardAlarmActive = false;
  game.now.lastRewardAdWatchedTime_PiggyBank = The<WallClock>().Now();
}

// The matrix must be filled before the features are read, because a feature whose brick isn't in
// it is dropped. Each saved row has to hold at least `BoardMatrix::columns` cells, and each
// feature's key must be a number.
void RestoreBoard(const GameInProgress& saved, Board& board) {
  board.boardMatrix = BoardMatrix(int(saved.boardMatrix.size()));
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    std::copy_n(saved.boardMatrix[row].begin(), BoardMatrix::columns, board.boardMatrix[row]);
  }
  for (const auto& [id, feature] : saved.currentLevelBrickFeatureList) {
    BrickFeature record = {std::stoi(id), feature.brickType, feature.brickColorId, feature.brickThemeTypeEnum};
    if (board.FindBrick(record.brickId).Exists()) board.brickFeatures.Add(record);
  }
  board.brickIdCounter = saved.brickIdCounter;
  board.currentLevel = saved.currentLevelNo;
  board.currentScore = saved.currentScore;
  board.revivalsUsedInThisGame = saved.revivalsUsedInThisGame;
}

}  // namespace

void LevelManager::LoadScene() {
  GameData& game = The<GameData>();
  ForgetAnimations();
  game.now = {.currentGameId = game.now.currentGameId};  // not every way out of the last one has forgotten it
  // Comes after `now` was replaced, or the time that it notes there would be lost.
  ResetBoard(game);
}

bool LevelManager::LoadSavedGame() {
  GameData& game = The<GameData>();
  // Takes the save out of the records, so a second call finds none and returns false.
  auto saved = std::exchange(The<PlayerRecords>().savedGameInProgress, {});
  if (!saved) return false;
  std::string fault = saved->FindFault();
  if (fault.empty()) {
    RestoreBoard(*saved, game.board);
    // The save is checked before it is copied, the board after it: the second check sees the cells
    // and features as the game will use them.
    fault = game.board.FindFault();
  }
  if (!fault.empty()) {
    LogError("the saved game can't go on: " + fault);
    // The board may be half restored by now, so it is emptied again and the game begins as a new
    // one.
    game.now = {.currentGameId = The<Random>().Guid()};
    ResetBoard(game);
    return false;
  }
  game.TakeUp(*saved);
  game.now.currentGameId = The<Random>().Guid();
  // No longer equal to the board's counter, which is how `Main::Rest` notices that a save is due.
  game.now.brickIdCounter_LastSave = -1;  // saved again as soon as the board rests

  game.levelDiff.GetLoadedNextRow(saved->nextVirtualRowQueue, The<Random>());
  LogInfo("Loaded Next Virtual Row");
  The<ShamoManager>().LoadShamoDuringGameAndSpent();
  return true;
}

void LevelManager::LoadLevel(bool resumed) {
  GameData& game = The<GameData>();
  if (!resumed) game.levelDiff.ResetProgressInMemory();  // a game left for the village has kept its rows
  LevelFlow& levels = game.Levels();
  // A restored board brings its own level: with 7 there, level 7 is loaded whatever the player's
  // record says. At 0 the record's `levelToLoad` decides.
  int levelNo = game.board.currentLevel > 0 ? game.board.currentLevel : Player().levelToLoad;
  const LevelItem& level = levels.GetLevelItemToLoad(levelNo, game.tutorialMode);
  using StartingRows = LevelFlow::StartingRows;
  levels.LoadLevelData(game.board, level, resumed ? StartingRows::LeaveOut : StartingRows::Lay);
  The<GameEngine>().ShowStartingRows();
}

void LevelManager::ShowLevelUps() {
  // The list is emptied before anyone hears of it, so a listener that gets here again doesn't
  // announce the same levels twice.
  auto levelUps = std::exchange(The<GameData>().Levels().levelUps, {});
  for (const LevelUp& levelUp : levelUps) The<GameNews>().levelUp.Raise(levelUp);
}

void LevelManager::ResetScene() {
  LogInfo("Reset Scene Called");
  GameData& game = The<GameData>();
  The<BoardLock>().End();
  ForgetAnimations();
  The<GameEngine>().RemoveAllBricks();
  game.now = {.currentGameId = The<Random>().Guid()};
  ResetBoard(game);
  game.levelDiff.ResetProgressInMemory();
  The<Sounds>().StopAllEffects();
}

ChLevelItem LevelManager::GetChLevelItemToLoad(int chLevelNo) const {
  return GetChLevels().LevelToLoad(chLevelNo);
}

// Adds up the bricks' probabilities level by level: weights of 20, 30 and 50 give a line with the
// sum 100. It judges nothing, a reader of the text must.
std::string LevelManager::TestLevelDataIntegrity() const {
  std::string text;
  for (const LevelItem& level : GetLevels().levelListItem) {
    int32_t sum = 0;
    for (const BrickTemplate& brick : level.brickList) sum += brick.probability;
    text += "Level: " + std::to_string(level.levelNo) + " Prob Sum:" + std::to_string(sum) + '\n';
  }
  LogInfo(text);
  return text;
}

void LevelManager::StartTutorialAnimation() {
  // At most one hand is shown: an earlier one goes first. It is found by the name given below, so
  // both places must use the same one.
  DestroyTutorialAnimation();
  Node* board = The<GameEngine>().bricks.Get();
  if (!board) return;
  The<Templates>().Make("engine/AnimTutorial"_template, *board, [](Node& hand) {
    hand.name = "TutorialAnimObject";
    hand.place.position = {5.219543f, .06089391f};
    hand.place.z = -4;
    hand.place.rotation = 25;
  });
}

void LevelManager::DestroyTutorialAnimation() {
  LogInfo("DestroyTutorialAnimation called");
  Node* board = The<GameEngine>().bricks.Get();
  Node* hand = board ? board->Child("TutorialAnimObject") : nullptr;
  if (hand) hand->world.Destroy(*hand);
}

void LevelManager::ShowTutorialThirdStep() {
  LogInfo("ShowTutorialThirdStep called");
  The<Templates>().Make("Prefabs/TutorialGameScene/CanvasTutorialSecondStep"_template, The<World>().Scene());
}

// Does nothing but log when the tutorial isn't on the screen. Otherwise the flags change before
// the news goes out and the player is saved, so that listeners and the file both find the tutorial
// finished.
void LevelManager::EndTutorialLogically() {
  TutorialGameScene& tutorial = The<TutorialGameScene>();
  if (!tutorial.IsShown()) return LogError("there is a problem in tutorial system in EndTutorialLogically");
  tutorial.StopContinueButton();
  DestroyTutorialAnimation();
  if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) clock->ResumeTimer();
  for (auto* drag : The<World>().FindComponents<TBDragToMoveCustom>()) drag->SetEnabled(true);
  GameData& game = The<GameData>();
  game.tutorialMode = false;
  Player().tutorialPlayed = true;
  The<GameNews>().tutorialFinished.Raise();
  SavePlayer();
  if (The<IOManager>().isThereGameInProgressFile()) GoOnWithSavedGame();
}

// It was left to see the tutorial again.
void LevelManager::GoOnWithSavedGame() {
  // The tutorial's bricks and animations must be gone before the scene changes, and the new game
  // id is drawn here.
  ResetScene();
  The<GameData>().next.currentSceneCommand.reset();
  The<Scenes>().Load("LevelLoader");
}

}  // namespace tumbro
