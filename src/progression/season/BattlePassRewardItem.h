#pragma once
#include "progression/gifts/BasicRewardItem.h"

namespace tumbro {

// A prize of the season's road. It may also be a mask or the golden scepter: of those there is one, so no number.
class BattlePassRewardItem final : public BasicRewardItem {
 public:
  static Type Describe();

  void Show(const Reward&);
  static std::string PictureOf(const Reward&);

 protected:
  std::string GetAppropriateSprite(const Reward& reward) const override { return PictureOf(reward); }
};

}  // namespace tumbro
