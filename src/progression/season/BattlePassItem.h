// One stage of the season's road: a stone with its number, between its two prizes.
#pragma once
#include <array>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "progression/season/BattlePassRewardItem.h"

namespace tumbro {

// One of a stage's two prizes. It only holds its parts; BattlePassItem switches them.
class BattlePassPrize final : public Component {
 public:
  static Type Describe();

  bool golden = false;
  Ref<Image> frame;
  Ref<BattlePassRewardItem> rewardScript;
  Ref<Node> tick, lock, claimBtn, light;
};

class BattlePassItem final : public Component {
 public:
  // Now changes only the stone, and its prizes stay locked as in Ahead. Claimable is reached too,
  // but offers the claim button where Reached shows the tick.
  enum class State { Ahead, Now, Reached, Claimable };
  static Type Describe();

  Ref<Image> steps, stone;
  Ref<Label> number;
  Ref<BattlePassPrize> normalReward, specialReward;

  void Initialize(int32_t stage, State);
  void SetState(State);
  void Celebrate();

 private:
  // The order is that of the rewards, which Initialize matches by index.
  std::array<BattlePassPrize*, 2> Prizes() const { return {normalReward.Get(), specialReward.Get()}; }
};

}  // namespace tumbro
