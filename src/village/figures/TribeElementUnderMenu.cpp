/*
 * Shows a small menu under its building while that has the focus, and fades it out over half a
 * second when the focus leaves. News leads to Follow, which calls SetActive or FadeOut; both work
 * on the same fade group and cancel its running tween first, so that two never pull at it at once.
 */
#include "village/figures/TribeElementUnderMenu.h"

#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "village/VillageNews.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

Type TribeElementUnderMenu::Describe() {
  using M = TribeElementUnderMenu;
  return Described<M>("TribeElementUnderMenu",
                      {Field("myCanvasGroup", &M::myCanvasGroup), Field("myName", &M::myName),
                       Field("myLevel", &M::myLevel), Field("ButtonText", &M::ButtonText)},
                      {Operation("Upgrade", &M::Upgrade)});
}

void TribeElementUnderMenu::Created() {
  // Comes before the search for a building, so that a menu standing alone starts hidden too.
  FadeOut(true);
  building_ = node->GetInParents<TribeElements>();
  if (!building_) return;  // it stands alone
  The<VillageNews>().focusMoved.Add(*this, [this] { Follow(); });
  The<VillageNews>().elementChanged.Add(*this, [this](TribeElements& element, auto) {
    if (building_ != Ref(element) || !myCanvasGroup->node->Active()) return;
    // SetActive leaves a menu that is fully shown untouched, so it has to be hidden first, or the
    // old level would stay on it.
    FadeOut(true);
    Follow();
  });
}

void TribeElementUnderMenu::Follow() {
  if (!building_->myTribe->HasTribeElementFocus(*building_)) return FadeOut(false);
  int level = building_->GetCurrentLevel();
  // At level 0 the building does not stand yet, so the button offers to build it.
  SetActive(Texts::Format("txt_ItemLevel", level), Texts::Get(building_->NameKey()),
            Texts::Get(level == 0 ? "txt_Build" : "txt_Upgrade"));
}

bool TribeElementUnderMenu::SetActive(const std::string& levelText, const std::string& nameText,
                                      const std::string& buttonText) {
  // A menu that is still fading out counts as not shown: its fade is stopped and it returns at
  // full strength.
  if (myCanvasGroup->node->Active() && !The<Tweens>().IsMoving(*myCanvasGroup)) return true;
  The<Tweens>().Cancel(*myCanvasGroup);
  myLevel->SetText(levelText);
  myName->SetText(nameText);
  ButtonText->SetText(buttonText);
  myCanvasGroup->alpha = 1;
  myCanvasGroup->node->SetActive(true);
  return false;
}

void TribeElementUnderMenu::FadeOut(bool immediately) {
  constexpr float seconds = .5f;
  Node& menu = *myCanvasGroup->node;
  The<Tweens>().Cancel(*myCanvasGroup);
  if (immediately || !menu.Active()) return menu.SetActive(false);
  The<Tweens>().To(*myCanvasGroup, myCanvasGroup->alpha, 0, seconds).OnComplete([&menu] { menu.SetActive(false); });
}

void TribeElementUnderMenu::Upgrade() {
  if (building_) building_->OnClickUpgrade();
}

}  // namespace tumbro
