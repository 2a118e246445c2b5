/*
 * Hands the dialogs' calls on to Main and the game clock when these exist; without them the calls
 * do nothing or give null.
 */
#include "engine/play/GameBehind.h"

#include "engine/play/GameData.h"
#include "engine/play/GameEngineTimeBased.h"
#include "engine/play/Main.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Node* GameBehind::TouchInputObject() {
  Main* main = SingletonManager::Get<Main>();
  return main ? main->touchInputObject.Get() : nullptr;
}

void GameBehind::PauseTimer() {
  if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) clock->PauseTimer();
}

void GameBehind::ResumeTimer() {
  // In the tutorial a closing dialog must not set the clock going.
  if (The<GameData>().tutorialMode) return;
  if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) clock->ResumeTimer();
}

void GameBehind::CheckFreeze() {
  if (Main* main = SingletonManager::Get<Main>()) main->CheckFreeze();
}

}  // namespace tumbro
