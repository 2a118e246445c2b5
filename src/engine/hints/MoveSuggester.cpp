/*
 * Times how long the board has been idle, then has a move searched for and played as a hint on its
 * brick. OnEndOfDragging starts the wait, LateUpdate checks it, and OnStartDragging ends it
 * together with the hint on show. The count of hints is kept here and in the game's state, from
 * which Started restores it.
 */
#include "engine/hints/MoveSuggester.h"

#include "engine/GameNews.h"
#include "engine/hints/BlockInSuggestion.h"
#include "engine/levels/MoveSearch.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

Type MoveSuggester::Describe() {
  return Described<MoveSuggester>("MoveSuggester",
                                  {Field("MaxSuggestion", &MoveSuggester::maxSuggestion),
                                   Field("NumberOfCurrentSuggestion", &MoveSuggester::numberOfCurrentSuggestion),
                                   Field("maxTimeInterval", &MoveSuggester::maxTimeInterval)});
}

// After `Main`, which has restored the saved game.
void MoveSuggester::Started() {
  The<GameNews>().hintsReady.Raise(*this);
  numberOfCurrentSuggestion = The<GameData>().now.numberOfCurrentSuggestion;
}

void MoveSuggester::SetProperties(int numberOfSuggestion, int durationToShowSuggestion) {
  maxSuggestion = numberOfSuggestion;
  maxTimeInterval = float(durationToShowSuggestion);
}

void MoveSuggester::OnEndOfDragging() {
  if (!Enabled()) return;
  if (numberOfCurrentSuggestion >= maxSuggestion) return SetEnabled(false);
  chronometerome = node->world.clock.time;
}

void MoveSuggester::OnStartDragging() {
  if (!Enabled()) return;
  chronometerome.reset();
  Hide();
  // Tested after Hide, so the last hint is taken away before this is disabled. With a limit of 5,
  // the fifth hint stays until the next drag.
  if (numberOfCurrentSuggestion >= maxSuggestion) SetEnabled(false);
}

void MoveSuggester::LateUpdate() {
  if (!chronometerome || node->world.clock.time - *chronometerome <= maxTimeInterval) return;
  const GameData& game = The<GameData>();
  // The wait goes on meanwhile, so an overdue hint appears in the first frame in which none of
  // these holds.
  if (game.tutorialMode || game.board.levelOver || The<AnimTimingManager>().AnimationInProgress()) return;
  // Without this, the next frame would show and count another hint.
  chronometerome.reset();
  Hide();
  Show();
}

void MoveSuggester::Show() {
  auto move = rules::FindSuggestedMovement(The<GameData>().board, The<Random>());
  // No hint is counted then, and the next wait begins with the next OnEndOfDragging.
  if (!move) return;
  Node* brick = The<GameEngine>().FindBrick(move->id);
  if (!brick) return LogError("The block that is chosen for suggestion does not exist in the scene");
  The<GameData>().now.numberOfCurrentSuggestion = ++numberOfCurrentSuggestion;
  blockInSuggestion = brick->Get<BlockInSuggestion>();
  if (!blockInSuggestion) blockInSuggestion = brick->Add<BlockInSuggestion>();
  blockInSuggestion->ShowAnimation(move->stepsCount);
}

void MoveSuggester::Hide() {
  if (blockInSuggestion) blockInSuggestion->EndAnimation();
}

}  // namespace tumbro
