// One look of the game. Its pictures lie in a folder of their own; what it doesn't draw anew is the classic picture.
#pragma once
#include "toolkit/services/SkinManager.h"

namespace tumbro {

class ClassicSkin final : public Skin {
 public:
  struct Design {
    std::string pictures;  // the group that a scene needs besides its own; empty: none
    std::string sfxDestroyRow, sfxMonsterEat;
    std::string tutorialAnimation;
    std::string effect_RowDestroy, effect_RowHighlight;
    std::string texts = "txt_";  // how the keys of the boosters' texts begin
  };

  ClassicSkin(int id, Design design) : id_(id), design_(std::move(design)) {}

  const std::string& Pictures() const { return design_.pictures; }

  int Id() const override { return id_; }
  std::string GetRowHighlightEffect() const override { return design_.effect_RowHighlight; }
  std::string GetRowDestroyEffect() const override { return design_.effect_RowDestroy; }
  std::string GetNormalIconByColorID(int colorID) const override;
  std::string GetStoneIcon() const override;
  std::string GetVineIcon() const override;
  std::string GetIceIcon() const override;
  std::string GetEyeSprite(bool lookUp, int color) const override;
  std::string GetBoosterIcon(BoosterName, SkinBoosterIconType) const override;
  std::string GetBoosterSpriteCleanColor(int color) const override;
  std::string GetBoosterPrefab(BoosterName) const override;
  std::string GetBoosterName(BoosterName) const override;
  std::string GetBoosterDesc(BoosterName) const override;
  std::string GetBoosterTip(BoosterName) const override;
  std::string GetSFX(SkinSFX_Type) const override;
  std::string GetTutorialAnimation() const override { return design_.tutorialAnimation; }

 private:
  int id_;
  Design design_;
};

}  // namespace tumbro
