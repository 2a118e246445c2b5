// Which cards there are. What the player owns of them is in his record.
#pragma once
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

enum class CardRarity : int32_t { Common = 1, Rare = 2 };
inline auto Names(CardRarity*) {
  return EnumNames<CardRarity>{{"Common", CardRarity::Common}, {"Rare", CardRarity::Rare}};
}

struct Card {
  int32_t id = 0;
  std::string name;  // for reports
  int32_t collectionId = 0;
  CardRarity rarity = CardRarity::Common;

  bool IsRare() const { return rarity == CardRarity::Rare; }
  std::string GetLocalizationKey() const;
  std::string GetSentenceKey() const { return GetLocalizationKey() + "_Line"; }
  std::string GetCardSprite() const;
  bool operator==(const Card&) const = default;
  static Type Describe();
};

struct CardCollection {
  int32_t id = 0;
  std::string name;   // for reports
  std::string color;  // of its ribbons
  RewardKind rewardType{};
  int32_t rewardAmount = 0;
  int32_t unlockTribeId = 0;  // opens when the player has come so far, counted from 1
  std::vector<Card> cards;

  const Card* GetCard(int32_t cardId) const;  // null when there is none
  std::string GetLocalizationKey() const;
  std::string GetRewardSprite() const;
  std::string GetRewardText() const;  // "30" gems, "x2" of anything else
  std::string FindFault() const;
  static Type Describe();
};

class CardCollections {
 public:
  void Init();  // from content/data/CSData/CardCollections.json
  void Load(std::vector<CardCollection>);

  const std::vector<CardCollection>& GetCardCollections() const { return all_; }
  const CardCollection* GetCardCollection(int32_t id) const;  // null when there is none

 private:
  std::vector<CardCollection> all_;
};

}  // namespace tumbro
