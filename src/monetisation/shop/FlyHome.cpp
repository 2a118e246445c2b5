/*
 * Makes a reward item at the given node and starts its flight without delay; the reward should be
 * granted beforehand, since this is only the show.
 */
#include "monetisation/shop/FlyHome.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "progression/gifts/BasicRewardItem.h"
#include "progression/gifts/RewardFlight.h"

namespace tumbro {

void FlyHome(const Reward& reward, Node& from) {
  auto* item = The<Templates>().Make("progression/RewardItem"_template, from).Get<BasicRewardItem>();
  item->toMiddle = false;
  item->Initialize(reward);
  RewardFlight::Begin({item}, 0);
}

}  // namespace tumbro
