/*
 * Keeps two buttons in step with the tribe on show and changes tribes behind the clouds.
 * `tribeShown` refreshes the buttons, so the two `Goto` methods needn't.
 */
#include "village/screen/TribeNavigator.h"

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "village/VillageNews.h"
#include "village/clouds/VillageDoor.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type TribeNavigator::Describe() {
  using N = TribeNavigator;
  return Described<N>("TribeNavigator",
                      {Field("next", &N::next), Field("previous", &N::previous), Field("nextNumber", &N::nextNumber),
                       Field("previousNumber", &N::previousNumber)},
                      {Operation("GotoNextTribe", &N::GotoNextTribe), Operation("GotoPrevious", &N::GotoPrevious)});
}

void TribeNavigator::Created() {
  The<VillageNews>().tribeShown.Add(*this, [this](Tribe&) { Show(); });
}

void TribeNavigator::Show() {
  TribeManager& valley = The<TribeManager>();
  int id = valley.ActiveTribeId();
  next->SetActive(valley.IsTribeOpen(id + 1));
  previous->SetActive(valley.IsTribeOpen(id - 1));
  // Ids count from 0 but players read from 1: with id 3 on show, the fourth tribe, the buttons say
  // 5 and 3.
  nextNumber->SetText(ShownNumber(id + 2));
  previousNumber->SetText(ShownNumber(id));
}

void TribeNavigator::GotoNextTribe() {
  // The change is handed over as a callback, for `PassClouds` to run.
  PassClouds([] { The<TribeManager>().GotoNext(); });
}

void TribeNavigator::GotoPrevious() {
  PassClouds([] { The<TribeManager>().GotoPrevious(); });
}

}  // namespace tumbro
