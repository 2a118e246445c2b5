#include "hud/display/shaman/Shaman.h"

#include <algorithm>

#include "hud/display/shaman/Masks.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/scene/Services.h"
#include "seams/GameLog.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

UserPref& Player() {
  return The<PlayerRecords>().userPref;
}

}  // namespace

void ShamanInGame::LoadCharacterInGame() {
  auto* meter = The<World>().FindComponent<ShamanMeter>(true);
  if (meter) meter->node->SetActive(Player().shamanUnlockedInGame);
}

void ShamanInGame::UnlockCharacter() {
  Player().shamanUnlockedInGame = true;
  The<IOManager>().SaveUserPref(Player(), true);
  The<GameLog>().LogShamanUnlocked();
}

void ShamanMasks::DestroyBlock() {
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->UsePower();
}

std::string ShamanMasks::MaskPicture() {
  return tumbro::MaskPicture(Player().shamanMaskIndex);
}

bool ShamanMasks::UnlockNextShamanMask() {
  constexpr int regularMasks = 10;
  const auto& open = Player().shamanMaskIndexesUnlocked;
  for (int index = 0; index < regularMasks; index++) {
    if (std::find(open.begin(), open.end(), index) != open.end()) continue;
    UnlockedMask(index);
    return true;
  }
  return false;
}

void ShamanMasks::UnlockedMask(int32_t index) {
  Player().shamanMaskIndexesUnlocked.push_back(index);
  Player().shamanMaskIndex = index;
  The<IOManager>().SaveUserPref(Player(), true);
  WearMask();
}

void ShamanMasks::WearMask() {
  for (auto* shaman : The<World>().FindComponents<ShamanFigure>(true)) shaman->WearMask();
}

void ShamanPower::OnMovementEnd() {
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->OnMovementEnd();
}

void ShamanPower::ChooseScepter(ScepterType type) {
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->ChooseScepter(type);
}

bool ShamanPower::IsPowerReadyToUse() {
  auto* meter = SingletonManager::Get<ShamanMeter>();
  return meter && meter->IsPowerReadyToUse();
}

}  // namespace tumbro
