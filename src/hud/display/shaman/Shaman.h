// The shaman as others know him: whether he is there, his masks, his power.
#pragma once
#include <cstdint>
#include <optional>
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
  void UnlockedMask(int32_t index);  // and wears it, but isn't seen in it before its gift
  void WearMask();                   // the player has chosen another one, or sees his gift
  int32_t SeenMask() const;

 private:
  std::optional<int32_t> oldMask_;  // while the new one's gift waits
};

class ShamanSkillManager {
 public:
  void OnMovementEnd();
  void ChooseScepter(ScepterType);
  bool IsPowerReadyToUse();
};

}  // namespace tumbro
