/*
 * Declares the tile that shows one collection's progress, reward or lock. Init must run before the
 * other methods, since they all work on the collection it stores.
 */
#pragma once
#include "platform/widgets/Slider.h"
#include "progression/cards/CardRibbon.h"

namespace tumbro {

struct PlayerCardCollectionData;

// A collection among all others: how far it is, and its prize.
class UICardCollection final : public Component {
 public:
  static Type Describe();

  Ref<Image> tile;
  Ref<CardRibbon> collectionName;
  Ref<Image> collectionIcon;
  Ref<Node> rewardSection;
  Ref<Image> rewardIcon;
  Ref<Label> rewardText;
  Ref<Node> rewardTick;
  Ref<Slider> progressSlider;
  Ref<Label> progressText;
  Ref<Node> claimButton;
  Ref<Node> notificationIcon;
  Ref<Label> notificationCount;
  Ref<Node> lock;
  Ref<Label> unlockText;

  void Init(const CardCollection&);
  // Takes its state from the player's record, so call it again whenever that has changed.
  void Decorate();
  void OpenDeckCardsPopup();
  void ClaimReward();

 private:
  void DecorateUnlocked(const PlayerCardCollectionData&);
  void ShowLocked(bool);
  void Shake();
  void ShowFlyingReward();

  // Not owned, and null until Init.
  const CardCollection* cardCollection = nullptr;
};

}  // namespace tumbro
