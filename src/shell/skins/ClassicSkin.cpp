#include "shell/skins/ClassicSkin.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "engine/scene/BrickDesign.h"
#include "persistence/records/GameBoosters.h"

namespace tumbro {
namespace {

// The name under which a booster's pictures, texts and template go; empty when there is no such booster.
std::string NameOf(BoosterName booster) {
  switch (booster) {
    case BoosterName::CleanBoard:
      return "Smasher";
    case BoosterName::BlowingBrick:
      return "Charger";
    case BoosterName::CleanColor:
      return "Collector";
  }
  return {};
}

std::string Named(const std::string& before, BoosterName booster, const std::string& after) {
  std::string name = NameOf(booster);
  return name.empty() ? name : before + name + after;
}

std::string Tone(int color) {
  return ColourName(color >= 0 && color <= 4 ? color : 0);
}

}  // namespace

std::string ClassicSkin::GetNormalIconByColorID(int colorID) const {
  return BrickPicture(id_, "brick-" + Tone(colorID) + "-1");
}

std::string ClassicSkin::GetStoneIcon() const {
  return BrickPicture(id_, "icon-stone");
}

std::string ClassicSkin::GetVineIcon() const {
  return BrickPicture(id_, "icon-vine");
}

std::string ClassicSkin::GetIceIcon() const {
  return BrickPicture(id_, "icon-ice");
}

std::string ClassicSkin::GetEyeSprite(bool lookUp, int color) const {
  return BrickPicture(id_, (lookUp ? "eye-up-" : "eye-shut-") + Tone(color));
}

std::string ClassicSkin::GetBoosterIcon(BoosterName booster, SkinBoosterIconType type) const {
  static constexpr std::array looks{"-normal", "-locked", "-sunny", "-glow"};
  std::string name = Named("boosters/", booster, looks[size_t(type)]);
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return name.empty() ? name : SkinPicture(id_, name);
}

std::string ClassicSkin::GetBoosterSpriteCleanColor(int color) const {
  return SkinPicture(id_, "rigs/collector/icon-" + Tone(color));
}

std::string ClassicSkin::GetBoosterPrefab(BoosterName booster) const {
  return Named("effects/", booster, "");
}

std::string ClassicSkin::GetBoosterName(BoosterName booster) const {
  return Named(design_.texts, booster, "");
}

std::string ClassicSkin::GetBoosterDesc(BoosterName booster) const {
  return Named(design_.texts, booster, "Desc");
}

std::string ClassicSkin::GetBoosterTip(BoosterName booster) const {
  return Named(design_.texts, booster, "Tip");
}

std::string ClassicSkin::GetSFX(SkinSFX_Type type) const {
  return type == SkinSFX_Type::ROW_DESTROY ? design_.sfxDestroyRow : design_.sfxMonsterEat;
}

}  // namespace tumbro
