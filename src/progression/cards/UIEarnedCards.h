#pragma once
#include "progression/cards/CardAlbum.h"
#include "progression/cards/CardDialog.h"
#include "progression/cards/UIDeckCard.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// A card that flies in and is turned over. One that the player has already becomes tokens.
class UIEarnedCard final : public Component {
 public:
  static Type Describe();

  Ref<UIDeckCard> card;
  Ref<Node> light;  // behind a rare one
  Ref<Node> puff;
  Ref<Node> tokens;
  Ref<Image> tokenIcon;
  Ref<Label> tokenCount;

  void Fly(Vec2 to, float scale, float delay, float seconds) { Run(Arrive(to, scale, delay, seconds)); }

 private:
  Routine Arrive(Vec2 to, float scale, float delay, float seconds);
  Routine TurnOver();
  Routine TurnToTokens();
};

// Shows cards that have been earned. Whatever the player does here, he keeps them.
class UIEarnedCards final : public CardDialog {
 public:
  static Type Describe();

  float animationTime = .2f;
  float delayBetweenCards = .35f;
  float initialDelay = .3f;
  Ref<Node> title, continueButton;
  Ref<Node> cardSpawnOrigin;
  Ref<Copies> cards;

  void Init(CardAlbum::Batch, std::function<void()> onComplete);
  void Hide() override;

  // Where the cards lie, and how large: in rows of up to three, the longer ones below.
  struct Slot {
    Vec2 place;
    float scale;
  };
  static Slot SlotOf(int card, int count);

 private:
  std::function<void()> onComplete_;
};

}  // namespace tumbro
