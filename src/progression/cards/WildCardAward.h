#pragma once
#include "platform/paint/Groups.h"
#include "progression/cards/TokenBar.h"

namespace tumbro {

// What the player's tokens do when he comes to see them: fly into their bar, fill it, and become wild cards.
class WildCardAward final : public Component {
 public:
  static Type Describe();

  Ref<TokenBar> bar;
  Ref<FadeGroup> flyingToken;  // how many have come
  Ref<Node> flyingTokenIcon;
  Ref<Label> recentlyEarnedTokenCount;
  Ref<Node> flyingTokenTarget;
  Ref<FadeGroup> onStageWildCardBackground;
  Ref<Node> onStageWildCardIcon;
  Ref<Label> onStageWildCardCount;
  Ref<Node> onStageWildCardTarget;
  Ref<Node> onStageWildCardTitle;
  Ref<Node> onStageWildCardTapToClose;

  std::function<void()> firstWildCard;  // has landed

  void Begin(int32_t newTokens) { Run(Follow(newTokens)); }
  void OnStageCloseButtonClick();  // takes the wild cards
  bool OnStage() const { return onStageWildCardBackground->node->Active(); }

 private:
  Routine Follow(int32_t newTokens);
  Routine FlyTokensIn(int32_t newTokens);
  Routine StartWildCardProgressAnimation(int32_t newTokens);
  void SpawnWildCards();
  Routine FlyWildCardHome(bool first);

  bool ready_ = false;  // to be taken
};

}  // namespace tumbro
