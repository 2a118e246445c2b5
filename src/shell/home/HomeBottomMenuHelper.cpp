/*
 * Drives the menu on the home screen, one panel at a time, and the choice of skins inside it.
 * Created opens it on the masks; after that each tab goes through ShowPanel, which switches panels
 * and tab pictures and turns the HomeStage behind to the fitting view. Hide gives the stage its
 * whole view back. BuySkinHelper stores a chosen skin and moves the mark to its card.
 */
#include "shell/home/HomeBottomMenuHelper.h"

#include "analytics/DORevora.h"
#include "engine/outside/CanvasManager.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/widgets/Insets.h"
#include "shell/home/HomePlaces.h"
#include "shell/home/HomeStage.h"
#include "shell/home/ThemeSwitcher.h"
#include "shell/masks/MaskShop.h"
#include "shell/skins/SkinSelect.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type HomeBottomMenuHelper::Describe() {
  using M = HomeBottomMenuHelper;
  return Described<M>(
      "HomeBottomMenuHelper", {Field("tabs", &M::tabs), Field("panels", &M::panels)},
      {Operation("ShowChangeMask", &M::ShowChangeMask), Operation("ShowChangeSkin", &M::ShowChangeSkin),
       Operation("ShowLeaderboard", &M::ShowLeaderboard), Operation("OpenShop_Clicked", &M::OpenShop_Clicked)},
      TypeOf<Dialog>());
}

void HomeBottomMenuHelper::Created() {
  auto* themes = SingletonManager::Get<ThemeSwitcher>();
  tabs[Skins]->SetActive(!themes || themes->CurrentTheme() == HomeTheme::Classic);  // the others have their own look
  // The tab is there only if some folder has added a template for it.
  tabs[Friends]->SetActive(!The<HomePlaces>().At(HomePlace::Friends).empty());
  The<MaskShop>().changed.Add(*this, [] {
    if (auto* stage = SingletonManager::Get<HomeStage>()) stage->CheerShaman();
  });
  The<DORevora>().LogMaskButtonClicked(DORevora::MaskSelectionButton::HOME);
  ShowChangeMask();
}

void HomeBottomMenuHelper::ShowPanel(Panel wanted) {
  constexpr float tabHeight = 110, overEdge = 40;  // of the panel: the paper goes on in the chosen tab
  // A tab touched while the menu is leaving is ignored; it would turn the stage away from the
  // whole view that Hide has just asked for.
  if (IsHiding()) return;
  for (size_t i = 0; i < panels.size(); ++i) {
    bool chosen = i == size_t(wanted);
    panels[i]->SetActive(chosen);
    tabs[i]->Child("cloth")->Get<Image>()->sprite = chosen ? "ui/tab-on"_picture : "ui/tab-off"_picture;
    // The chosen cloth gets -40 and 150, the others 0 and 110. Both add up to 110, so the upper
    // edges stay level.
    SetInset(*tabs[i]->Child("cloth"), Side::Bottom, chosen ? -overEdge : 0, tabHeight + (chosen ? overEdge : 0));
  }
  using View = HomeStage::View;
  // Skins and friends share the view of the monster.
  if (auto* stage = SingletonManager::Get<HomeStage>()) stage->Show(wanted == Masks ? View::Shaman : View::Monster);
}

void HomeBottomMenuHelper::OpenShop_Clicked() {
  if (!IsHiding()) The<CanvasManager>().ShowBuyGemModal("Home_Bottom");
}

void HomeBottomMenuHelper::Hide() {
  // Asked before Dialog::Hide, so a second call during the hiding doesn't move the stage again.
  if (auto* stage = SingletonManager::Get<HomeStage>(); stage && !IsHiding()) stage->Show(HomeStage::View::Whole);
  Dialog::Hide();
}

void HomeBottomMenuHelper::MoveAnimationIn() {
  constexpr float seconds = .3f;
  animationPart->place.position = {0, -animationPart->place.size.y};
  The<Tweens>().MoveTo(*animationPart, {0, 0}, seconds).Eased(ease::OutBack).OnComplete([this] {
    StartEndActionRun();
  });
}

void HomeBottomMenuHelper::MoveAnimationOut() {
  constexpr float seconds = .2f;
  // The menu may be closed while it is still sliding in, and two tweens would then pull at the
  // same node.
  The<Tweens>().Cancel(*animationPart);
  The<Tweens>()
      .MoveTo(*animationPart, {0, -animationPart->place.size.y}, seconds)
      .Eased(ease::InQuad)
      .OnComplete([this] { HideAndCleanUp(); });
}

Type BuySkinHelper::Describe() {
  return Described<BuySkinHelper>("BuySkinHelper",
                                  {Field("cards", &BuySkinHelper::cards), Field("marks", &BuySkinHelper::marks)},
                                  {Operation("WearSkin", &BuySkinHelper::WearSkin)});
}

void BuySkinHelper::BecameEnabled() {
  MarkWornSkin(cards, marks);
  // Opening the panel is enough to count as seen, whether or not a skin is then chosen.
  if (auto* button = SingletonManager::Get<SkinSelectButton>()) button->MarkSeen();
}

void BuySkinHelper::WearSkin(int skinIndex) {
  if (skinIndex == Player().selectedSkinIndex) return;
  // Here the player's record still holds the old skin; ChooseSkin follows.
  if (auto* button = SingletonManager::Get<SkinSelectButton>()) button->InitSkinChangedEffect();
  ChooseSkin(skinIndex);
  MarkWornSkin(cards, marks);
}

}  // namespace tumbro
