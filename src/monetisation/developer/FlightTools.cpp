#include "monetisation/developer/FlightTools.h"

#include <utility>

#include "monetisation/shop/FlyHome.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void PrepareFlightTools() {
  constexpr int32_t some = 10;
  for (auto [name, kind] : {std::pair{"Gems", RewardKind::Gem}, std::pair{"Shamo", RewardKind::Shamo},
                            std::pair{"Smashers", RewardKind::Smasher}, std::pair{"Collectors", RewardKind::Collector},
                            std::pair{"Chargers", RewardKind::Charger}, std::pair{"Cards", RewardKind::Card}}) {
    AddDeveloperTool(
        name,
        [kind = kind] {
          FlyHome({kind, some}, *UILoader::Instance().node);
        },
        "Flights");
  }
}

}  // namespace tumbro
