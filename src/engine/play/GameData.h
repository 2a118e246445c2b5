// The game that is being played, as the turn loop and all screens share it. Lives as long as the process; a new game
// resets it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/levels/ActivityLevel.h"
#include "engine/levels/LevelDiff.h"
#include "engine/levels/LevelFlow.h"
#include "engine/play/ChallengeData.h"
#include "engine/play/SceneCommand.h"
#include "engine/rules/Board.h"
#include "persistence/PlayerRecords.h"
#include "platform/scene/Describe.h"

namespace tumbro {

// What the board's lock says, to be read among the game's values.
struct GameCanRun {
  static Type Describe();
  operator bool() const;
};

class GameData {
 public:
  GameData();
  ~GameData();

  // The board with its score, its level and how its game stands
  Board board;
  LevelDiff levelDiff;               // the rows to come
  std::vector<Brick> nextBrickList;  // the row that rises next, as the monster shows it
  int currentDominantBrickColorId = 0;
  std::string currentGameId;

  // The levels of the endless game. There are some from the first use on.
  LevelFlow& Levels() { return *levelFlow_; }

  // How the game stands
  GameCanRun gameCanRun;
  bool tutorialMode = false;
  bool gameOverActive = false;  // the game-over screen is showing
  bool gameChallengeMode = false;
  bool currentGameExtraRevivalPresented = false;  // the present overflow has had its offer
  bool currentGameExtraTimeGiven = false;
  bool helperSpiritRewardActive = false;  // replaces the next game over
  bool shamanPowerActive = false;

  // Nearly full
  bool boardAlarmActive = false;
  std::vector<int32_t> dangerZoneList;  // bricks of the top rows

  // Counted in this game
  int32_t brickIdCounter_LastSave = 0;
  int32_t shamanCurrentSkillProgress = 0;
  int32_t numberOfCurrentSuggestion = 0;
  int32_t usedBoosterCountInSession = 0;
  int32_t shamoCollectedDuringGame = 0;
  int32_t shamoSpentDurinGame = 0;
  std::string shamoCacheAmount;
  std::optional<Bytes> questDataSource;
  std::optional<PresentObject> currentPresentObject;
  Moment lastRewardAdWatchedTime_PiggyBank;
  bool highEcpmFlag = false;  // a well-paid video is at hand

  // Activity levels
  std::optional<LevelConfig> currentActivityLevelConfig;
  int32_t currentPuzzleArtId = 0;
  bool showPlus5Popup = false;
  bool activityMainGameSuccess = false;
  bool needPlayPuzzleRewardAnimation = false;

  // Between scenes
  std::optional<SceneCommand> currentSceneCommand;
  std::optional<ChallengeData> currentChallengeData;
  int32_t gameNoOfSession = 0;

  void Init();

  // The player's record
  UserPref& CurrentUserPref() const;
  PuzzleSaveData& GetPuzzleSaveDataByID(int puzzleArtId) const;  // makes one when there is none
  bool IsWinter() const { return CurrentUserPref().currentActiveTheme == "winter"; }

  static Type Describe();

 private:
  void FixUnlocks();

  tumbro::Levels levelItems_;
  std::optional<LevelFlow> levelFlow_;
};

}  // namespace tumbro
