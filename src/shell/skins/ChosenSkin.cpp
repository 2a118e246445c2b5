#include "shell/skins/ChosenSkin.h"

#include <algorithm>

#include "persistence/PlayerRecords.h"
#include "platform/base/Log.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Services.h"
#include "seams/GameLog.h"

namespace tumbro {
namespace {

constexpr const char* firstMove = "TutorialGameScene/FirstMove";

}  // namespace

ChosenSkin::ChosenSkin()
    : _allSkins{ClassicSkin(0, {"", "RowDestroyClassic"_sound, "MonsterEatClassic"_sound, firstMove}),
                ClassicSkin(1, {"cat", "RowDestroyNeko"_sound, "MonsterEatNeko"_sound, firstMove}),
                ClassicSkin(2, {"activity", "RowDestroyActivity"_sound, "MonsterEatActivity"_sound, ""})} {}

int ChosenSkin::Selected() const {
  return std::clamp(The<PlayerRecords>().userPref.selectedSkinIndex, 0, int(_allSkins.size()) - 1);
}

void ChosenSkin::LoadSkin(int skinID) {
  Pictures& pictures = The<Pictures>();
  if (currentSkin) pictures.DropGroup(currentSkin->Pictures());
  currentSkinId = skinID;
  currentSkin = &_allSkins[size_t(skinID)];
  if (!currentSkin->Pictures().empty()) pictures.LoadInBackground(currentSkin->Pictures());
}

const Skin& ChosenSkin::GetCurrentSkin() {
  if (!currentSkin) LoadSkin(Selected());
  return *currentSkin;
}

const Skin& ChosenSkin::LoadSkinByID(int skinID) {
  return _allSkins.at(size_t(skinID));
}

void ChosenSkin::ChangeSkin() {
  if (currentSkinId == Selected()) return;
  LoadSkin(Selected());
  skinChangedEvent.Raise();
  The<GameLog>().LogChangeSkin(currentSkinId);
  LogInfo("!!! Skin Changed");
}

}  // namespace tumbro
