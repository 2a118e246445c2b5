/*
 * Carries given items from their screen to a node of its own, so that they outlive it, and reports
 * when the last is gone.
 */
#include "progression/gifts/RewardFlight.h"

#include <utility>

#include "persistence/CardSystemManager.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "progression/gifts/BasicRewardItem.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void RewardFlight::Begin(const std::vector<Ref<BasicRewardItem>>& items, float apart, std::function<void()> over) {
  auto& flight = UILoader::Instance().node->Add("RewardFlight").Add<RewardFlight>();
  flight.over_ = std::move(over);
  The<Attention>().Hold(flight, Attention::Landings);  // what opens next would stand behind what still hovers
  float delay = 0;
  for (auto& item : items) {
    // An empty reference costs no delay: with .1 apart, the items that exist start at 0, .1, .2
    // and so on.
    if (!item) continue;
    item->node->MoveTo(*flight.node, true);
    item->StartAnimation(delay);
    delay += apart;
  }
}

void RewardFlight::Update() {
  node->BringToFront();  // of a panel that has opened meanwhile
  for (auto& item : node->Children()) {
    if (!item->Doomed()) return;
  }
  node->world.Destroy(*node);
  if (bringsCards) {
    UILoader::Instance().WhenFree(0, [] { The<CardSystemManager>().StartEarnedCardsAnimation({}); });
  }
  // Moved out of the member before it runs, so it is called once at most.
  if (auto over = std::exchange(over_, {})) over();
}

}  // namespace tumbro
