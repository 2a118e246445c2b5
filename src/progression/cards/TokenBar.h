#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// How far the player's tokens are on their way to a wild card.
class TokenBar final : public Component {
 public:
  static Type Describe();

  Ref<Slider> wildCardTokenProgressSlider;
  Ref<Label> wildCardTokenCount;
  Ref<Node> wildCardNotification;  // the wild cards held
  Ref<Label> wildCardCount;

  void BecameEnabled() override;  // shows what the player has
  void ShowTokens(float tokens);
  void UpdateWildCardStatus();
  bool IsFull() const { return wildCardTokenProgressSlider->Normalised() == 1; }
};

}  // namespace tumbro
