/*
 * Holds the three skins and keeps the pictures of the worn one loaded. GetCurrentSkin loads the
 * player's choice when first asked; ChangeSkin compares the loaded id with that choice, swaps the
 * picture groups and tells the listeners. LoadSkinByID only looks a skin up and leaves the
 * pictures alone.
 */
#include "shell/skins/ChosenSkin.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "engine/scene/BrickDesign.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Pictures.h"

namespace tumbro {
namespace {

constexpr const char* firstMove = "shell/FirstMove"_template;

ClassicSkin Classic() {
  return {0,
          {.pictures = "",
           .sfxDestroyRow = "RowDestroyClassic"_sound,
           .sfxMonsterEat = "MonsterEatClassic"_sound,
           .tutorialAnimation = firstMove,
           .effect_RowDestroy = "effects/RowClear"_template,
           .effect_RowHighlight = "effects/RowLight"_template}};
}

// The only one of the three with its own beginning for the boosters' text keys; the others keep
// "txt_".
ClassicSkin Neko() {
  return {1,
          {.pictures = "cat",
           .sfxDestroyRow = "RowDestroyNeko"_sound,
           .sfxMonsterEat = "MonsterEatNeko"_sound,
           .tutorialAnimation = firstMove,
           .effect_RowDestroy = "effects/RowClearCat"_template,
           .effect_RowHighlight = "effects/RowLightCat"_template,
           .texts = "txt_Cat"}};
}

ClassicSkin Activity() {
  return {2,
          {.pictures = "activity",
           .sfxDestroyRow = "RowDestroyActivity"_sound,
           .sfxMonsterEat = "MonsterEatActivity"_sound,
           .tutorialAnimation = "",
           .effect_RowDestroy = "effects/RowClear"_template,
           .effect_RowHighlight = "effects/RowLight"_template}};
}

}  // namespace

// The order must follow the ids 0, 1, 2, because an id is also the index into this array.
ChosenSkin::ChosenSkin() : _allSkins{Classic(), Neko(), Activity()} {}

int ChosenSkin::Selected() const {
  // A saved index outside the array is pulled to its nearest end: 7 becomes 2, and -1 becomes 0.
  return std::clamp(Player().selectedSkinIndex, 0, int(_allSkins.size()) - 1);
}

void ChosenSkin::LoadSkin(int skinID) {
  Pictures& pictures = The<Pictures>();
  // This must run while currentSkin still points to the old skin, whose group is to be dropped.
  if (currentSkin) pictures.DropGroup(currentSkin->Pictures());
  currentSkinId = skinID;
  currentSkin = &_allSkins[size_t(skinID)];
  if (!currentSkin->Pictures().empty()) pictures.LoadGroup(currentSkin->Pictures());
}

const Skin& ChosenSkin::GetCurrentSkin() {
  if (!currentSkin) LoadSkin(Selected());
  return *currentSkin;
}

const Skin& ChosenSkin::LoadSkinByID(int skinID) {
  // Unlike Selected, this doesn't clamp: an id outside the array makes at() throw, a negative one
  // too, as it turns into a huge size_t.
  return _allSkins.at(size_t(skinID));
}

std::string ChosenSkin::GetTargetSprite(int featureID, int skinID, int colorID) {
  const Skin& skin = LoadSkinByID(skinID);
  // Zero and below mean a plain brick, the one case where the colour counts.
  if (featureID <= 0) return skin.GetNormalIconByColorID(colorID);
  using Kind = BrickDesign::Kind;
  switch (featureID) {
    case 1:
      return BrickDesign{.kind = Kind::Blowing, .skin = skinID}.Picture();
    case 3:
      return skin.GetStoneIcon();
    case 4:
      return skin.GetVineIcon();
    case 5:
      return skin.GetIceIcon();
    case 6:
      return BrickDesign{.kind = Kind::Bird, .skin = skinID}.Picture();
    default:
      return {};
  }
}

void ChosenSkin::ChangeSkin() {
  // The id starts at 0, so a choice of 0 ends here even before a skin is loaded; GetCurrentSkin
  // loads it later.
  if (currentSkinId == Selected()) return;
  LoadSkin(Selected());
  // Raised after the load, so listeners that ask for the current skin get the new one.
  skinChangedEvent.Raise();
  The<GameLog>().LogChangeSkin(currentSkinId);
  LogInfo("!!! Skin Changed");
}

}  // namespace tumbro
