// The look and sound of bricks, boosters and monster that the player has chosen.
#pragma once
#include <array>
#include <cstdint>
#include <string>

#include "platform/base/Event.h"
#include "platform/base/Named.h"

namespace tumbro {

enum class BoosterName : int32_t;
enum class SkinBoosterIconType { NORMAL, DISABLED, SUNNY, GLOW };
inline auto Names(SkinBoosterIconType*) {
  return std::array{"NORMAL", "DISABLED", "SUNNY", "GLOW"};
}
enum class SkinSFX_Type { ROW_DESTROY, MONSTER_EAT };

// Pictures, templates, sounds and texts by their names; empty where the skin has none.
class Skin {
 public:
  virtual ~Skin() = default;

  virtual int Id() const { return 0; }  // 0 classic, 1 cat, 2 activity

  // Templates: light on a row that will go, and the row going
  virtual std::string GetRowHighlightEffect() const { return "effects/RowLight"_template; }
  virtual std::string GetRowDestroyEffect() const { return "effects/RowClear"_template; }

  // Pictures of bricks as large as an icon. Colours are 0 to 4.
  virtual std::string GetNormalIconByColorID(int /*colorID*/) const { return {}; }
  virtual std::string GetStoneIcon() const { return {}; }
  virtual std::string GetVineIcon() const { return {}; }
  virtual std::string GetIceIcon() const { return {}; }
  virtual std::string GetEyeSprite(bool /*lookUp*/, int /*color*/) const { return {}; }  // else it winks

  // Boosters: pictures, the template of the effect, and keys of texts
  virtual std::string GetBoosterIcon(BoosterName, SkinBoosterIconType) const { return {}; }
  virtual std::string GetBoosterSpriteCleanColor(int /*color*/) const { return {}; }
  virtual std::string GetBoosterPrefab(BoosterName) const { return {}; }
  virtual std::string GetBoosterName(BoosterName) const { return {}; }
  virtual std::string GetBoosterDesc(BoosterName) const { return {}; }
  virtual std::string GetBoosterTip(BoosterName) const { return {}; }

  // A sound clip
  virtual std::string GetSFX(SkinSFX_Type type) const {
    return type == SkinSFX_Type::ROW_DESTROY ? "RowDestroyClassic"_sound : "MonsterEatClassic"_sound;
  }
  // The template that teaches the first move
  virtual std::string GetTutorialAnimation() const { return {}; }
};

class SkinManager {
 public:
  virtual ~SkinManager() = default;

  Event<> skinChangedEvent;

  virtual const Skin& GetCurrentSkin() { return classic_; }
  virtual const Skin& LoadSkinByID(int /*skinID*/) { return classic_; }
  // What a level wants to see cleared: a feature of the bricks, or with feature 0 their colour
  virtual std::string GetTargetSprite(int /*featureID*/, int /*skinID*/, int /*colorID*/) { return {}; }
  virtual void ChangeSkin() {}  // follows the player's choice, and tells of it when that is new

 private:
  Skin classic_;
};

}  // namespace tumbro
