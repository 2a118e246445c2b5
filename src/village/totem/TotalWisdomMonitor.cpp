/*
 * Rolls a label to the player's whole wisdom whenever that changes or a tribe is shown, and hides
 * the counter for tribes without a totem.
 */
#include "village/totem/TotalWisdomMonitor.h"

#include <algorithm>

#include "hud/display/Counting.h"
#include "platform/base/Services.h"
#include "village/VillageNews.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

Type TotalWisdomMonitor::Describe() {
  return Described<TotalWisdomMonitor>("TotalWisdomMonitor", {Field("counter", &TotalWisdomMonitor::counter),
                                                              Field("amount", &TotalWisdomMonitor::amount)});
}

void TotalWisdomMonitor::Created() {
  // Both listeners share this. It hands over the member shown, so that counting can go on from
  // there.
  auto count = [this] { Count(*amount, shown, The<WisdomManager>().Whole(), 1); };
  The<WisdomManager>().changed.Add(*this, [count](float) { count(); });
  The<VillageNews>().tribeShown.Add(*this, [this, count](Tribe& tribe) {
    const auto& buildings = tribe.data->buildings;
    counter->SetActive(
        std::any_of(buildings.begin(), buildings.end(), [](auto& each) { return each.totem.has_value(); }));
    // Runs even when the counter is hidden.
    count();
  });
}

}  // namespace tumbro
