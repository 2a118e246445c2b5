/*
 * Turns a state that is polled into single events: Watch acts only when the turn changes between
 * running and over, and then tells the hints and the listeners of boardSettled.
 */
#include "engine/play/OnEventHandler.h"

#include <utility>

#include "engine/play/GameData.h"
#include "engine/play/GameNews.h"
#include "engine/play/MoveSuggester.h"
#include "platform/scene/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

void OnEventHandler::Begin() {
  haveMovement_ = false;
  ready_ = true;
}

void OnEventHandler::Watch(bool turnIsOver) {
  // ready_ holds the opposite of the last state seen, so an unchanged state ends here.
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
  // The flag is cleared before the listeners run, so one movement raises boardSettled once.
  if (std::exchange(haveMovement_, false)) The<GameNews>().boardSettled.Raise(The<GameData>().board.GetComboCount());
}

void OnEventHandler::OnMovementDisabled() {
  if (auto* hints = SingletonManager::Get<MoveSuggester>()) hints->OnStartDragging();
}

}  // namespace tumbro
