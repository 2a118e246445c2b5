/*
 * Fills a panel with one row for each entry of the current tribe's overall info. This happens when
 * the dialog is enabled and again on each change of an element, and the rows then draw themselves.
 */
#include "village/menus/TribeAllElmentsPanel.h"

#include "platform/base/Services.h"
#include "village/VillageNews.h"
#include "village/menus/TribeElementProgressionTab.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type TribeAllElmentsPanel::Describe() {
  using P = TribeAllElmentsPanel;
  return Described<P>("TribeAllElmentsPanel", {Field("title", &P::title), Field("content", &P::content)}, {},
                      TypeOf<Dialog>());
}

void TribeAllElmentsPanel::OnDialogEnabled() {
  The<VillageNews>().elementChanged.Add(*this, [this](auto&, auto) { RefreshAllRows(); });
  RefreshAllRows();
}

void TribeAllElmentsPanel::RefreshAllRows() {
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  // A tapped row hides the list before its building acts, so changes that come during the closing
  // leave the rows as they are.
  if (!tribe || IsHiding()) return;
  title->SetText(tribe->Name());
  auto infos = tribe->GetOverallInfo();
  content->Show(infos.size(),
                [&](Node& row, size_t i) { row.Get<TribeElementProgressionTab>()->Initialize(infos[i]); });
}

}  // namespace tumbro
