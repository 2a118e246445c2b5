#include "persistence/records/CardCollectionPlayerData.h"

namespace tumbro {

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
