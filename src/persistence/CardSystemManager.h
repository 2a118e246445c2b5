// What earlier folders ask of the card collection.
#pragma once
#include <functional>

namespace tumbro {

class CardSystemManager {
 public:
  virtual ~CardSystemManager() = default;

  // Turns over the cards that were granted and not shown yet; then the caller goes on. At once when there are none.
  virtual void StartEarnedCardsAnimation(std::function<void()> then) {
    if (then) then();
  }
};

}  // namespace tumbro
