/*
 * Keeps a panel in step with the building that has the focus. News of a moved focus or a changed
 * element leads to Show, which fetches one MenuInfo and hands it to each presenter found below the
 * content.
 */
#include "village/figures/BuildingFigures.h"

#include "platform/base/FirstOf.h"
#include "platform/files/Texts.h"
#include "village/VillageNews.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type BuildingFigures::Describe() {
  return Described<BuildingFigures>("BuildingFigures", {Field("buildingName", &BuildingFigures::buildingName),
                                                        Field("content", &BuildingFigures::content)});
}

void BuildingFigures::Created() {
  VillageNews& news = The<VillageNews>();
  news.focusMoved.Add(*this, [this] { Show(); });
  news.elementChanged.Add(*this, [this](auto&, auto) { Show(); });
  // Sets the right state at once, without waiting for the first news.
  Show();
}

void BuildingFigures::Show() {
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  // Points at the entry in the list, so null means no tribe or no focused building.
  TribeElements* const* tapped =
      tribe ? FirstOf(tribe->GetElements(), [&](auto* each) { return tribe->HasTribeElementFocus(*each); }) : nullptr;
  content->SetActive(tapped);
  if (!tapped) return;
  MenuInfo info = (*tapped)->GetMenuInfo();
  buildingName->SetText(Texts::Get(info.name));
  for (auto* part : content->AllBelow<BuildingPresenter>(true)) part->Present(info);
}

}  // namespace tumbro
