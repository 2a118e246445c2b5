// One skin, in which the boosters are the usual ones.
#pragma once
#include "persistence/records/GameBoosters.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

struct BoosterLooks final : SkinManager {
  struct OneSkin final : Skin {
    std::string GetBoosterPrefab(BoosterName name) const override {
      if (name == BoosterName::CleanBoard) return "effects/Smasher";
      return name == BoosterName::CleanColor ? "effects/Collector" : "effects/Charger";
    }
  } skin;
  const Skin& GetCurrentSkin() override { return skin; }
};

}  // namespace tumbro
