/*
 * Adds a tool for each of six reward kinds to the "Flights" group, and one for rising points. The
 * first six send ten of their kind through FlyHome from the UILoader's node; the last makes a
 * point multiplier and gems from templates in the scene.
 */
#include "monetisation/developer/FlightTools.h"

#include <array>
#include <utility>

#include "hud/display/RisingPointMultiplier.h"
#include "monetisation/shop/FlyHome.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

void LetPointsRise() {
  static constexpr std::array multipliers = {2, 4, 8, 16, 32, 64};
  // Kept between calls, so that each use takes the next multiplier: the sixth gives 64, and the
  // seventh starts over with 2.
  static size_t next = 0;
  Templates& templates = The<Templates>();
  Node& scene = The<World>().Scene();
  templates.Make("hud/RisingPointMultiplier"_template, scene, [](Node& made) {
    made.place.position = {3.5f, 5};
    auto& points = *made.Get<RisingPointMultiplier>();
    points.multiplier = multipliers[next++ % multipliers.size()];
    points.timeGranted = 15;
  });
  templates.Create("hud/RisingPointGems"_template, scene, {3.5f, 3});
}

}  // namespace

void PrepareFlightTools() {
  constexpr int32_t some = 10;
  for (auto [name, kind] : {std::pair{"Gems", RewardKind::Gem}, std::pair{"Shamo", RewardKind::Shamo},
                            std::pair{"Smashers", RewardKind::Smasher}, std::pair{"Collectors", RewardKind::Collector},
                            std::pair{"Chargers", RewardKind::Charger}, std::pair{"Cards", RewardKind::Card}}) {
    // The tool runs after the loop has ended, so it keeps its own copy of kind.
    AddDeveloperTool(
        name,
        [kind = kind] {
          FlyHome({kind, some}, *UILoader::Instance().node);
        },
        "Flights");
  }
  AddDeveloperTool("Rising points", LetPointsRise, "Flights");
}

}  // namespace tumbro
