/*
 * Decides which themed event runs, which basket suits the player and how the event is dressed,
 * then opens the panel with the three together. Init fills the tables that the lookups search, so
 * it has to come first. The lookups hand out pointers and references into those tables, which must
 * not change while one is in use. The daily opening and the home button both end in
 * ShowThemedOfferEventPanel.
 */
#include "monetisation/events/ThemedOfferManager.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "monetisation/events/DailyOpening.h"
#include "monetisation/events/EventData.h"
#include "monetisation/events/ThemedOfferPanelManager.h"
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {

Type ThemedOfferEvent::Describe() {
  using E = ThemedOfferEvent;
  return Described<E>("ThemedOfferEvent",
                      {Field("id", &E::id), Field("name", &E::name), Field("localizationKey", &E::localizationKey),
                       Field("startDate", &E::startDate), Field("endDate", &E::endDate)});
}

Type ThemedOffer::Describe() {
  using O = ThemedOffer;
  return Described<O>("ThemedOffer",
                      {Field("id", &O::id), Field("segment", &O::segment), Field("defaultCost", &O::defaultCost),
                       Field("gem", &O::gem), Field("booster", &O::booster), Field("discountRate", &O::discountRate),
                       Field("minCoEff", &O::minCoEff), Field("maxCoEff", &O::maxCoEff)});
}

Type ThemedOfferSkin::Describe() {
  using S = ThemedOfferSkin;
  return Described<S>("ThemedOfferSkin", {Field("themedOfferEventIds", &S::themedOfferEventIds),
                                          Field("theme", &S::theme), Field("ribbon", &S::ribbon)});
}

void ThemedOfferManager::Init() {
  themedOfferEvents = ReadEventData<ThemedOfferEvent>("TOData/ThemedOfferEvents");
  themedOffers = ReadEventData<ThemedOffer>("TOData/ThemedOffers");
  skins = ReadEventData<ThemedOfferSkin>("TOData/ThemedOfferSkins");
  // The daily opening asks IsNews whether there is something to show and opens with true, which
  // claims the ThemedOfferEvent slot. Both functions hold this manager, so it has to outlive the
  // node kept here.
  The<World>()
      .Kept()
      .Add("ThemedOfferManager")
      .Add<DailyOpening>(DailyOpening::Panel{"Themed Offer event", RewardCoordinator::State::ThemedOfferEvent,
                                             &UserPref::themedOfferPopupLastOpenDate, [this] { return IsNews(); },
                                             [this] { ShowThemedOfferEventPanel(true); }});
}

const ThemedOfferEvent* ThemedOfferManager::GetActiveEventForDate(const DateTime& date) const {
  // The start counts and the end doesn't, so an event may begin at the very moment another ends
  // without both matching.
  return FirstOf(themedOfferEvents, [&](auto& event) { return event.startDate <= date && date < event.endDate; });
}

const ThemedOfferEvent* ThemedOfferManager::GetActiveEvent() const {
  return GetActiveEventForDate(The<TimeManager_>().GetCurrentTime());
}

// An event is news while the last opening lies before its start. With a start on the 10th, an
// opening on the 8th leaves it news, and one on the 10th or later ends that.
bool ThemedOfferManager::IsNews() const {
  const ThemedOfferEvent* event = GetActiveEvent();
  return event && Player().themedOfferPopupLastOpenDate < event->startDate;
}

const ThemedOffer* ThemedOfferManager::GetEligibleOffer() const {
  const Preferences& kept = The<Preferences>();
  // The ratio measures the player's total in units of the tier 1 price, .99 if none is kept. A
  // total of 2.97 gives about 3, which fits a row from 2 to 5 but not one from 0 to 2.
  float ratio = kept.GetFloat("iap_total") / kept.GetFloat("Tier1Price", .99f);
  return FirstOf(themedOffers, [&](auto& offer) { return offer.minCoEff <= ratio && ratio < offer.maxCoEff; });
}

const ThemedOfferSkin& ThemedOfferManager::GetThemeSkin(int32_t id) const {
  auto* skin = FirstOf(skins, [&](auto& each) { return std::ranges::count(each.themedOfferEventIds, id) > 0; });
  if (skin) return *skin;
  LogWarning("Id with " + std::to_string(id) + " themed offer not found in skins ! Using default skin.");
  // An event without a skin of its own wears the first one. The at() throws on an empty table, so
  // there must be at least one row.
  return skins.at(0);
}

void ThemedOfferManager::ShowThemedOfferEventPanel(bool isAutoOpened) {
  auto slot = isAutoOpened ? RewardCoordinator::State::ThemedOfferEvent : RewardCoordinator::State::Void;
  const ThemedOfferEvent* event = GetActiveEvent();
  const ThemedOffer* offer = GetEligibleOffer();
  // Only a running event without a basket is an error. No event at all is an ordinary case and
  // stays out of the log.
  if (event && !offer) {
    LogError(
        "Themed Offer Panel could not show the event offer panel because either active event or eligible offer is "
        "null !");
  }
  if (!event || !offer) return DialogInTurn::GiveBack(slot);
  auto* panel = DialogInTurn::Open<ThemedOfferPanelManager>("TOPrefabs/ThemedOfferPanel"_template, slot);
  // If no panel comes, the date stays as it was, so the event is still news.
  if (!panel) return;
  panel->Init(*event, *offer);
  // A click sets the date as well, so a player who has looked by hand isn't shown the same event
  // automatically. It is the clock that GetActiveEvent uses, so the date can't fall before the
  // start.
  Player().themedOfferPopupLastOpenDate = The<TimeManager_>().GetCurrentTime();
  SavePlayer();
  The<DORevora>().LogThemedOfferPanelOpened(event->id, offer->id, The<Scenes>().Active(),
                                            isAutoOpened ? "auto" : "click", offer->segment);
}

}  // namespace tumbro
