/*
 * Loads the table of collections and derives from ids the keys under which a card's texts and
 * pictures are found. Init reads the content list and hands it to Load, which keeps it and marks
 * each card with its collection. A card's keys are right only after that step. The lookups point
 * into the stored list, so a second Load would leave earlier pointers dangling.
 */
#include "progression/cards/CardCollections.h"

#include "persistence/records/RewardKind.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "platform/files/ContentTable.h"
#include "platform/files/Numbers.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {

Type Card::Describe() {
  return Described<Card>("Card", {Field("id", &Card::id), Field("name", &Card::name),
                                  Field("collectionId", &Card::collectionId), Field("rarity", &Card::rarity)});
}

std::string Card::GetLocalizationKey() const {
  // Card 7 of collection 3 gives "txt_Card_3_7", and GetSentenceKey adds "_Line" to that.
  return "txt_Card_" + std::to_string(collectionId) + "_" + std::to_string(id);
}

std::string Card::GetCardSprite() const {
  return "cards/" + std::to_string(collectionId) + "/" + std::to_string(id);
}

Type CardCollection::Describe() {
  using C = CardCollection;
  return Described<C>("CardCollection", {Field("id", &C::id), Field("name", &C::name), Field("color", &C::color),
                                         Field("rewardType", &C::rewardType), Field("rewardAmount", &C::rewardAmount),
                                         Field("unlockTribeId", &C::unlockTribeId), Field("cards", &C::cards)});
}

const Card* CardCollection::GetCard(int32_t cardId) const {
  return FirstOf(cards, [&](const Card& card) { return card.id == cardId; });
}

std::string CardCollection::GetLocalizationKey() const {
  // The word stands where a card has its number: collection 3 gives "txt_Card_3_SetName", which no
  // card's key can equal.
  return "txt_Card_" + std::to_string(id) + "_SetName";
}

std::string CardCollection::GetRewardSprite() const {
  return PictureOf(rewardType);
}

std::string CardCollection::GetRewardText() const {
  return (rewardType == RewardKind::Gem ? "" : "x") + ShownNumber(rewardAmount);
}

std::string CardCollection::FindFault() const {
  return FindFaultIn(rewardType);
}

void CardCollections::Init() {
  Load(ReadContentList<CardCollection>("CSData/CardCollections"));
}

void CardCollections::Load(std::vector<CardCollection> all) {
  all_ = std::move(all);
  for (CardCollection& collection : all_) {
    // Overwrites whatever the content gave, so a card always agrees with the collection that holds
    // it.
    for (Card& card : collection.cards) card.collectionId = collection.id;
  }
  LogInfo("Card Collection DB loaded. Total collection count:" + std::to_string(all_.size()));
}

const CardCollection* CardCollections::GetCardCollection(int32_t id) const {
  return FirstOf(all_, [&](const CardCollection& collection) { return collection.id == id; });
}

}  // namespace tumbro
