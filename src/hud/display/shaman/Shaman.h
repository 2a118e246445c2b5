// The shaman as others know him: whether he is there, his masks, his power.
#pragma once
#include <cstdint>
#include <string>

#include "engine/outside/RunningSeason.h"

namespace tumbro {

class CharacterManager {
 public:
  void LoadCharacterInGame();
  void UnlockCharacter();
};

class ShamanRanking {
 public:
  std::string MaskPicture();         // of the one that the player wears
  bool UnlockNextShamanMask();       // false: all are open
  void UnlockedMask(int32_t index);  // and wears it
  void WearMask();                   // the player has chosen another one
};

class ShamanSkillManager {
 public:
  void OnMovementEnd();
  void ChooseScepter(ScepterType);
  bool IsPowerReadyToUse();
};

}  // namespace tumbro
