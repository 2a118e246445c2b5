// The rules of the player's cards. Each change is saved at once; screens show it afterwards.
#pragma once
#include <deque>
#include <optional>

#include "persistence/records/CardCollectionPlayerData.h"
#include "platform/base/Event.h"
#include "progression/cards/CardCollections.h"

namespace tumbro {

class CardAlbum {
 public:
  using Batch = std::vector<Card>;  // drawn together, and turned over together

  static constexpr int32_t tokensPerWildCard = 100;

  Event<> newCardsEarned;  // they are being turned over

  void Init();

  static CardCollectionPlayerData& Record();
  static int32_t TokensFor(const Card&);  // that the player has already
  static int32_t CountOf(const Card&);    // how often the player has earned it; 0: it is missing

  bool CheckPlayerCardCollectionsToUnlock();

  // All different, fewer when there aren't so many. Whoever grants them saves the record.
  void SpawnCards(int32_t count, const std::string& source);
  // The oldest that wasn't turned over yet. A kill brings it back until `CardsAreSeen`.
  std::optional<Batch> GetNextEarnedCardsAnimationQueItem();
  void CardsAreSeen();
  void BringBackUnseenCards();  // the player has left while they were turned over

  // False, and nothing happens, when it isn't possible (any more).
  bool ClaimReward(const CardCollection&);
  bool ClaimWildCard(int32_t count);  // for tokens
  bool UseWildCard(const Card&);      // in the place of a missing one

  int32_t ClaimableWildCards() const;
  void ForgetNewTokens();
  void ForgetNewCards(int32_t collectionId);
  void CompletePlayerEarnedCardFTUE();
  void ResetPlayerData();  // for developers

 private:
  Batch Draw(int32_t count) const;
  int32_t EarnCard(const Card&, const std::string& source);
  int32_t ConvertCardToToken(const Card&);
  void SaveCardSystemPlayerData() const;
  void KeepUnseenCards() const;

  std::deque<Batch> earnedCardsAnimationQue;
  Batch turning_;  // the one that is being turned over
};

}  // namespace tumbro
