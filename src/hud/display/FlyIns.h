// Sends out the icons of what a move has earned, and of presents that have been granted.
#pragma once
#include <cstdint>
#include <string_view>

namespace tumbro {

struct Reward;

class FlyIns {
 public:
  void PopGemAnimationFromBlock(int32_t bonusBrickId);
  void PopComboIcons(int combo);
  void PopExtraTimeIcon(int count);

  void PopPresentFromBlock(int32_t presentBlockId);  // to the panel or to the popup
  void PopPresentGemAnimationFromBlockToPopup(const Reward&, int32_t bonusBrickId);
  void PopPresentGemAnimationFromPopupToPresentPanel(const Reward&);
  void PopPresentGemAnimationFromPresentPanel(const Reward&, std::string_view fromLocation);
};

}  // namespace tumbro
