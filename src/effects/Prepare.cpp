/*
 * Makes the effects known to the rest of the game at the start. PrepareEffects registers the
 * component types that templates may name and provides one BoardEffects, through which callers get
 * animations without knowing their classes.
 */
#include "effects/Prepare.h"

#include "effects/AnimCleanBoard.h"
#include "effects/AnimCleanColors.h"
#include "effects/AnimElectricBooster.h"
#include "effects/AnimHelperSpiritCombined.h"
#include "effects/AnimSmashBlocks.h"
#include "effects/AnimWinterBlockFreezer.h"
#include "effects/BoosterFigures.h"
#include "effects/HelperSpirit.h"
#include "effects/HelperSpiritCharacter.h"
#include "effects/MoreSpirits.h"
#include "engine/outside/BoardEffects.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "videos/Prepare.h"

namespace tumbro {
namespace {

// A factory: each call makes a new animation and leaves it to the caller to queue it. The methods
// have the same names as the classes they make, so `tumbro::` is needed to reach the class from
// inside.
struct AllEffects final : BoardEffects {
  using Anim = std::shared_ptr<IAnim>;

  Anim AnimElectricBooster(Ref<Node> target) override { return std::make_shared<tumbro::AnimElectricBooster>(target); }
  Anim AnimCleanColors(std::vector<Ref<Node>> targets) override {
    return std::make_shared<tumbro::AnimCleanColors>(std::move(targets));
  }
  Anim AnimSmashBlocks() override { return std::make_shared<tumbro::AnimSmashBlocks>(); }
  Anim AnimCleanBoard() override { return std::make_shared<tumbro::AnimCleanBoard>(); }
  Anim AnimWinterBlockFreezer(Ref<Node> target) override {
    return std::make_shared<tumbro::AnimWinterBlockFreezer>(target);
  }
  Anim AnimHelperSpiritCombined() override { return std::make_shared<tumbro::AnimHelperSpiritCombined>(); }
};

}  // namespace

// Has to run before a template with these components is loaded and before BoardEffects is asked
// for.
void PrepareEffects() {
  PrepareVideos();
  The<Templates>().Know<CollectorPrefab, ElectricBoosterPrefab, SmasherPrefab, SnowBallFalling>();
  The<Templates>().Know<HelperSpirit, HelperSpiritCharacter, MoreSpirits>();
  Services::Current().Provide<BoardEffects>(std::make_unique<AllEffects>());
}

}  // namespace tumbro
