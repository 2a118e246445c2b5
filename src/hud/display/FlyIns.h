// Sends out the icons of what a move has earned, and of presents that have been granted.
#pragma once
#include <cstdint>
#include <string_view>

namespace tumbro {

struct PresentObject;

class FlyIns {
 public:
  void PopGemAnimationFromBlock(int32_t bonusBrickId);
  void PopComboIconForEndless(int count);
  void PopExtraTimeIcon(int count);

  void PopPresentGemAnimationFromBlock(const PresentObject&, int32_t bonusBrickId);
  void PopPresentGemAnimationFromBlockToPopup(const PresentObject&, int32_t bonusBrickId);
  void PopPresentGemAnimationFromPopupToPresentPanel(const PresentObject&);
  void PopPresentGemAnimationFromPresentPanel(const PresentObject&, std::string_view fromLocation);
};

}  // namespace tumbro
