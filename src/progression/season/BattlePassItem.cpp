/*
 * Fills one stage of the road and gives it the look of its state. Initialize sets what stays the
 * same for a stage and ends in SetState, which can be called again alone as the player moves on,
 * since it sets every part that depends on the state.
 */
#include "progression/season/BattlePassItem.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "progression/season/BattlePassManager.h"

namespace tumbro {

Type BattlePassPrize::Describe() {
  using Prize = BattlePassPrize;
  return Described<Prize>("BattlePassPrize", {Field("golden", &Prize::golden), Field("frame", &Prize::frame),
                                              Field("rewardScript", &Prize::rewardScript), Field("tick", &Prize::tick),
                                              Field("lock", &Prize::lock), Field("claimBtn", &Prize::claimBtn),
                                              Field("light", &Prize::light)});
}

Type BattlePassItem::Describe() {
  using Item = BattlePassItem;
  return Described<Item>("BattlePassItem",
                         {Field("steps", &Item::steps), Field("stone", &Item::stone), Field("number", &Item::number),
                          Field("normalReward", &Item::normalReward), Field("specialReward", &Item::specialReward)});
}

void BattlePassItem::Initialize(int32_t stage, State state) {
  auto rewards = The<BattlePassManager>().RewardsOf(stage);
  // Rewards are matched by position, the first to normalReward and the second to specialReward.
  // There must be no more than two; a stage outside the road has none and leaves the prizes as
  // they were.
  for (size_t i = 0; i < rewards.size(); i++) Prizes()[i]->rewardScript->Show(rewards[i]);
  // Stages count from 0, but the player sees them from 1.
  number->SetText(ShownNumber(stage + 1));
  // The first stage has none before it that steps could come from.
  steps->node->SetActive(stage > 0);
  SetState(state);
}

void BattlePassItem::SetState(State state) {
  constexpr float taken = .55f;
  // Claimable shares the pictures of Reached; the two differ only in tick, button, light and
  // fading.
  bool reached = state == State::Reached || state == State::Claimable;
  steps->sprite = reached ? "season/steps-done"_picture : "season/steps-coming"_picture;
  stone->sprite = reached               ? "season/stone-done"_picture
                  : state == State::Now ? "season/stone-now"_picture
                                        : "season/stone-coming"_picture;
  for (BattlePassPrize* prize : Prizes()) {
    std::string frame = prize->golden ? "ui/frame-gold" : "ui/frame-wood";
    // Builds the picture's name, such as ui/frame-gold or ui/frame-gold-coming, so both must exist
    // for each kind of frame.
    prize->frame->sprite = reached ? frame : frame + "-coming";
    prize->lock->SetActive(!reached);
    prize->tick->SetActive(state == State::Reached);
    prize->claimBtn->SetActive(state == State::Claimable);
    prize->light->SetActive(state == State::Claimable);
    prize->rewardScript->node->Get<FadeGroup>()->alpha = state == State::Reached ? taken : 1;
  }
}

void BattlePassItem::Celebrate() {
  The<Tweens>().PunchScale(*stone->node, {.3f, .3f}, .5f);
  for (BattlePassPrize* prize : Prizes()) The<Tweens>().PunchScale(*prize->node, {.12f, .12f}, .5f);
}

}  // namespace tumbro
