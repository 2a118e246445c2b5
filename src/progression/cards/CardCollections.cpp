#include "progression/cards/CardCollections.h"

#include "persistence/records/RewardKind.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/files/Numbers.h"
#include "platform/files/Records.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {

Type Card::Describe() {
  return Described<Card>("Card", {Field("id", &Card::id), Field("name", &Card::name),
                                  Field("collectionId", &Card::collectionId), Field("rarity", &Card::rarity)});
}

std::string Card::GetLocalizationKey() const {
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
  return "txt_Card_" + std::to_string(id) + "_SetName";
}

std::string CardCollection::GetRewardSprite() const {
  return PictureOf(rewardType);
}

std::string CardCollection::GetRewardText() const {
  return (rewardType == RewardKind::Gem ? "" : "x") + FormatNumber(rewardAmount, "N0");
}

void CardCollections::Init() {
  std::filesystem::path path = Folders().content / "data/CSData/CardCollections.json";
  std::string text;
  if (std::error_code error = ReadFile(path, text)) throw std::system_error(error, path.string());
  Load(text, path.string());
}

void CardCollections::Load(const std::string& json, const std::string& source) {
  all_ = RecordFromJson<std::vector<CardCollection>>(json, source);
  for (CardCollection& collection : all_) {
    for (Card& card : collection.cards) card.collectionId = collection.id;
  }
  LogInfo("Card Collection DB loaded. Total collection count:" + std::to_string(all_.size()));
}

const CardCollection* CardCollections::GetCardCollection(int32_t id) const {
  return FirstOf(all_, [&](const CardCollection& collection) { return collection.id == id; });
}

}  // namespace tumbro
