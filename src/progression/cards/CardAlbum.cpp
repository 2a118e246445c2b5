/*
 * Draws the player's cards, books them in the record and keeps drawn batches until they have been
 * shown. `SpawnCards` draws a batch, turns repeats into tokens, queues the batch and writes the
 * queue to the preferences. `GetNextEarnedCardsAnimationQueItem` moves the oldest batch to
 * `turning_`; from there `CardsAreSeen` drops it, or `BringBackUnseenCards` returns it to the
 * queue. Tokens buy wild cards, and these fill the places of missing cards.
 */
#include "progression/cards/CardAlbum.h"

#include <utility>

#include "analytics/DORevora.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/Sums.h"
#include "platform/base/Log.h"
#include "platform/base/RandomHelper.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "toolkit/services/CommonTools.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr float rareChance = .1f;
constexpr const char* unseenCards = "unseenCards";  // "1,3;2,5|4,1": batches of collections with their cards

const std::vector<CardCollection>& Collections() {
  return The<CardCollections>().GetCardCollections();
}

// Skips a part that isn't two numbers, names no known card or names one the player doesn't have,
// so a stale preference does no more than shorten the batch.
CardAlbum::Batch ReadBatch(std::string_view text) {
  CardAlbum::Batch batch;
  while (!text.empty()) {
    auto ids = CommonTools::ConvertStringToIntArray(CommonTools::TakePart(text, ';'), ',');
    const CardCollection* collection =
        ids && ids->size() == 2 ? The<CardCollections>().GetCardCollection(ids->front()) : nullptr;
    const Card* card = collection ? collection->GetCard(ids->back()) : nullptr;
    if (card && CardAlbum::CountOf(*card) > 0) batch.push_back(*card);
  }
  return batch;
}

std::string SetName(const Card& card) {
  const CardCollection* collection = The<CardCollections>().GetCardCollection(card.collectionId);
  return collection ? collection->name : "";
}

}  // namespace

void CardAlbum::Init() {
  // Kept in a variable because `rest` is only a view of it, eaten up part by part.
  std::string kept = The<Preferences>().GetText(unseenCards);
  for (std::string_view rest = kept; !rest.empty();) {
    Batch batch = ReadBatch(CommonTools::TakePart(rest, '|'));
    if (!batch.empty()) earnedCardsAnimationQue.push_back(std::move(batch));
  }
}

void CardAlbum::KeepUnseenCards() const {
  std::string text;
  auto add = [&text](const Batch& batch) {
    for (const Card& card : batch) text += std::to_string(card.collectionId) + ',' + std::to_string(card.id) + ';';
    if (!batch.empty()) text += '|';
  };
  // The batch being turned over goes first, as it is the oldest. `Init` reads it back as an
  // ordinary queued one, so after a kill it is shown again.
  add(turning_);
  for (const Batch& batch : earnedCardsAnimationQue) add(batch);
  The<Preferences>().SetText(unseenCards, text);
  The<Preferences>().Save();
}

CardCollectionPlayerData& CardAlbum::Record() {
  return The<PlayerRecords>().cards;
}

int32_t CardAlbum::CountOf(const Card& card) {
  const PlayerCardCollectionData* collection = Record().GetCardCollection(card.collectionId);
  const PlayerCardData* owned = collection ? collection->GetCard(card.id) : nullptr;
  return owned ? owned->count : 0;
}

void CardAlbum::SaveCardSystemPlayerData() const {
  The<IOManager>().SaveCardCollectionPlayerData(Record());
}

bool CardAlbum::CheckPlayerCardCollectionsToUnlock() {
  // With a `LastTribeId` of 4, collections with an `unlockTribeId` of 5 or less open.
  int32_t reached = The<TribeManager>().LastTribeId() + 1;
  bool unlocked = false;
  for (const CardCollection& collection : Collections()) {
    if (Record().IsCardCollectionUnlocked(collection.id) || collection.unlockTribeId > reached) continue;
    Record().playerCardCollections.push_back({collection.id, {}, false});
    unlocked = true;
  }
  if (!unlocked) return false;
  SaveCardSystemPlayerData();
  LogInfo("New card collection(s) unlocked");
  return true;
}

CardAlbum::Batch CardAlbum::Draw(int32_t count) const {
  // The pools hold copies, so taking cards out of them leaves the collections whole.
  Batch common, rare, batch;
  for (const CardCollection& collection : Collections()) {
    if (!Record().IsCardCollectionUnlocked(collection.id)) continue;
    for (const Card& card : collection.cards) (card.IsRare() ? rare : common).push_back(card);
  }
  Random& random = The<Random>();
  while (int32_t(batch.size()) < count && !(common.empty() && rare.empty())) {
    bool wantsRare = random.Unit() <= rareChance;
    // About one card in ten is rare, as long as both pools last. A roll of 0.07 asks for a rare
    // card but gets a common one when no rare ones are left; without common ones, each roll gives
    // a rare card.
    Batch& pool = common.empty() || (wantsRare && !rare.empty()) ? rare : common;
    batch.push_back(RandomHelper::TakeOne(pool, random));
  }
  return batch;
}

void CardAlbum::SpawnCards(int32_t count, const std::string& source) {
  CardCollectionPlayerData& record = Record();
  // Asked before the cards are booked, since `EarnCard` raises the total.
  bool first = earnedCardsAnimationQue.empty() && record.GetPlayerTotalEarnedCardCount() == 0;
  if (first) record.playerEarnedCardFTUE = true;
  Batch batch = Draw(count);
  int32_t tokens = 0;
  for (const Card& card : batch) {
    tokens += EarnCard(card, source);
    LogInfo("Earned Card:" + card.name);
  }
  LogInfo("Total Earned Card Count:" + std::to_string(batch.size()));
  LogInfo("Total Earned Wild Card Token Count:" + std::to_string(tokens));
  earnedCardsAnimationQue.push_back(std::move(batch));
  // Writes the queue only; the record with the new cards and tokens is left to the caller.
  KeepUnseenCards();
}

int32_t CardAlbum::EarnCard(const Card& card, const std::string& source) {
  // The collection must be unlocked, as it is for all that `Draw` returns: its record is used
  // without a check.
  PlayerCardCollectionData& collection = *Record().GetCardCollection(card.collectionId);
  int32_t tokens = 0;
  if (PlayerCardData* owned = collection.GetCard(card.id)) {
    // A repeat brings 5 tokens, or 25 when rare, and still raises the count.
    tokens = ConvertCardToToken(card);
    ++owned->count;
  } else {
    collection.AddCard(card.id);
  }
  The<DORevora>().LogCardSystemCardSummon(card.name, SetName(card), card.rarity, source);
  return tokens;
}

int32_t CardAlbum::TokensFor(const Card& card) {
  return card.IsRare() ? 25 : 5;
}

int32_t CardAlbum::ConvertCardToToken(const Card& card) {
  int32_t tokens = TokensFor(card);
  AddTo(Record().wildCardTokenCount, tokens);
  // A second count, so that `ForgetNewTokens` can clear the news without touching the balance.
  AddTo(Record().wildCardTokenCountSinceLastUIOpen, tokens);
  return tokens;
}

std::optional<CardAlbum::Batch> CardAlbum::GetNextEarnedCardsAnimationQueItem() {
  if (earnedCardsAnimationQue.empty()) return {};
  Batch oldest = std::move(earnedCardsAnimationQue.front());
  earnedCardsAnimationQue.pop_front();
  // Nothing is written here, so the preferences still list the batch. `turning_` has room for one:
  // call `CardsAreSeen` or `BringBackUnseenCards` before taking the next.
  turning_ = oldest;
  return oldest;
}

void CardAlbum::CardsAreSeen() {
  turning_.clear();
  KeepUnseenCards();
}

void CardAlbum::BringBackUnseenCards() {
  // To the front, which restores the order the preferences still have, so no save is needed. The
  // exchange empties `turning_`, and a second call does nothing.
  if (!turning_.empty()) earnedCardsAnimationQue.push_front(std::exchange(turning_, {}));
}

bool CardAlbum::ClaimReward(const CardCollection& collection) {
  PlayerCardCollectionData* owned = Record().GetCardCollection(collection.id);
  if (!owned || owned->isRewardFulfilled || !owned->IsDeckCompleted()) return false;
  // Lives until the return, so the flag, the reward and the save all fall within it.
  AllOrNothing whole;
  // Set before the reward is granted, so that another claim arriving meanwhile is refused.
  owned->isRewardFulfilled = true;
  Grant({{collection.rewardType, collection.rewardAmount, GemEarnedSources::CardCollection}});
  SaveCardSystemPlayerData();
  The<DORevora>().LogCardSystemCardSetComplete(collection.name);
  return true;
}

int32_t CardAlbum::ClaimableWildCards() const {
  return Record().wildCardTokenCount / tokensPerWildCard;
}

bool CardAlbum::ClaimWildCard(int32_t count) {
  CardCollectionPlayerData& record = Record();
  // The balance can't fall below 0: 250 tokens allow 2 wild cards and leave 50, and a wish for 3
  // is refused.
  if (count <= 0 || count > ClaimableWildCards()) return false;
  AddTo(record.wildCardCount, count);
  AddTo(record.cumulativeWildCardCount, count);
  record.wildCardTokenCount -= count * tokensPerWildCard;
  SaveCardSystemPlayerData();
  The<DORevora>().LogCardSystemWildCardSummon(record.wildCardCount);
  return true;
}

bool CardAlbum::UseWildCard(const Card& card) {
  PlayerCardCollectionData* collection = Record().GetCardCollection(card.collectionId);
  if (Record().wildCardCount <= 0 || !collection || collection->IsCardOpened(card.id)) return false;
  // Added directly and not through `EarnCard`, so it isn't reported as a drawn card and brings no
  // tokens.
  collection->AddCard(card.id);
  --Record().wildCardCount;
  SaveCardSystemPlayerData();
  The<DORevora>().LogCardSystemWildCardUse(card.name, SetName(card));
  return true;
}

void CardAlbum::ForgetNewTokens() {
  Record().wildCardTokenCountSinceLastUIOpen = 0;
  SaveCardSystemPlayerData();
}

void CardAlbum::ForgetNewCards(int32_t collectionId) {
  if (PlayerCardCollectionData* collection = Record().GetCardCollection(collectionId)) {
    collection->ResetAllNotifications();
  }
  SaveCardSystemPlayerData();
}

void CardAlbum::CompletePlayerEarnedCardFTUE() {
  Record().playerEarnedCardFTUE = false;
  SaveCardSystemPlayerData();
}

void CardAlbum::ResetPlayerData() {
  Record() = CardCollectionPlayerData::OfNewPlayer();
  SaveCardSystemPlayerData();
}

}  // namespace tumbro
