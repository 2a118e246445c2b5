/*
 * Turns a skin's id and design into the names of pictures, effects, texts and sounds. Pictures are
 * named through the id, while the texts of boosters begin with the design's own prefix. These
 * methods only return strings and load nothing.
 */
#include "shell/skins/ClassicSkin.h"

#include <array>

#include "engine/scene/BrickDesign.h"
#include "persistence/records/BoosterKinds.h"

namespace tumbro {
namespace {

// Empty when there is no such booster.
std::string Named(const std::string& before, BoosterName booster, const std::string& after) {
  const BoosterKind* kind = BoosterKinds::Find(booster);
  // If a booster's word were Hammer, its description would be "txt_HammerDesc", or
  // "txt_CatHammerDesc" with the prefix "txt_Cat".
  return kind ? before + kind->word + after : std::string();
}

std::string Tone(int color) {
  // Colours run from 0 to 4; anything else, such as -1 or 7, takes the name of colour 0.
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
  // The order must match SkinBoosterIconType, whose value is the index; a new type needs a new
  // entry here.
  static constexpr std::array looks{"-normal", "-locked", "-sunny", "-glow"};
  const BoosterKind* kind = BoosterKinds::Find(booster);
  return kind ? SkinPicture(id_, std::string("boosters/") + kind->tag + looks[size_t(type)]) : std::string();
}

std::string ClassicSkin::GetBoosterSpriteCleanColor(int color) const {
  return SkinPicture(id_, "rigs/collector/icon-" + Tone(color));
}

std::string ClassicSkin::GetBoosterPrefab(BoosterName booster) const {
  // Neither id nor design goes in, so the skins share these effects.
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
  // Any type but ROW_DESTROY gets the eating sound.
  return type == SkinSFX_Type::ROW_DESTROY ? design_.sfxDestroyRow : design_.sfxMonsterEat;
}

}  // namespace tumbro
