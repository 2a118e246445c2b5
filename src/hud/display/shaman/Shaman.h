// The shaman as others know him: whether he is there, his masks, his power.
#pragma once
#include "seams/CharacterManager.h"
#include "seams/ShamanRanking.h"
#include "seams/ShamanSkillManager.h"

namespace tumbro {

class ShamanInGame final : public CharacterManager {
 public:
  void LoadCharacterInGame() override;
  void UnlockCharacter() override;
};

class ShamanMasks final : public ShamanRanking {
 public:
  void DestroyBlock() override;
  std::string MaskPicture() override;
  bool UnlockNextShamanMask() override;
  void UnlockedMask(int32_t index) override;
  void WearMask() override;
};

class ShamanPower final : public ShamanSkillManager {
 public:
  void OnMovementEnd() override;
  void ChooseScepter(ScepterType) override;
  bool IsPowerReadyToUse() override;
};

}  // namespace tumbro
