/*
 * Draws one building's row in the list and passes a tap on to the building. Initialize takes the
 * pictures, dots, price and button from one OverallInfo and keeps its action for later. Open
 * closes the surrounding list and runs that action after a delay, so the row must have been
 * initialized and must stand below a TribeAllElmentsPanel.
 */
#include "village/menus/TribeElementProgressionTab.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "village/menus/TribeAllElmentsPanel.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type TribeElementProgressionTab::Describe() {
  using T = TribeElementProgressionTab;
  return Described<T>("TribeElementProgressionTab",
                      {Field("currentLevelIcon", &T::currentLevelIcon), Field("lastLevelIcon", &T::lastLevelIcon),
                       Field("arrow", &T::arrow), Field("onlyIcon", &T::onlyIcon), Field("levelBar", &T::levelBar),
                       Field("upgradeButton", &T::upgradeButton), Field("gleam", &T::gleam), Field("lock", &T::lock)},
                      {Operation("Open", &T::Open)});
}

void TribeElementProgressionTab::Initialize(const OverallInfo& info) {
  // Kept as a member because the info is only lent for this call, while the tap comes later.
  OnClick = info.action;
  ShowPictures(info);
  levelBar->InitBar(info.currentLevel);
  ShowButton(info);
}

void TribeElementProgressionTab::ShowPictures(const OverallInfo& info) {
  bool last = info.nextIcon.empty(), grows = info.currentLevel > 0 && !last;
  arrow->SetActive(grows);
  // An empty name hides a picture. All three are set each time, as a refreshed row may go from two
  // pictures to one: level 0 leaves only the next icon, the last level only the current one.
  currentLevelIcon->Show(grows ? info.currentIcon : "");
  lastLevelIcon->Show(grows ? info.nextIcon : "");
  onlyIcon->Show(grows ? "" : last ? info.currentIcon : info.nextIcon);
}

void TribeElementProgressionTab::ShowButton(const OverallInfo& info) {
  using Look = PriceButton::Look;
  constexpr float abovePrice = 50;
  // A negative amount means that there is no price.
  bool ready = info.uState == UpgradeUIState::ReadyToUpgrade, priced = info.shamoAmount >= 0;
  gleam->SetActive(ready);
  // Locked only if the price isn't what is missing: at a price of 100, holding 150 shows the lock
  // and holding 40 doesn't.
  lock->SetActive(info.uState == UpgradeUIState::Others && info.held >= info.shamoAmount);
  upgradeButton->price->SetActive(priced);
  // The dots move up to make room for the price, and back to 0 when there is none.
  levelBar->node->place.position.y = priced ? abovePrice : 0;
  upgradeButton->price->Get<Image>()->sprite =
      info.paidWithWisdom ? "village/cost-wisdom"_picture : "village/cost"_picture;
  bool paid = info.uState == UpgradeUIState::Upgrading;
  // During an upgrade the price counts as held, so it doesn't look missing: a price of 100 with 20
  // left passes 100 and 100.
  upgradeButton->ShowPrice(info.shamoAmount, paid ? info.shamoAmount : info.held);
  // A finished building leaves here, before a word for building or upgrading is chosen.
  if (info.uState == UpgradeUIState::Fullypgrade) return upgradeButton->SetLook(Look::Always, Texts::Get("txt_Info"));
  const char* word = info.currentLevel == 0 ? "txt_Build" : "txt_Upgrade";
  if (paid) word = "txt_Upgrading";
  upgradeButton->SetLook(ready ? Look::Going : Look::Waiting, Texts::Get(word));
}

void TribeElementProgressionTab::Open() {
  auto* list = node->GetInParents<TribeAllElmentsPanel>();
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  // A list that is already closing ignores further taps, so only one action gets scheduled.
  if (list->IsHiding() || !tribe) return;
  // The tribe holds the delayed call, not this row, which goes away with the list.
  tribe->After(.45, OnClick);  // the list is gone by then
  list->Hide();
}

}  // namespace tumbro
