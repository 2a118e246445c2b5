#include "engine/play/OnEventHandler.h"

#include <exception>

#include "engine/play/FingerManager.h"
#include "engine/play/GameData.h"
#include "engine/play/MoveSuggester.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"
#include "seams/QuestFTUEManager.h"
#include "seams/QuestManager.h"
#include "seams/RateDialogManager.h"
#include "seams/ShamanSkillManager.h"
#include "seams/TempShamoManager.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

bool IsActivity() {
  return The<GameData>().board.IsActivity();
}

}  // namespace

void OnEventHandler::Begin() {
  haveMovement_ = false;
  ready_ = true;
}

void OnEventHandler::Watch() {
  bool allowed = The<FingerManager>().allowTap;
  if (allowed != ready_) return;
  ready_ = !allowed;
  if (allowed) {
    OnMovementEnabled();
  } else {
    OnMovementDisabled();
  }
}

void OnEventHandler::AfterSlideBeforeAnimations() {
  haveMovement_ = true;
  The<ShamanSkillManager>().OnMovementEnd();
}

void OnEventHandler::OnMovementEnabled() {
  if (auto* hints = SingletonManager::Get<MoveSuggester>()) hints->OnEndOfDragging();
  if (haveMovement_) AfterSlideAndAllAnimation();
}

void OnEventHandler::OnMovementDisabled() {
  if (auto* hints = SingletonManager::Get<MoveSuggester>()) hints->OnStartDragging();
}

void OnEventHandler::AfterSlideAndAllAnimation() {
  haveMovement_ = false;
  if (IsActivity()) return;
  int combo = The<GameData>().board.GetComboCount();
  The<QuestManager>().OnComboDown(combo);
  The<QuestManager>().OnReadyToSlide();
  The<TempShamoManager>().SendShamoTempToManager();
  The<RateDialogManager>().AfterMovement(combo);
}

void OnEventHandler::OnSaveTheGameInProgress() {
  try {
    The<QuestManager>().SaveData();
  } catch (const std::exception& error) {
    LogError(error.what());
  }
}

void OnEventHandler::OnLevelUp() {
  if (!IsActivity()) The<QuestManager>().OnlevelUp();
}

void OnEventHandler::OnGettingShamo(int amount) {
  if (!IsActivity()) The<QuestManager>().OnGatheringShamo(amount);
}

void OnEventHandler::OnUseShamanPower() {
  The<QuestManager>().OnUseShamanPower();
}

void OnEventHandler::OnRedrawBricks() {
  if (!IsActivity()) The<QuestManager>().AttachQuestPrefabToTargetBrick();
}

void OnEventHandler::OnShamanPowerGetReady() {
  The<QuestFTUEManager>().OnShamanPowerGetReady();
}

void OnEventHandler::OnRevival() {
  The<QuestManager>().OnRevival();
}

}  // namespace tumbro
