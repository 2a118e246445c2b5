/*
 * Keeps the cards a player has earned, grouped into collections, and counts them. A collection or
 * a card is present only once it is unlocked or earned, so a lookup that finds nothing means
 * locked or missing. The totals over all collections are sums of what each collection reports,
 * computed anew on each call, so there is no stored total to keep in step.
 */
#include "persistence/records/CardCollectionPlayerData.h"

#include <algorithm>
#include <numeric>

namespace tumbro {
namespace {

// Compares the member `id` points to with `wanted` and returns the first match or null. `List` is
// deduced with its constness, so the same body serves both the const and the mutable getters.
template <class List, class Id>
auto Find(List& list, Id id, int32_t wanted) {
  auto found = std::ranges::find(list, wanted, id);
  return found == list.end() ? nullptr : &*found;
}

template <class List, class Count>
int32_t Sum(const List& list, Count count) {
  return std::accumulate(list.begin(), list.end(), 0, [&](int32_t sum, auto& each) { return sum + count(each); });
}

}  // namespace

Type PlayerCardData::Describe() {
  return Described<PlayerCardData>("PlayerCardData",
                                   {Field("cardId", &PlayerCardData::cardId), Field("isNew", &PlayerCardData::isNew),
                                    Field("count", &PlayerCardData::count)});
}

Type PlayerCardCollectionData::Describe() {
  using Data = PlayerCardCollectionData;
  return Described<Data>("PlayerCardCollectionData",
                         {Field("collectionId", &Data::collectionId), Field("openedCards", &Data::openedCards),
                          Field("isRewardFulfilled", &Data::isRewardFulfilled)});
}

const PlayerCardData* PlayerCardCollectionData::GetCard(int32_t cardId) const {
  return Find(openedCards, &PlayerCardData::cardId, cardId);
}

PlayerCardData* PlayerCardCollectionData::GetCard(int32_t cardId) {
  return Find(openedCards, &PlayerCardData::cardId, cardId);
}

// Doesn't look for an earlier entry: call it only when `GetCard` gives null. A second entry would
// never be found by `GetCard`, yet would count towards the nine of `IsDeckCompleted`. Adding may
// move the vector's elements, so card pointers taken before are no longer valid.
void PlayerCardCollectionData::AddCard(int32_t cardId) {
  openedCards.push_back({cardId, true, 1});
}

// Counts cards, not copies: a new card with a count of 3 adds 1 here but 3 to the earned total.
int32_t PlayerCardCollectionData::GetNotificationCount() const {
  return int32_t(std::ranges::count(openedCards, true, &PlayerCardData::isNew));
}

void PlayerCardCollectionData::ResetAllNotifications() {
  for (PlayerCardData& card : openedCards) card.isNew = false;
}

int32_t PlayerCardCollectionData::GetTotalPlayerEarnedCardCountFromCollection() const {
  return Sum(openedCards, [](auto& card) { return card.count; });
}

// Opens collections 1 to 5 with no cards and no reward taken; everything else keeps its default.
CardCollectionPlayerData CardCollectionPlayerData::OfNewPlayer() {
  CardCollectionPlayerData fresh;
  for (int32_t id = 1; id <= 5; ++id) fresh.playerCardCollections.push_back({id, {}, false});
  return fresh;
}

const PlayerCardCollectionData* CardCollectionPlayerData::GetCardCollection(int32_t id) const {
  return Find(playerCardCollections, &PlayerCardCollectionData::collectionId, id);
}

PlayerCardCollectionData* CardCollectionPlayerData::GetCardCollection(int32_t id) {
  return Find(playerCardCollections, &PlayerCardCollectionData::collectionId, id);
}

int32_t CardCollectionPlayerData::GetNotificationCount() const {
  return Sum(playerCardCollections, [](auto& collection) { return collection.GetNotificationCount(); });
}

int32_t CardCollectionPlayerData::GetPlayerTotalEarnedCardCount() const {
  return Sum(playerCardCollections,
             [](auto& collection) { return collection.GetTotalPlayerEarnedCardCountFromCollection(); });
}

Type CardCollectionPlayerData::Describe() {
  using Data = CardCollectionPlayerData;
  return Described<Data>(
      "CardCollectionPlayerData",
      {Field("wildCardTokenCount", &Data::wildCardTokenCount),
       Field("wildCardTokenCountSinceLastUIOpen", &Data::wildCardTokenCountSinceLastUIOpen),
       Field("wildCardCount", &Data::wildCardCount), Field("cumulativeWildCardCount", &Data::cumulativeWildCardCount),
       Field("playerCardCollections", &Data::playerCardCollections),
       Field("playerEarnedCardFTUE", &Data::playerEarnedCardFTUE)});
}

}  // namespace tumbro
