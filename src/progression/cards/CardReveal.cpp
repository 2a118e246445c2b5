/*
 * Shows the earned batches one panel at a time: each panel's end marks its cards as seen and asks
 * for the next batch.
 */
#include "progression/cards/CardReveal.h"

#include <utility>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void CardReveal::StartEarnedCardsAnimation(std::function<void()> then) {
  bool running = IsEarnedCardsAnimationActive();
  if (!running) {  // a scene may have been left in the middle
    waiting_.clear();
    The<CardAlbum>().BringBackUnseenCards();
  }
  if (then) waiting_.push_back(std::move(then));
  if (!running) TryToShowEarnedCardsAnimationPanel();
}

void CardReveal::TryToShowEarnedCardsAnimationPanel() {
  while (auto batch = The<CardAlbum>().GetNextEarnedCardsAnimationQueItem()) {
    shown_ = UILoader::Instance().PushDialog<UIEarnedCards>("CSPrefabs/pnlEarnedCards"_template);
    // Without a panel nothing would call back, so the loop itself goes on and the waiting callers
    // still get their turn.
    if (!shown_) continue;
    return shown_->Init(std::move(*batch), [this] {
      The<CardAlbum>().CardsAreSeen();
      TryToShowEarnedCardsAnimationPanel();
    });
  }
  shown_ = nullptr;
  // The list is emptied first, so a callback may start a new round.
  for (auto& then : std::exchange(waiting_, {})) The<World>().Guard(UILoader::Instance(), "after the cards", then);
}

}  // namespace tumbro
