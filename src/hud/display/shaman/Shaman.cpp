/*
 * Gives other code a way to the shaman without knowing his components. What he has unlocked and
 * wears is kept in the player's data and saved when it changes, while meter and figures are looked
 * up in the scene at each call and may be absent. The one state kept here is oldMask_, which lasts
 * from UnlockedMask to WearMask.
 */
#include "hud/display/shaman/Shaman.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "hud/display/shaman/Masks.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
void CharacterManager::LoadCharacterInGame() {
  auto* meter = The<World>().FindComponent<ShamanMeter>(true);
  if (meter) meter->node->SetActive(Player().shamanUnlockedInGame);
}

void CharacterManager::UnlockCharacter() {
  Player().shamanUnlockedInGame = true;
  SavePlayer(CloudCopy::Soon);
  The<GameLog>().LogShamanUnlocked();
}

std::string ShamanRanking::MaskPicture() {
  return tumbro::MaskPicture(Player().shamanMaskIndex);
}

bool ShamanRanking::UnlockNextShamanMask() {
  const auto& open = Player().shamanMaskIndexesUnlocked;
  // The lowest closed index comes first: with 0, 1 and 3 open it is 2, then 4. Masks from 10 on
  // aren't opened here.
  for (int index = 0; index < regularMasks; index++) {
    if (std::find(open.begin(), open.end(), index) != open.end()) continue;
    UnlockedMask(index);
    return true;
  }
  return false;
}

void ShamanRanking::UnlockedMask(int32_t index) {
  // Has to be noted before the index is overwritten below, since SeenMask answers with it until
  // WearMask is called.
  oldMask_ = Player().shamanMaskIndex;
  Player().shamanMaskIndexesUnlocked.push_back(index);
  Player().shamanMaskIndex = index;
  SavePlayer(CloudCopy::Soon);
}

int32_t ShamanRanking::SeenMask() const {
  return oldMask_.value_or(Player().shamanMaskIndex);
}

void ShamanRanking::WearMask() {
  // Reset before the figures are dressed, because they ask SeenMask and would get the old mask
  // again.
  oldMask_.reset();
  for (auto* shaman : The<World>().FindComponents<ShamanFigure>(true)) shaman->WearMask();
}

void ShamanSkillManager::OnMovementEnd() {
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->OnMovementEnd();
}

void ShamanSkillManager::ChooseScepter(ScepterType type) {
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->ChooseScepter(type);
}

bool ShamanSkillManager::IsPowerReadyToUse() {
  auto* meter = SingletonManager::Get<ShamanMeter>();
  return meter && meter->IsPowerReadyToUse();
}

}  // namespace tumbro
