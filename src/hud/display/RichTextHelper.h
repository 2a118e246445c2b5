// The great words over the board: for a combo, and for a new level.
#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

class RichTextHelper final : public Component {
 public:
  static Type Describe();

  Ref<Node> risingPointTextMultiplier;  // with "multiplier" and "word"
  Ref<Node> txtLevelUp;                 // with "title"
  Ref<Label> txtLevelUpSubTextTitle;
  float delay = 0;  // of a combo's sound

  void PopRisingPointMultiplier(int multiplier);  // cuts the one before short
  void HideRisingPointMultiplier();
  void PopLevelUpString(int level);           // a combo beside it makes room
  void PopGemBonusAnimation(int gemsEarned);  // beside the board

  static bool HasComboWord(int multiplier);

  void Created() override;

 private:
  void PlaceCombo(float seconds);
};

}  // namespace tumbro
