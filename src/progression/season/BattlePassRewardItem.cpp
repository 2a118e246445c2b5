/*
 * Shows one prize of the road through its base class, which asks GetAppropriateSprite for the
 * picture; a mask is drawn by its own index, held in the amount.
 */
#include "progression/season/BattlePassRewardItem.h"

#include "hud/display/shaman/Masks.h"
#include "persistence/records/RewardKind.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {

Type BattlePassRewardItem::Describe() {
  return Described<BattlePassRewardItem>("BattlePassRewardItem", {}, {}, TypeOf<BasicRewardItem>());
}

void BattlePassRewardItem::Show(const Reward& reward) {
  constexpr float alone = 1.3f;
  Initialize(reward);
  // Kinds that come in numbers keep the layout of Initialize.
  if (!ThereIsOne(reward.kind)) return;
  myImage->node->place.position.x = 0;
  myImage->node->place.scale = {alone, alone};
}

std::string BattlePassRewardItem::PictureOf(const Reward& reward) {
  return reward.kind == RewardKind::Mask ? MaskPicture(reward.amount) : tumbro::PictureOf(reward.kind);
}

}  // namespace tumbro
