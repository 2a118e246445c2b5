/*
 * Opens the choice of skins on a click and draws its own button from the saved player data. One
 * refresh picks the pictures and the badge; it runs at the start and again once the first click
 * has been saved. After a click the dialog gets this button handed over, then the click is
 * recorded and logged. While the badge is on, the frame update makes the button pulse.
 */
#include "shell/skins/SkinSelectButton.h"

#include <cmath>

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/skins/SkinSelect.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type SkinSelectButton::Describe() {
  using B = SkinSelectButton;
  return Described<B>(
      "SkinSelectButton",
      {Field("myLocation", &B::myLocation), Field("face", &B::face), Field("skinSprites", &B::skinSpriteList),
       Field("imgNew", &B::imgNew), Field("selectedSkinObject", &B::selectedSkinObject),
       Field("skinSelectedSprites", &B::skinSelectedSpriteList), Field("skinSelectedEffect", &B::skinSelectedEffect),
       Field("SkinTransform", &B::skinTransform)},
      {Operation("btnShowSkinSelection_Clicked", &B::btnShowSkinSelection_Clicked),
       Operation("SetEnabledState", &B::SetEnabledState)});
}

void SkinSelectButton::Started() {
  ChangeStatus();
  const GameData& game = The<GameData>();
  if (myLocation == Location::INGAME && (game.IsWinter() || game.tutorialMode)) node->SetActive(false);
}

void SkinSelectButton::btnShowSkinSelection_Clicked(bool hasPlayButton) {
  The<SoundTrigger>().PlayButtonClick();
  auto* dialog = UILoader::Instance().PushDialog<SkinSelect>(UIPrefabs::panelSkinSelection);
  // Without a dialog the click doesn't count: the badge stays and nothing is logged.
  if (!dialog) return;
  dialog->SetSkinBuyPanel(*this, hasPlayButton);
  MarkSeen();
}

void SkinSelectButton::MarkSeen() {
  UserPref& player = Player();
  // The flag is saved once, but the log below gets each click that opened the dialog.
  if (!player.changeSkinButtonClicked) {
    player.changeSkinButtonClicked = true;
    SavePlayer();
    ChangeStatus();
  }
  using Source = DORevora::SkinSelectionButton;
  The<DORevora>().LogSkinButtonClicked(myLocation == Location::HOME ? Source::HOME : Source::INGAME);
}

void SkinSelectButton::ChangeStatus() {
  const UserPref& player = Player();
  // In a game `isNew` keeps its initial false, so there is neither badge nor pulse.
  if (myLocation == Location::HOME) isNew = !player.changeSkinButtonClicked;
  // `Update` leaves the scale alone once `isNew` is false, so the button would otherwise stay at
  // the size of its last pulse.
  if (!isNew) node->place.scale = {1, 1};
  // The comparison serves as the index: skin 0 gives entry 1, another skin entry 0. The list needs
  // both, as `at` throws.
  if (face) face->sprite = skinSpriteList.at(player.selectedSkinIndex == 0);
  if (imgNew) imgNew->SetActive(isNew);
  // A negative index turns into a huge number here and fails the range check below.
  size_t worn = size_t(player.selectedSkinIndex);
  if (selectedSkinObject && worn < skinSelectedSpriteList.size()) {
    selectedSkinObject->sprite = skinSelectedSpriteList[worn];
  }
}

void SkinSelectButton::SetEnabledState(bool enabled) {
  constexpr float pale = .7f;
  if (auto* image = node->Get<Image>()) image->colour = {1, 1, 1, enabled ? 1 : pale};
}

void SkinSelectButton::Update() {
  if (!isNew) return;
  // The sine swings the size between .9 and 1.
  float size = .95f + .05f * float(std::sin(5 * node->world.clock.time));
  node->place.scale = {size, size};
}

void SkinSelectButton::InitSkinChangedEffect() {
  if (skinSelectedEffect.empty() || Player().currentActiveTheme == "winter") return;
  if (!skinTransform) return LogError("SkinTransform must set to inform the position of the skin Changing effect");
  The<Templates>().Make(skinSelectedEffect, *skinTransform);
}

}  // namespace tumbro
