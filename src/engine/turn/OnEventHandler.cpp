/*
 * Turns the frame's answer, whether the turn is over, into single events for the hints, and
 * reports a slide's combo once the board has settled.
 */
#include "engine/turn/OnEventHandler.h"

#include <utility>

#include "engine/GameNews.h"
#include "engine/hints/MoveSuggester.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

void OnEventHandler::Begin() {
  haveMovement_ = false;
  ready_ = true;
}

void OnEventHandler::Watch(bool turnIsOver) {
  // `ready_` is the answer that would be news: true after `Begin`, then false, and so on in turn.
  // Repeated answers end here.
  if (turnIsOver != ready_) return;
  ready_ = !turnIsOver;
  if (turnIsOver) {
    OnMovementEnabled();
  } else {
    OnMovementDisabled();
  }
}

void OnEventHandler::OnMovementEnabled() {
  if (auto* hints = SingletonManager::Get<MoveSuggester>()) hints->OnEndOfDragging();
  if (std::exchange(haveMovement_, false)) The<GameNews>().boardSettled.Raise(The<GameData>().board.GetComboCount());
}

void OnEventHandler::OnMovementDisabled() {
  if (auto* hints = SingletonManager::Get<MoveSuggester>()) hints->OnStartDragging();
}

}  // namespace tumbro
