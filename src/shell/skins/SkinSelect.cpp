/*
 * Lets the player pick a skin and puts it on at once. ChooseSkin saves the choice and has
 * SkinManager apply it, and MarkWornSkin shows it on the cards. The dialog adds the button that it
 * was opened from, handed over in SetSkinBuyPanel, and keeps it in step.
 */
#include "shell/skins/SkinSelect.h"

#include "analytics/DORevora.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "shell/home/Intro.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

void ChooseSkin(int skinIndex) {
  UserPref& player = Player();
  player.selectedSkinIndex = player.selectedSkinIndex_PreviousSelection = skinIndex;
  player.currentActiveTheme.clear();  // winter would borrow the classic skin
  SavePlayer();
  // ChangeSkin takes no index, so the choice must already stand in the player's data.
  The<SkinManager>().ChangeSkin();
  The<DORevora>().LogSkinSelected(skinIndex);
}

void MarkWornSkin(const std::vector<Ref<Node>>& cards, const std::vector<Ref<Node>>& marks) {
  int worn = Player().selectedSkinIndex;
  // A place in either list is a skin's index; the lists may differ in length, and an empty one is
  // skipped.
  for (int i = 0; i < int(marks.size()); i++) marks[i]->SetActive(i == worn);
  for (int i = 0; i < int(cards.size()); i++) {
    cards[i]->Get<Image>()->sprite = i == worn ? "ui/button-orange"_picture : "ui/button-wood"_picture;
  }
}

Type SkinSelect::Describe() {
  using D = SkinSelect;
  return Described<D>(
      "SkinSelect",
      {Field("imgSkinSelected", &D::imgSkinSelected), Field("cards", &D::cards), Field("playButton", &D::playButton)},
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
  MarkWornSkin(cards, imgSkinSelected);
}

void SkinSelect::GUIEventBtnSelectSkinClick(int skinIndex) {
  if (IsHiding()) return;
  // Compared before ChooseSkin overwrites the index, or the two would be equal each time.
  bool another = skinIndex != Player().selectedSkinIndex;
  if (parentButton && another) parentButton->InitSkinChangedEffect();
  // Picking the worn skin again still saves and logs, but starts no effect.
  ChooseSkin(skinIndex);
  UpdateSelected();
  if (parentButton) parentButton->ChangeStatus();
  Hide();
}

void SkinSelect::GUIEventBtnPlayClicked() {
  // Where there is an Intro, its own play handler takes over and this dialog isn't hidden here;
  // elsewhere the button just closes it.
  if (auto* home = SingletonManager::Get<Intro>()) return home->BtnPlay_Clicked();
  Hide();
}

}  // namespace tumbro
