/*
 * Finds the landing place for a kind of reward and lets it react when something hits it. The
 * lookup walks the world's receivers and takes one that is used under the player's current theme
 * and lists the kind. A hit then punches the node's scale and shows a particle where it struck.
 */
#include "toolkit/animations/RewardHitReciever.h"

#include <algorithm>

#include "persistence/Player.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"

namespace tumbro {

Type RewardHitReciever::Describe() {
  using R = RewardHitReciever;
  return Described<R>("RewardHitReciever", {Field("myTypes", &R::myTypes), Field("usage", &R::usage)},
                      {Operation("ShowHappyScaleAnimation", &R::ShowHappyScaleAnimation)}, TypeOf<HitReciever>());
}

RewardHitReciever* RewardHitReciever::Of(RewardKind kind) {
  // If several receivers match, the first one found wins. Callers must be ready for null.
  for (auto* each : The<World>().FindComponents<RewardHitReciever>()) {
    auto& types = each->myTypes;
    if (each->IsUsed() && std::find(types.begin(), types.end(), kind) != types.end()) return each;
  }
  return nullptr;
}

bool RewardHitReciever::IsUsed() const {
  const std::string& theme = Player().currentActiveTheme;
  if (usage == Usage::normalTheme) return theme != "winter";
  return usage == Usage::both || !theme.empty();
}

void RewardHitReciever::Created() {
  Initialize();
  destinationYOffset = 0;
}

void RewardHitReciever::OnReceive(Vec2 hitPosition) {
  constexpr float seconds = .35f;
  // The signs differ, so the node gets wider while it gets flatter.
  The<Tweens>().PunchScale(*node, {.14f, -.1f}, seconds);
  ShowParticle(hitPosition);
}

void RewardHitReciever::ShowHappyScaleAnimation() {
  if (auto* happy = node->Get<BaseAnimation>()) happy->ShowAnimation();
}

}  // namespace tumbro
