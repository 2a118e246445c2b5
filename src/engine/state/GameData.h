// The game that is being played, as the turn loop and all screens share it.
#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "engine/levels/LevelDiff.h"
#include "engine/levels/NewRows.h"
#include "engine/rules/Board.h"
#include "engine/state/ChallengeData.h"
#include "engine/state/SceneCommand.h"
#include "persistence/Reward.h"
#include "persistence/records/PresentObject.h"
#include "platform/base/Describe.h"
#include "platform/base/Ref.h"
#include "platform/base/WallClock.h"
#include "platform/files/Bytes.h"

namespace tumbro {

class LevelFlow;
struct GameInProgress;
struct PuzzleSaveData;

// What the board's lock says, to be read among the game's values.
struct GameCanRun {
  static Type Describe();
  operator bool() const;
};

// A game's results are up. They stay until their scene goes.
class GameOverActive {
 public:
  static Type Describe();
  operator bool() const { return bool(mark_); }
  void operator=(bool);

 private:
  Ref<Object> mark_;  // in the scene
};

// One game, from its first row to its end. A new one is `now = {}`.
struct ThisGame {
  std::string currentGameId;

  // What survives a kill. `kept` in GameData.cpp knows each one's place in the game's file.
  bool helperSpiritRewardActive = false;  // replaces the next game over
  int32_t shamanCurrentSkillProgress = 0;
  int32_t numberOfCurrentSuggestion = 0;
  int32_t shamoCollectedDuringGame = 0;
  int32_t shamoSpentDurinGame = 0;
  std::optional<Bytes> questDataSource;
  std::optional<Reward> currentPresentObject;

  std::vector<Reward> earned;  // by the bricks that have gone since the board was saved
  int32_t villageBonus = 0;    // on its shamo, once it has ended
  int32_t brickIdCounter_LastSave = 0;
  int32_t usedBoosterCountInSession = 0;
  bool currentGameExtraRevivalPresented = false;  // the present overflow has had its offer
  bool shamanPowerActive = false;
  Moment lastRewardAdWatchedTime_PiggyBank;

  // Nearly full
  bool boardAlarmActive = false;
  std::vector<int32_t> dangerZoneList;  // bricks of the top rows
};

// An activity level, with what its picture gets for it
struct ActivityGame {
  std::optional<LevelConfig> currentActivityLevelConfig;
  int32_t currentPuzzleArtId = 0;
  bool showPlus5Popup = false;
  bool activityMainGameSuccess = false;
  bool needPlayPuzzleRewardAnimation = false;
};

// Told to the next scene by the one before
struct NextScene {
  std::optional<SceneCommand> currentSceneCommand;
  std::optional<ChallengeData> currentChallengeData;
  std::string redirectedFrom;  // the scene that the settings lead back to
};

class GameData {
 public:
  GameData();
  ~GameData();

  ThisGame now;
  ActivityGame activity;
  NextScene next;

  // The board with its score, its level and how its game stands. It keeps its mode for the next game.
  Board board;
  LevelDiff levelDiff;               // the rows to come
  std::vector<Brick> nextBrickList;  // the row that rises next, as the monster shows it
  int currentDominantBrickColorId = 0;

  // The levels of the endless game. There are some from the first use on.
  LevelFlow& Levels() { return *levelFlow_; }

  // How the game stands
  GameCanRun gameCanRun;
  bool tutorialMode = false;
  GameOverActive gameOverActive;
  bool gameChallengeMode = false;
  bool fingerMode = false;  // a hand shows which brick is dragged
  bool dimMode = false;     // and the valley behind it darkens

  // As long as the process
  int32_t gameNoOfSession = 0;
  double lastTimePlayedInDays = 0;                      // how long the player was away
  std::string buyGemOpenedSource, buyPackOpenedSource;  // from where the shop and the offer were opened last
  bool highEcpmFlag = false;                            // a well-paid video is at hand
  std::string shamoCacheAmount;  // the village's amounts, as long as there is a game's file to keep them in

  // What a game's file holds beside the board
  void KeepIn(GameInProgress&) const;
  void TakeUp(const GameInProgress&);

  void Init();
  void Earn(const Reward&);  // paid in the frame that saves the board

  // The player's record
  PuzzleSaveData& GetPuzzleSaveDataByID(int puzzleArtId) const;  // makes one when there is none
  // It can go on another day. Games of another mode can't be told from a classic one in the file.
  bool IsKept() const { return board.gameMode == GameModeEnum::Normal && !gameChallengeMode; }
  bool IsWinter() const;

  static Type Describe();

 private:
  void FixUnlocks();

  std::unique_ptr<LevelFlow> levelFlow_;
};

}  // namespace tumbro
