#include "shell/tutorial/TutorialManager.h"

#include <algorithm>

#include "engine/play/GameData.h"
#include "engine/play/MoveSuggester.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

// Stages below the game's are steps in the village.
constexpr int notStarted = -1, milestoneOfVillage = 2, tutorialGame = 6, finished = 7;
constexpr const char* stateKey = "moveSuggesterState";

// Until somebody leads a new player through the village's steps, he begins with the game.
bool HasVillage() {
  return The<Templates>().Has("scenes/Tribe") && The<Templates>().Has("village/Tutorial");
}

}  // namespace

std::string TutorialManager::DetermineNextScene(bool repair) {
  constexpr const char* game = "LevelCommonScene";
  if (The<GameData>().tutorialMode) return game;
  UserPref& player = Player();
  int32_t& stage = player.tutorialStage;
  if (stage >= finished) player.tutorialPlayed = true;
  if (player.tutorialPlayed) {
    stage = finished;
    return {};
  }
  if (repair && stage < milestoneOfVillage) stage = notStarted;
  bool skipsVillage = (repair && stage >= milestoneOfVillage) || !HasVillage();
  if (skipsVillage) stage = std::max(stage, tutorialGame);
  return stage < tutorialGame ? "Tribe" : game;
}

void TutorialManager::OnTutorialsFinished() {
  int32_t& stage = Player().tutorialStage;
  if (stage != tutorialGame) LogInfo("the tutorial has been played again");
  stage = finished;
  numberOfMovementInFirstTutorial = 0;
  SetState(State::firstTutorial);
}

void TutorialManager::SetState(State state) {
  if (!moveSuggester) return LogError("there is nobody to give hints");
  if (state == state_) return;
  state_ = state;
  if (state == State::firstTutorial) moveSuggester->SetProperties(6, 5);
  if (state == State::secondTutorial) moveSuggester->SetProperties(10, 10);
  if (state == State::normal) moveSuggester->SetProperties(5, 20);
  The<Preferences>().SetInt(stateKey, int(state));
  The<Preferences>().Save();
}

// The second state ends with the first few games.
TutorialManager::State TutorialManager::Remembered() const {
  constexpr int firstGames = 4, firstLevels = 3;
  const GameData& game = The<GameData>();
  bool isNew = Player().count_TotalGameEnd < firstGames;
  State stored = State(The<Preferences>().GetInt(stateKey, int(State::normal)));
  if (stored == State::secondTutorial) return isNew ? State::secondTutorial : State::normal;
  if (stored != State::normal) return stored;
  return isNew && game.board.currentLevel < firstLevels ? State::secondTutorial : State::normal;
}

void TutorialManager::InitializeTutorial(MoveSuggester& suggester) {
  moveSuggester = suggester;
  state_ = State::Void;
  SetState(Remembered());
}

void TutorialManager::AfterSlideBlocks() {
  constexpr int moves = 6;
  if (state_ != State::firstTutorial) return;
  if (++numberOfMovementInFirstTutorial >= moves) SetState(State::secondTutorial);
}

void TutorialManager::MoveSuggesterTutorialHandler_OnLevelUp() {
  if (state_ == State::secondTutorial && The<GameData>().board.currentLevel > 2) SetState(State::normal);
}

}  // namespace tumbro
