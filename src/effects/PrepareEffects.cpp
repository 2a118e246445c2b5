/*
 * Connects the boosters and the winter to their animations. The component types go into the
 * Templates that the caller passes, while the factory for the animations goes into the current
 * Services.
 */
#include "effects/PrepareEffects.h"

#include "effects/AnimCleanBoard.h"
#include "effects/AnimCleanColors.h"
#include "effects/AnimElectricBooster.h"
#include "effects/AnimSmashBlocks.h"
#include "effects/AnimWinterBlockFreezer.h"
#include "effects/BoosterFigures.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "seams/BoardEffects.h"

namespace tumbro {
namespace {

// Gives out a new animation per call and queues nothing itself. Inside the struct a bare name such
// as AnimSmashBlocks means the method, hence the `tumbro::` before each class.
struct AllEffects final : BoardEffects {
  using Anim = std::shared_ptr<IAnim>;

  Anim AnimElectricBooster(Ref<Node> target) override {
    return std::make_shared<tumbro::AnimElectricBooster>(target);
  }
  Anim AnimCleanColors(std::vector<Ref<Node>> targets) override {
    return std::make_shared<tumbro::AnimCleanColors>(std::move(targets));
  }
  Anim AnimSmashBlocks() override { return std::make_shared<tumbro::AnimSmashBlocks>(); }
  Anim AnimCleanBoard() override { return std::make_shared<tumbro::AnimCleanBoard>(); }
  Anim AnimWinterBlockFreezer(Ref<Node> target) override {
    return std::make_shared<tumbro::AnimWinterBlockFreezer>(target);
  }
};

}  // namespace

void PrepareEffects(Templates& templates) {
  templates.Know<CollectorPrefab, ElectricBoosterPrefab, SmasherPrefab, SnowBallFalling>();
  Services::Current().Provide<BoardEffects>(std::make_unique<AllEffects>());
}

}  // namespace tumbro
