#include "shell/skins/SkinSelect.h"

#include "analytics/DORevora.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/paint/Image.h"
#include "platform/scene/Services.h"
#include "shell/home/Intro.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type SkinSelect::Describe() {
  using D = SkinSelect;
  return Described<D>("SkinSelect",
                      {Field("imgSkinSelected", &D::imgSkinSelected), Field("cards", &D::cards),
                       Field("playButton", &D::playButton)},
                      {Operation("GUIEventBtnSelectSkinClick", &D::GUIEventBtnSelectSkinClick),
                       Operation("GUIEventBtnPlayClicked", &D::GUIEventBtnPlayClicked)},
                      TypeOf<Dialog>());
}

void SkinSelect::SetSkinBuyPanel(SkinSelectButton& parent, bool hasPlayButton) {
  LogInfo("Current Skin Index:" + std::to_string(Player().selectedSkinIndex));
  parentButton = parent;
  if (playButton) playButton->SetActive(hasPlayButton);
  UpdateSelected();
}

void SkinSelect::UpdateSelected() {
  int selected = Player().selectedSkinIndex;
  for (int i = 0; i < int(imgSkinSelected.size()); i++) imgSkinSelected[i]->SetActive(i == selected);
  for (int i = 0; i < int(cards.size()); i++) {
    cards[i]->Get<Image>()->sprite = i == selected ? "ui/button-orange"_picture : "ui/button-wood"_picture;
  }
}

void SkinSelect::GUIEventBtnSelectSkinClick(int skinIndex) {
  if (IsHiding()) return;
  The<SoundTrigger>().PlayButtonClick();
  UserPref& player = Player();
  if (parentButton && skinIndex != player.selectedSkinIndex) parentButton->InitSkinChangedEffect();
  player.selectedSkinIndex = player.selectedSkinIndex_PreviousSelection = skinIndex;
  player.currentActiveTheme.clear();  // winter would borrow the classic skin
  SavePlayer();
  UpdateSelected();
  if (parentButton) parentButton->ChangeStatus();
  The<SkinManager>().ChangeSkin();
  The<DORevora>().LogSkinSelected(skinIndex);
  Hide();
}

void SkinSelect::GUIEventBtnPlayClicked() {
  The<SoundTrigger>().PlayButtonClick();
  if (auto* home = SingletonManager::Get<Intro>()) return home->BtnPlay_Clicked();
  Hide();
}

}  // namespace tumbro
