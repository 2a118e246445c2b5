// The skin that the player has chosen.
#pragma once
#include <array>

#include "shell/skins/ClassicSkin.h"

namespace tumbro {

class ChosenSkin final : public SkinManager {
 public:
  ChosenSkin();

  const Skin& GetCurrentSkin() override;
  const Skin& LoadSkinByID(int skinID) override;
  std::string GetTargetSprite(int featureID, int skinID, int colorID) override;
  void ChangeSkin() override;

 private:
  int Selected() const;
  void LoadSkin(int skinID);

  std::array<ClassicSkin, 3> _allSkins;
  const ClassicSkin* currentSkin = nullptr;  // none until somebody asks
  int currentSkinId = 0;
};

}  // namespace tumbro
