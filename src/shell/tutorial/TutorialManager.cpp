/*
 * Keeps the player's tutorial stage, derives the scene from it, and tunes the hints during and
 * after the tutorial game. GoToNextLevel raises the stage, lets DetermineNextScene correct it,
 * saves, and then tells listeners or loads another scene. The hints have a state of their own,
 * kept in the preferences: InitializeTutorial restores it for a new suggester, and moves and
 * levels lead it from the first state over the second to normal.
 */
#include "shell/tutorial/TutorialManager.h"

#include <algorithm>

#include "engine/hints/MoveSuggester.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr int milestoneOfVillage = 2;  // the first building has been begun
constexpr const char* stateKey = "moveSuggesterState";

// Without it, a new player begins with the game.
bool HasVillage() {
  return The<Templates>().Has("scenes/Tribe") && The<Templates>().Has("village/Tutorial");
}

}  // namespace

// An empty name means that the tutorial is over. The stage is corrected on the way, but not saved
// here; GoToNextLevel does that itself.
std::string TutorialManager::DetermineNextScene(bool repair) {
  constexpr const char* game = "LevelCommonScene";
  if (The<GameData>().tutorialMode) return game;
  UserPref& player = Player();
  int32_t& stage = player.tutorialStage;
  // Stage and flag are brought into line both ways: stage 7 sets the flag, and a set flag lifts a
  // lower stage to 7.
  if (stage >= finished) player.tutorialPlayed = true;
  if (player.tutorialPlayed) {
    stage = finished;
    return {};
  }
  // Before the milestone the village starts afresh: a repair at stage 1 goes back to -1. From 2 to
  // 5 it is given up instead, what was lent is taken back, and the stage becomes 6.
  if (repair && stage < milestoneOfVillage) stage = notStarted;
  bool leftVillage = repair && stage >= milestoneOfVillage && stage < StartOfGameSceneTutorial;
  if (leftVillage) SetShamo(0);
  // The larger value is taken, so a stage already past the village isn't lowered.
  if (leftVillage || !HasVillage()) stage = std::max(stage, StartOfGameSceneTutorial);
  return stage < StartOfGameSceneTutorial ? "Tribe" : game;
}

void TutorialManager::GoToNextLevel() {
  int32_t& stage = Player().tutorialStage;
  ++stage;
  std::string scene = DetermineNextScene(false);
  // Saved only now, because DetermineNextScene may have changed the stage again.
  SavePlayer();
  if (scene.empty()) return;
  if (scene == The<Scenes>().Active()) {
    CheckForTutorial.Raise(stage);
  } else {
    The<Scenes>().Load("LevelLoader");
  }
}

void TutorialManager::SkipVillage() {
  // GoToNextLevel adds one: 5 becomes 6, the first stage after the village.
  Player().tutorialStage = StartOfGameSceneTutorial - 1;
  GoToNextLevel();
}

bool TutorialManager::LeadsThroughVillage() const {
  const UserPref& player = Player();
  return !player.tutorialPlayed && player.tutorialStage < StartOfGameSceneTutorial;
}

bool TutorialManager::LendsShamo() const {
  return LeadsThroughVillage() && Player().tutorialStage < milestoneOfVillage;
}

void TutorialManager::PlayGame() {
  GameData& game = The<GameData>();
  Player().currentActiveTheme.clear();
  // With this command waiting, TakeNextScene goes to the game without asking for the tutorial's
  // stage, so players who have finished it can play it too.
  game.next.currentSceneCommand = {SceneCommandEnum::LoadGameSingle};
  game.next.currentChallengeData.reset();
  game.board.gameMode = GameModeEnum::Normal;
  game.tutorialMode = true;
  The<Scenes>().Load("LevelLoader");
}

void TutorialManager::SetShamo(int32_t red) {
  ShamoManager& shamo = The<ShamoManager>();
  // Adds the difference, so `red` is the amount afterwards: with 20 in hand, 50 adds 30 and 0
  // takes 20 away.
  shamo.AddShamo(red - shamo.GetShamoAmount(shamo_type::red), shamo_type::red, true, {}, true);
}

void TutorialManager::OnTutorialsFinished() {
  int32_t& stage = Player().tutorialStage;
  if (stage != StartOfGameSceneTutorial) LogInfo("the tutorial has been played again");
  stage = finished;
  numberOfMovementInFirstTutorial = 0;
  SetState(State::firstTutorial);
}

void TutorialManager::SetState(State state) {
  // Without a suggester neither the state nor the preference changes.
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
  // With nothing stored this is normal, and the last line decides: after 2 games at level 1 the
  // second state comes, after 4 games normal stays.
  State stored = State(The<Preferences>().GetInt(stateKey, int(State::normal)));
  if (stored == State::secondTutorial) return isNew ? State::secondTutorial : State::normal;
  if (stored != State::normal) return stored;
  return isNew && game.board.currentLevel < firstLevels ? State::secondTutorial : State::normal;
}

void TutorialManager::InitializeTutorial(MoveSuggester& suggester) {
  moveSuggester = suggester;
  // SetState ignores a state that is already set. Void makes sure that a new suggester gets its
  // numbers even if the state is the same as before.
  state_ = State::Void;
  SetState(Remembered());
}

void TutorialManager::AfterSlideBlocks() {
  constexpr int moves = 6;
  if (state_ != State::firstTutorial) return;
  // The sixth move ends the first state. OnTutorialsFinished sets the count back to 0 for another
  // round.
  if (++numberOfMovementInFirstTutorial >= moves) SetState(State::secondTutorial);
}

void TutorialManager::MoveSuggesterTutorialHandler_OnLevelUp() {
  if (state_ == State::secondTutorial && The<GameData>().board.currentLevel > 2) SetState(State::normal);
}

}  // namespace tumbro
