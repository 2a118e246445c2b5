/*
 * Joins the cards to the rest of the game at start-up. It tells the rewards how to pay out cards
 * and wild cards, makes the card components known to the templates, offers the reveal as a service
 * and puts a button on the home screen.
 */
#include "progression/cards/Prepare.h"

#include "persistence/FinancialHelper.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/Sums.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "progression/cards/CardAlbum.h"
#include "progression/cards/CardCollectionSystemHomeButton.h"
#include "progression/cards/CardCollections.h"
#include "progression/cards/CardReveal.h"
#include "progression/cards/UICardCollection.h"
#include "progression/cards/UICardCollections.h"
#include "progression/cards/UIDeckCards.h"
#include "progression/cards/UIUseWildCard.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {
namespace {

Rewards::Record GiveCards(const Reward& reward) {
  // The source is passed on as its printed name, not as the enum's value.
  The<CardAlbum>().SpawnCards(reward.amount, TypeOf<GemEarnedSources>()->Print(&reward.source));
  return Rewards::Record::Cards;
}

Rewards::Record GiveWildCards(const Reward& reward) {
  // Wild cards are a mere count in the record: they bypass SpawnCards.
  AddTo(CardAlbum::Record().wildCardCount, reward.amount);
  return Rewards::Record::Cards;
}

}  // namespace

void PrepareCards() {
  The<Rewards>().Know(RewardKind::Card, GiveCards);
  The<Rewards>().Know(RewardKind::WildCard, GiveWildCards);
  The<CardCollections>();
  Templates& templates = The<Templates>();
  templates.Know<CardRibbon, TokenBar, WildCardAward, UIDeckCard, UIEarnedCard, UIEarnedCards>();
  templates.Know<UICardCollection, UICardCollections, UIDeckCards, UIUseWildCard, UIUseWildCardDeck,
                 UIWildCardInfoPopup, CardCollectionSystemHomeButton>();
  // Provided under its base type, so callers can start the reveal without knowing the panel it
  // uses.
  Services::Current().Provide<CardSystemManager>(std::make_unique<CardReveal>());
  The<HomePlaces>().Add(HomePlace::Left, 20, "progression/CardsButton"_template);
  The<World>().Post([] { The<CardAlbum>().CheckPlayerCardCollectionsToUnlock(); });
}

}  // namespace tumbro
