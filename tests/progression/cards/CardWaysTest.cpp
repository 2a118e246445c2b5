// Whatever the player does while his cards, tokens and prizes are shown, he has the same afterwards.
#include <gtest/gtest.h>

#include "Game.h"
#include "persistence/CardSystemManager.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/CardCollectionPlayerData.h"
#include "persistence/records/RewardKind.h"
#include "platform/application/DriverHost.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "platform/widgets/Button.h"
#include "progression/Visit.h"
#include "progression/cards/UIDeckCards.h"
#include "progression/cards/UIEarnedCards.h"
#include "progression/gifts/BasicRewardItem.h"
#include "progression/gifts/RewardFlight.h"
#include "toolkit/dialogs/UILoader.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

// Speaks for the player inside the game's process.
struct Owner {
  // The driver calls operations and reads fields, so Count() leaves its result here for a get that
  // follows.
  std::string worth;
  int32_t answered = 0;

  // Gives 100 gems, 9 earned cards and a worth of 130 + 100 * (1 + 9) = 1130, on which the
  // expected gains build. It is saved at once, so a kill right afterwards still finds it.
  void Begin() {
    CardCollectionPlayerData& cards = The<PlayerRecords>().cards;
    Player().tutorialPlayed = true;
    Player().gems = 100;
    cards = CardCollectionPlayerData::OfNewPlayer();
    for (int32_t id = 1; id <= 9; ++id) cards.GetCardCollection(1)->AddCard(id);
    cards.wildCardTokenCount = 130;
    cards.wildCardCount = 1;
    The<IOManager>().SavePlayerRecords();
  }
  // A wild card and an opened card each count as the 100 tokens that a wild card costs. Turning
  // 100 tokens into one gives 30 + 100 * (2 + 9), again 1130, and using it moves 1 from
  // wildCardCount to the opened cards, so a change of the sum shows a loss or a double payment.
  void Count() {
    const CardCollectionPlayerData& cards = The<PlayerRecords>().cards;
    size_t opened = 0;
    for (auto& collection : cards.playerCardCollections) opened += collection.openedCards.size();
    std::ostringstream all;
    all << Player().gems << " gems, " << cards.GetPlayerTotalEarnedCardCount() << " earned, "
        << cards.wildCardTokenCount + 100 * (cards.wildCardCount + int32_t(opened)) << " worth";
    worth = all.str();
  }
  void Earn() {
    Grant({{RewardKind::Card, 2, GemEarnedSources::TribeReward}});
    Reveal();
  }
  void CompleteTribe() { The<TribeManager>().CurrentTribe()->SetComplete(); }
  void Reveal() {
    // Captures this, which stays valid when scenes change, because Owner is held as a service and
    // not by a scene.
    The<CardSystemManager>().StartEarnedCardsAnimation([this] { ++answered; });
  }

  // The names given here are those that commands such as call Owner.Begin and get Owner.worth use.
  static Type Describe() {
    return Described<Owner>(
        "Owner", {Field("worth", &Owner::worth), Field("answered", &Owner::answered)},
        {Operation("Begin", &Owner::Begin), Operation("Count", &Owner::Count), Operation("Earn", &Owner::Earn),
         Operation("Reveal", &Owner::Reveal), Operation("CompleteTribe", &Owner::CompleteTribe)});
  }
};

class CardWays : public testing::Test {
 protected:
  ScratchFolder scratch;
  std::unique_ptr<DriverHost> host;

  std::string Do(const std::string& command) { return host->Answer(command); }
  // ASSERT leaves only this method, so the caller goes on after a failure; a long loop has to ask
  // HasFatalFailure() itself.
  void Must(const std::string& command) {
    std::string answer = Do(command);
    ASSERT_FALSE(answer.starts_with("{\"error\"")) << command << ": " << answer;
  }
  void Begin() {
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = scratch.path / "player";
    setup.options.scene = "Home";
    setup.options.prepare = [] {
      PrepareGame();
      The<Owner>();
      Player().tutorialPlayed = true;
      // Seeds again in the input phase, so that what the game draws does not depend on how much
      // was drawn before.
      The<World>().During(Phase::Input, [] { The<Random>().Seed(7); });
    };
    // The old game has to end before its folder is removed, or it could still write into the new
    // one's.
    host.reset();
    std::filesystem::remove_all(scratch.path / "player");
    std::filesystem::create_directories(scratch.path / "player");
    host = std::make_unique<DriverHost>(setup);
    Must("start");
    Must("call Owner.Begin");
    Must("seconds 1");
  }
  std::string Worth() {
    Must("call Owner.Count");
    return Do("get Owner.worth");
  }
  void Times(int count, const std::string& command, const char* pause) {
    for (; count > 0; --count) {
      // The answer is ignored: once the dialogs are gone, a tap may find nothing to act on.
      Do(command);
      Must(std::string("seconds ") + pause);
    }
  }
};

TEST_F(CardWays, NothingIsLostOrPaidTwice) {
  struct Case {
    const char* name;
    std::vector<const char*> steps;
    const char* gain;
  };
  // The gains follow from Begin(): 9 + 2 cards, 100 + 30 gems, an unchanged worth, and 9 + 1
  // cards. In "tap tap" the second word is the name of the touched node.
  const Case cases[] = {
      {"earned cards", {"call Owner.Earn"}, "11 earned"},
      {"a collection's prize", {"tap btnCards", "seconds 4", "tap tap", "seconds 2", "tap btnClaim"}, "130 gems"},
      {"tokens to a wild card", {"tap btnCards", "seconds 4", "tap tap"}, "1130 worth"},
      {"a wild card used",
       {"tap btnCards", "seconds 4", "tap tap", "seconds 2", "tap end", "seconds 1", "tap card", "tap btnUse"},
       "10 earned"},
  };
  // Each case is run in each way from a fresh start, 24 runs in all. After a kill the worth rests
  // on what had been saved by then.
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"watching", [&] { Must("seconds 8"); }},
      {"tapping through", [&] { Times(40, "tap 540 1650", ".1"); }},
      {"going back", [&] { Times(12, "key back", ".2"); }},
      {"leaving", [&] { Times(2, "call Scenes.Load(Home)", "1"); }},
      {"being killed", [&] { Must("kill"); }},
      {"being killed a little later", [&] { Must("seconds .6"), Must("kill"); }},
  };
  for (const Case& each : cases) {
    for (auto& [way, go] : ways) {
      SCOPED_TRACE(std::string(each.name) + ", " + way);
      Begin();
      for (const char* step : each.steps) Must(step);
      go();
      Must("seconds 2");
      std::string worth = Worth();
      EXPECT_NE(worth.find(each.gain), worth.npos) << worth;
      if (HasFatalFailure()) return;
    }
  }
}

TEST_F(CardWays, AClaimedPrizeReachesTheCounter) {
  Begin();
  for (auto step : {"tap btnCards", "seconds 4", "tap tap", "seconds 2", "tap btnClaim", "seconds 2"}) Must(step);
  // Values come back as JSON, hence the quotes; 130 is the first 100 and the prize of 30.
  EXPECT_EQ(Do("get txtCurrentGems:Label.text"), "\"130\"");
}

TEST_F(CardWays, AllBatchesAreShownAndEveryCallerGoesOnOnce) {
  Begin();
  Must("call Owner.Earn");
  Must("seconds 1");
  Must("call Owner.Earn");
  for (int batch = 0; batch < 2; ++batch) {
    // Both callers wait until the last batch is closed, so the first Continue answers nobody.
    EXPECT_EQ(Do("get Owner.answered"), "0");
    Must("seconds 3");
    Must(batch ? "key back" : "tap btnContinue");
    Do("tap btnContinue");  // the same one again
  }
  Must("seconds 1");
  EXPECT_EQ(Do("get Owner.answered"), "2");
  Must("call Owner.Earn");
  Must("seconds 1");
  Must("call Scenes.Load(Home)");
  Must("seconds 1");
  // Asks anew, with nothing granted: the batch left unseen is shown and only this caller is
  // answered, which makes 3 and not 4.
  Must("call Owner.Reveal");
  Must("seconds 3");
  Must("tap btnContinue");  // they were left before they could be seen
  Must("seconds 1");
  EXPECT_EQ(Do("get Owner.answered"), "3") << "the scene that had asked is gone";
}

TEST_F(CardWays, ACompleteTribeShowsItsCardsBeforeItsPicture) {
  Begin();
  auto shows = [&](const char* dialog) { return Do("tree").find(dialog) != std::string::npos; };
  Must("call Scenes.Load(Tribe)");
  Must("seconds 3");
  Must("call Owner.CompleteTribe");
  Must("seconds 4");
  // The two cards for the tribe are booked already, while they are still being shown.
  EXPECT_NE(Worth().find("11 earned"), std::string::npos);
  EXPECT_FALSE(shows("PnlTribeComplete"));
  Must("tap btnContinue");
  Must("seconds 1");
  EXPECT_TRUE(shows("PnlTribeComplete"));
  EXPECT_FALSE(shows("pnlEarnedCards"));
}

// A stage's prize, taken in the middle of a game.
TEST(EarnedCardsTest, TheyWaitForAFreeFingerAndComeHomeWithThePlayer) {
  Visit visit("LevelCommonScene", DateTime::Of(2026, 2, 10, 12));
  Reward cards{RewardKind::Card, 2, GemEarnedSources::SeasonReward};
  Grant({cards});
  auto& prize = *The<Templates>().Make("progression/RewardItem"_template, The<World>().Scene()).Get<BasicRewardItem>();
  prize.Initialize(cards);
  RewardFlight::Begin({prize}, 0);
  // The finger stays down through the five seconds, and that alone holds the cards back.
  visit.driver.Do("press 540 1100");
  visit.Pass(5);
  EXPECT_FALSE(visit.Open<UIEarnedCards>()) << "over a running move";
  visit.driver.Do("release");
  visit.Pass(1);
  EXPECT_TRUE(visit.Open<UIEarnedCards>());
  The<IOManager>().ResetGameInProgress();
  The<Scenes>().Load("Home");
  // Nothing was tapped to close them, so the batch still counts as unseen in the new scene.
  visit.Pass(2);
  EXPECT_TRUE(visit.Open<UIEarnedCards>()) << "he has not seen them all";
}

TEST(UIDeckCardsTest, AMissingCardAnswersWhereItLies) {
  Visit visit("Home", DateTime::Of(2026, 2, 10, 12));
  auto* deck = UILoader::Instance().PushDialog<UIDeckCards>("CSPrefabs/pnlDeckCards"_template);
  deck->Init(The<CardCollections>().GetCardCollections().front());
  visit.Pass(1);
  // A new player has none of these cards, so the first button is a missing one.
  Button& card = *deck->cards->node->GetBelow<Button>();
  Vec2 place = card.node->WorldPosition();
  card.Click();
  visit.Pass(.5);
  EXPECT_TRUE(card.node->Child("bubble")->Active());
  EXPECT_EQ(card.node->WorldPosition(), place);
}

}  // namespace
}  // namespace tumbro
