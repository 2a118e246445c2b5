// The shaman's treasure and the themed offers: when they run, what they give, and that they come by themselves
// politely.
#include <gtest/gtest.h>

#include "monetisation/events/ShamanTreasureManager.h"
#include "monetisation/events/ShamanTreasurePanelManager.h"
#include "monetisation/events/ThemedOfferPanelManager.h"
#include "persistence/IOManager.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/paint/Pictures.h"
#include "progression/Visit.h"
#include "progression/cards/UIEarnedCards.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

// Gifts name the kind of their reward by a number written as text.
constexpr const char *gem = "0", *shamo = "4", *card = "5";

// Builds a chain in which each gift is a single gem, for tests that care about its length or
// replace the contents.
ShamanTreasureEvent EventOf(int gifts, int id = 200) {
  ShamanTreasureEvent event;
  event.gifts.assign(size_t(gifts), {{{gem, 1}}});
  event.id = id;
  return event;
}

// An event runs from the beginning of Friday to the last second of Monday, and its number grows by
// one a week. March 13, 2026 has 171; January 1, 2027 is 42 weeks later and has 213. An empty date
// lies before the first event, so 171 is the next one.
TEST(ShamanTreasureScheduleTest, RunsFromFridayToMonday) {
  struct Case {
    DateTime date;
    int active, next;  // 0: none
  };
  ShamanTreasureSchedule schedule;
  for (const Case& each :
       {Case{{}, 0, 171}, Case{DateTime::Of(2026, 3, 12, 23, 59, 59), 0, 171},
        Case{DateTime::Of(2026, 3, 13), 171, 172}, Case{DateTime::Of(2026, 3, 16, 23, 59, 59), 171, 172},
        Case{DateTime::Of(2026, 3, 17), 0, 172}, Case{DateTime::Of(2026, 3, 20), 172, 173},
        Case{DateTime::Of(2027, 1, 1, 12), 213, 214}}) {
    auto active = schedule.GetActiveEventForDate(each.date);
    // Numbers are compared because there may be no event at all, which the table writes as 0.
    EXPECT_EQ(active ? active->id : 0, each.active) << each.date.ToText();
    EXPECT_EQ(schedule.GetUpcomingEvent(each.date).id, each.next) << each.date.ToText();
  }

  // A listed event goes before the calculated ones. Its start belongs to it, its end doesn't: on
  // March 15 the weekly 171 is active again. Seen from March 13, the listed one is next, as it
  // begins before the 172 of March 20.
  ShamanTreasureEvent listed = EventOf(1, 5);
  listed.startDate = DateTime::Of(2026, 3, 14);
  listed.endDate = DateTime::Of(2026, 3, 15);
  schedule.events = {listed};
  EXPECT_EQ(schedule.GetActiveEventForDate(listed.startDate)->id, 5);
  EXPECT_EQ(schedule.GetActiveEventForDate(listed.endDate)->id, 171);
  EXPECT_EQ(schedule.GetUpcomingEvent(DateTime::Of(2026, 3, 13)).id, 5);
}

// After the last gift only the final 21 of a long chain are repeated: with 30 gifts, 29 is
// followed by 9, and three steps from 28 lead over 29 and 9 to 10. Chains of 21 or fewer begin
// again at 0, even one with a single gift.
TEST(ShamanTreasureScheduleTest, AfterItsEndTheChainComesAgain) {
  struct Case {
    int gifts, from, after, to;
  };
  for (const Case& each :
       {Case{21, 20, 1, 0}, Case{30, 29, 1, 9}, Case{30, 28, 3, 10}, Case{5, 4, 1, 0}, Case{1, 0, 2, 0}}) {
    EXPECT_EQ(EventOf(each.gifts).GetNextGiftIndex(each.from, each.after), each.to) << each.gifts << ' ' << each.from;
  }
  // An index outside the chain, too large or negative, lands at the start of the repeated part,
  // here 30 - 21 = 9, however far out it is.
  EXPECT_EQ(EventOf(30).Wrapped(60), 9);
  EXPECT_EQ(EventOf(30).Wrapped(-1), 9);
}

TEST(ShamanTreasureScheduleTest, SomeWeeksAreDressed) {
  // The visit provides the services with the skins loaded; the schedule must be taken from them
  // and not made anew.
  Visit visit("Home", DateTime::Of(2026, 11, 6, 12));
  const auto& schedule = The<ShamanTreasureSchedule>();
  for (auto [event, lantern] :
       {std::pair{171, "treasure/lantern"}, {213, "treasure/snow-lantern"}, {228, "treasure/blossom-lantern"}}) {
    EXPECT_EQ(schedule.GetEventSkin(event).lantern, lantern) << event;
  }
  for (const ShamanTreasureSkin& skin : schedule.skins) {
    for (const std::string& picture : {skin.lantern, skin.eventBanner, skin.secondBoxFooter, skin.thirdBoxFooter}) {
      // A skin may leave a picture out, but a name that is given must belong to a picture.
      EXPECT_TRUE(picture.empty() || The<Pictures>().Has(picture)) << picture;
    }
  }
  // A schedule without skins still answers, with an empty skin.
  EXPECT_EQ(ShamanTreasureSchedule().GetEventSkin(1).lantern, "");
}

// It lies 34 weeks after March 13, so the event of this week is 171 + 34 = 205.
const DateTime aFriday = DateTime::Of(2026, 11, 6, 12);

// A week gives 21 gifts, even if its chain is longer. The gifts are claimed until the answer is
// empty, and the gems that were promised are compared with those that arrived.
TEST(ShamanTreasureTest, TheWeeksGiftsAreGivenOnceAndThenItRests) {
  Visit visit("Home", aFriday);
  ShamanTreasureManager& treasure = The<ShamanTreasureManager>();
  ShamanTreasureEvent event = *treasure.GetActiveEvent();
  EXPECT_GE(event.gifts.size(), 21u);
  std::vector<int32_t> told;
  // The index is read during the signal. It still names the gift just given, so the signal has to
  // come before the progress moves on.
  treasure.giftGiven.Add([&](auto& of) { told.push_back(treasure.GetCurrentGiftIndex(of)); });
  // Progress stored under another event's number must be taken as 0; otherwise the first gift
  // would be told as number 7.
  Player().shamansTreasureEventId = event.id - 1;  // last week's progress doesn't count
  Player().shamansTreasureEventCurrentGiftIndex = 7;
  int32_t gems = Player().gems, promised = 0, taken = 0;
  // The limit only ends the loop if the gifts should never run out.
  for (; taken < 100; taken++) {
    auto items = treasure.ClaimGift(event);
    if (items.empty()) break;
    for (const Reward& item : items) promised += item.kind == RewardKind::Gem ? item.amount : 0;
    EXPECT_EQ(told.back(), taken);
  }
  EXPECT_EQ(taken, 21);
  EXPECT_EQ(Player().gems, gems + promised);
  EXPECT_EQ(The<IOManager>().GetUserPref()->shamansTreasureEventCurrentGiftIndex, taken);

  visit.driver.Do("tap btnTreasure/box");
  visit.Pass(1);
  EXPECT_EQ(visit.driver.Do("get gift/rest/text:Label.text"), "Rests until Friday");

  ShamanTreasureEvent next = *The<ShamanTreasureSchedule>().GenerateEventById(event.id + 1);
  // The next week's event starts with its own progress, even though its date hasn't come. Going
  // back to the earlier one gives nothing: only the number of the latest event is compared, and an
  // older one would otherwise pay all its gifts a second time.
  EXPECT_FALSE(treasure.ClaimGift(next).empty()) << "the date was wrong";
  EXPECT_TRUE(treasure.ClaimGift(event).empty()) << "these have been given";
  EXPECT_EQ(treasure.GetCurrentGiftIndex(next), 1);
}

// A date that can be read replaces the real one for the treasure: November 10 is a Tuesday without
// an event, November 13 begins 206. A text that is no date, or an empty one, leaves the real date
// and its 205.
TEST(ShamanTreasureTest, ATestDateTurnsItsClockOnly) {
  Visit visit("Home", aFriday);
  std::string& date = The<ShamanTreasureManager>().testDate;
  for (auto [set, id] : {std::pair{"2026/11/10 12:00:00", 0}, {"2026/11/13 12:00:00", 206}, {"soon", 205}, {"", 205}}) {
    date = set;
    auto event = ShamanTreasureManager::GetActiveEvent();
    EXPECT_EQ(event ? event->id : 0, id) << set;
  }
  // A Monday evening, three hours before the event ends. Two seconds pass, so the text has already
  // gone below three hours.
  date = "2026/11/16 21:00:00";
  visit.Pass(2);
  EXPECT_EQ(visit.driver.Do("get btnTreasure/time/text:Label.text"), "2h 59m");
}

TEST(ShamanTreasureTest, WhatCantBeGivenKeepsBackNothingElse) {
  Visit visit("Home", aFriday);
  ShamanTreasureManager& treasure = The<ShamanTreasureManager>();
  // The replacement always throws, which needs the written return type because the lambda never
  // returns anything.
  The<Rewards>().Know(RewardKind::Shamo, [](auto&) -> Rewards::Record { throw std::runtime_error("no shamo"); });
  ShamanTreasureEvent event = EventOf(2);
  // The item that fails comes first, so the gems behind it arrive only if the error is caught for
  // each item on its own. The chain moves on as well.
  event.gifts[0].giftItems = {{shamo, 3}, {gem, 50}};
  int32_t gems = Player().gems;
  treasure.ClaimGift(event);
  EXPECT_EQ(Player().gems, gems + 50);
  EXPECT_EQ(treasure.GetCurrentGiftIndex(event), 1);
}

// The progress is stored with the tap, but the panel moves its gifts only after the cards have
// been looked at. Two card items mean two batches to close, and the chain may move neither between
// them nor twice.
TEST(ShamanTreasureTest, EachGiftMovesTheChainOnceHoweverManyCardsItHas) {
  Visit visit("Home", aFriday, 0, [] {
    auto& gifts = The<ShamanTreasureSchedule>().standardGifts;
    gifts[0].giftItems = {{card, 1}, {card, 1}};
  });
  visit.driver.Do("tap btnTreasure/box");
  visit.Pass(1);
  auto* panel = visit.Open<ShamanTreasurePanelManager>();
  ASSERT_TRUE(panel);
  // Kept to recognise the same gift later, when it has moved from the second place to the first.
  Node* second = panel->giftsPanel->Children()[1].get();
  visit.driver.Do("tap gift/claim/before");
  EXPECT_EQ(Player().shamansTreasureEventCurrentGiftIndex, 1);
  for (int batch = 0; batch < 2; batch++) {
    visit.Pass(3);
    EXPECT_EQ(panel->giftsPanel->Children()[1].get(), second) << "the chain waits for the cards";
    visit.Open<UIEarnedCards>()->Hide();
  }
  visit.Pass(5);
  // The claimed gift has gone and a new one has joined at the end, so there are three again.
  ASSERT_EQ(panel->giftsPanel->Children().size(), 3u);
  EXPECT_EQ(panel->giftsPanel->Children()[0].get(), second);
  EXPECT_TRUE(panel->canvasGroup->touchable);
  // The button is clicked directly, past the touch handling, so the refusal must come from the
  // gift itself.
  panel->giftsPanel->Children()[1]->Get<ShamanTreasureGiftManager>()->claimButton->button->Click();
  EXPECT_EQ(Player().shamansTreasureEventCurrentGiftIndex, 1) << "it is locked";
  // With the panel hidden, even the gift that is free now must refuse the click.
  panel->Hide();
  panel->giftsPanel->Children()[0]->Get<ShamanTreasureGiftManager>()->claimButton->button->Click();
  EXPECT_EQ(Player().shamansTreasureEventCurrentGiftIndex, 1) << "nobody would see what it gives";
}

// A panel opens itself only after at least three finished games and only if it hasn't been seen
// that day. The treasure returns on the following day; the offer doesn't, as its case for the
// second day shows. When both are due, they come one after the other.
TEST(TimedEventsTest, TheirPanelsOpenThemselvesOnceADay) {
  struct Case {
    const char* what;
    DateTime day;
    int gamesEnded;
    DateTime treasureSeen, offerSeen;
    bool treasure, offer;
  };
  DateTime both = DateTime::Of(2026, 12, 18, 12), none = DateTime::Of(2026, 11, 4, 12);
  // Thirteen hours before noon is 23:00 of the day before. It counts as another day although 24
  // hours haven't passed, so calendar days are compared.
  DateTime yesterday = both.AddSeconds(-13 * 3600), thisMorning = both.AddSeconds(-3600);
  for (const Case& each :
       {Case{"a new player", both, 2, {}, {}, false, false}, Case{"both", both, 3, {}, {}, true, true},
        Case{"the next day", both, 3, yesterday, thisMorning, true, false},
        Case{"the same day", both, 3, thisMorning, yesterday, false, true},
        Case{"the offer's second day", both.AddSeconds(24 * 3600), 3, both.AddSeconds(23 * 3600), both, false, false},
        Case{"a quiet Wednesday", none, 3, {}, {}, false, false}}) {
    // The dates are set in the preparation of the visit, because the panels decide on arrival at
    // home.
    Visit visit("Home", each.day, each.gamesEnded, [&] {
      Player().shamansTreasurePopupLastOpenDate = each.treasureSeen;
      Player().themedOfferPopupLastOpenDate = each.offerSeen;
    });
    bool treasure = false, offer = false;
    // One arrival opens at most one of the panels, so home is entered several times to give the
    // second its turn. Further looks show that neither comes twice unnoticed beside the other.
    for (int look = 0; look < 3; look++) {
      EXPECT_FALSE(visit.Open<ShamanTreasurePanelManager>() && visit.Open<ThemedOfferPanelManager>());
      treasure |= visit.Open<ShamanTreasurePanelManager>() != nullptr;
      offer |= visit.Open<ThemedOfferPanelManager>() != nullptr;
      // The key is pressed only while something holds the touches, that is, while there is a panel
      // to close.
      if (The<BoardLock>().Holders(BoardLock::Touches)) visit.driver.Do("key back");
      visit.driver.Do("call Scenes.Load(Home)");
      visit.Pass(2);
    }
    EXPECT_EQ(treasure, each.treasure) << each.what;
    EXPECT_EQ(offer, each.offer) << each.what;
    EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 0) << each.what;
    // The slot for panels must be free again, or a later panel such as the daily reward could
    // never open.
    EXPECT_TRUE(RewardCoordinator::AskForShowPanel(RewardCoordinator::State::DailyReward)) << each.what;
  }
}

// The treasure is due the whole time, but it opens only on an undisturbed arrival at home. A
// chance missed because of a finger isn't made up for when the finger is lifted, nor when another
// dialog closes; it takes the next arrival.
TEST(TimedEventsTest, TheyWaitForAPlayerWhoArrivesAtHome) {
  DateTime yesterday = aFriday.AddSeconds(-24 * 3600);
  Visit visit("LevelCommonScene", aFriday, 3, [&] { Player().shamansTreasurePopupLastOpenDate = yesterday; });
  auto opens = [&](const std::string& command) {
    visit.driver.Do(command);
    // Longer than a panel needs to open, so that a false answer means it isn't coming.
    visit.Pass(8);
    return visit.Open<ShamanTreasurePanelManager>() != nullptr;
  };
  EXPECT_FALSE(opens("seconds 1")) << "in a game";
  The<IOManager>().ResetGameInProgress();
  visit.driver.Do("press 540 1000");
  EXPECT_FALSE(opens("call Scenes.Load(Home)")) << "under a finger";
  visit.driver.Do("release");
  visit.driver.Do("tap badge");
  visit.Pass(1);
  EXPECT_FALSE(opens("key back")) << "after another dialog";
  EXPECT_TRUE(opens("call Scenes.Load(Home)"));
}

TEST(TimedEventsTest, APanelThatDoesntOpenGivesItsSlotBack) {
  // On this Wednesday neither event runs, so both requests to show a panel must fail.
  Visit visit("Home", DateTime::Of(2026, 11, 4, 12));
  for (auto turn : {RewardCoordinator::State::ShamanTreasureEvent, RewardCoordinator::State::ThemedOfferEvent}) {
    // In the second round this also proves that the treasure gave the slot back; the question
    // after the loop proves the same for the offer.
    ASSERT_TRUE(RewardCoordinator::AskForShowPanel(turn));
    if (turn == RewardCoordinator::State::ThemedOfferEvent) The<ThemedOfferManager>().ShowThemedOfferEventPanel(true);
    if (turn == RewardCoordinator::State::ShamanTreasureEvent)
      The<ShamanTreasureManager>().ShowShamanTreasurePanel(true);
  }
  EXPECT_TRUE(RewardCoordinator::AskForShowPanel(RewardCoordinator::State::DailyReward));
}

TEST(ThemedOffersTest, EveryPlayerSeesOneAndEveryEventIsDressed) {
  Visit visit("Home", aFriday);
  ThemedOfferManager& offers = The<ThemedOfferManager>();
  for (const ThemedOfferEvent& event : offers.themedOfferEvents) {
    // The start belongs to an event and the end doesn't. The comparison by address also shows that
    // no earlier entry covers this start, and the next check that none begins where another ends.
    EXPECT_EQ(offers.GetActiveEventForDate(event.startDate), &event);
    EXPECT_EQ(offers.GetActiveEventForDate(event.endDate), nullptr);
    // A text that doesn't exist comes back as its own key, so a difference means that it was
    // found.
    EXPECT_NE(Texts::Get(event.localizationKey), event.localizationKey);
    const ThemedOfferSkin& skin = offers.GetThemeSkin(event.id);
    // The skin must name the event itself; one returned only as a substitute wouldn't pass.
    EXPECT_TRUE(std::ranges::count(skin.themedOfferEventIds, event.id));
    for (const std::string& picture : {skin.Picture("panel"), skin.Picture("button"), skin.ribbon}) {
      EXPECT_TRUE(The<Pictures>().Has(picture)) << picture;
    }
  }
  EXPECT_EQ(offers.GetEligibleOffer(), &offers.themedOffers[0]);

  struct Case {
    float spent, unit;
    const char* offer;
  };
  offers.themedOffers = {{.id = "small", .minCoEff = 0, .maxCoEff = 10},
                         {.id = "large", .minCoEff = 10, .maxCoEff = 20},
                         {.id = "late", .minCoEff = 5, .maxCoEff = 30}};
  // What was spent is divided by the unit price: 5 / .5 = 10 is the first value of "large", since
  // the lower bound belongs to an offer and the upper one doesn't. 12 / 2 = 6 fits both "small"
  // and "late", and the earlier in the list wins. 20 / 1 = 20 is past "large", which leaves
  // "late".
  for (const Case& each : {Case{0, 1, "small"}, Case{5, .5f, "large"}, Case{12, 2, "small"}, Case{20, 1, "late"}}) {
    The<Preferences>().SetFloat("iap_total", each.spent);
    The<Preferences>().SetFloat("Tier1Price", each.unit);
    EXPECT_EQ(offers.GetEligibleOffer()->id, each.offer) << each.spent;
  }
  // The unit price is still 1 from the last case, so 99 lies above all the ranges and no offer
  // fits.
  The<Preferences>().SetFloat("iap_total", 99);
  EXPECT_EQ(offers.GetEligibleOffer(), nullptr);
}

}  // namespace
}  // namespace tumbro
