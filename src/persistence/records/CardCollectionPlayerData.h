// The cards a player owns.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

struct PlayerCardData {
  int32_t cardId = 0;
  bool isNew = false;  // not yet looked at
  int32_t count = 0;   // how often it was earned

  static Type Describe();
};

struct PlayerCardCollectionData {
  int32_t collectionId = 0;
  std::vector<PlayerCardData> openedCards;  // in the order they came
  bool isRewardFulfilled = false;

  bool IsCardOpened(int32_t cardId) const { return GetCard(cardId); }
  const PlayerCardData* GetCard(int32_t cardId) const;  // null when it is still missing
  PlayerCardData* GetCard(int32_t cardId);
  void AddCard(int32_t cardId);  // one that is still missing
  bool IsDeckCompleted() const { return openedCards.size() == 9; }
  int32_t GetNotificationCount() const;  // of new cards
  void ResetAllNotifications();
  int32_t GetTotalPlayerEarnedCardCountFromCollection() const;

  static Type Describe();
};

struct CardCollectionPlayerData {
  int32_t wildCardTokenCount = 0;
  int32_t wildCardTokenCountSinceLastUIOpen = 0;
  int32_t wildCardCount = 0;
  int32_t cumulativeWildCardCount = 0;                          // 0: the wild cards' tutorial hasn't run yet
  std::vector<PlayerCardCollectionData> playerCardCollections;  // the unlocked ones
  bool playerEarnedCardFTUE = false;                            // the first card's tutorial is due

  static CardCollectionPlayerData OfNewPlayer();  // five collections are open from the start

  bool IsCardCollectionUnlocked(int32_t collectionId) const { return GetCardCollection(collectionId); }
  const PlayerCardCollectionData* GetCardCollection(int32_t collectionId) const;  // null while it is locked
  PlayerCardCollectionData* GetCardCollection(int32_t collectionId);
  int32_t GetNotificationCount() const;
  int32_t GetPlayerTotalEarnedCardCount() const;

  static Type Describe();
};

}  // namespace tumbro
