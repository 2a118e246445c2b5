#pragma once
#include <vector>

#include "persistence/CardSystemManager.h"
#include "progression/cards/UIEarnedCards.h"

namespace tumbro {

// Turns over all cards that were earned, one batch after the other. Whoever asks meanwhile waits for the same end.
class CardReveal final : public CardSystemManager {
 public:
  void StartEarnedCardsAnimation(std::function<void()> then) override;
  bool IsEarnedCardsAnimationActive() const { return bool(shown_); }

 private:
  void TryToShowEarnedCardsAnimationPanel();

  Ref<UIEarnedCards> shown_;
  std::vector<std::function<void()>> waiting_;
};

}  // namespace tumbro
