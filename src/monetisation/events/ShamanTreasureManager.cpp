/*
 * Ties the schedule of the treasure to the player's saved progress. Its clock, trusted or set by a
 * test date, decides which event is active; the saved index then decides which gift is current. A
 * claim grants the rewards, tells the listeners, moves the index and saves, in that order. The
 * panel opens by a click or through the DailyOpening component that Init adds to a kept node, and
 * both ways end in ShowShamanTreasurePanel.
 */
#include "monetisation/events/ShamanTreasureManager.h"

#include "monetisation/events/DailyOpening.h"
#include "monetisation/events/ShamanTreasurePanelManager.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/LeftEvents.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr auto turn = RewardCoordinator::State::ShamanTreasureEvent;

// Once all are taken, it no longer opens by itself.
bool HasGift() {
  auto event = ShamanTreasureManager::GetActiveEvent();
  return event && !event->gifts.empty() && event->gifts[ShamanTreasureManager::GetCurrentGiftIndex(*event)].IsFree();
}

}  // namespace

void ShamanTreasureManager::Init() {
  The<World>()
      .Kept()
      .Add("ShamanTreasureManager")
      .Add<DailyOpening>(DailyOpening::Panel{"Shaman Treasure", turn, &UserPref::shamansTreasurePopupLastOpenDate,
                                             HasGift, [this] { ShowShamanTreasurePanel(true); }});
}

Type ShamanTreasureManager::Describe() {
  return Described<ShamanTreasureManager>("ShamanTreasureManager",
                                          {Field("testDate", &ShamanTreasureManager::testDate)});
}

DateTime ShamanTreasureManager::GetNow() {
  ShamanTreasureManager& treasure = The<ShamanTreasureManager>();
  if (treasure.testDate.empty()) return The<TimeManager_>().GetCurrentTime();
  // The text is parsed again only when it has changed, so asking for the time often costs little
  // and logs once per value.
  if (treasure.testDate != treasure.readDate_) treasure.ReadTestDate();
  // A test date that can't be read falls back to DateTime::Now(), not to the trusted time.
  return treasure.setTo_.IsMinimum() ? DateTime::Now() : treasure.setTo_;
}

void ShamanTreasureManager::ReadTestDate() {
  readDate_ = testDate;
  setTo_ = TimeHelper::ParseGenerally(testDate);
  LogInfo(testDate + (setTo_.IsMinimum() ? " is not in the correct format." : "converts to:" + setTo_.ToText()));
}

DateTime ShamanTreasureManager::OnTrustedClock(const DateTime& moment) {
  if (The<ShamanTreasureManager>().testDate.empty()) return moment;
  // Shifts the moment by the distance between the two clocks. With the test clock at 12:00 and the
  // trusted one at 15:00, an end at 13:00 becomes 16:00, and one hour is left on both.
  return moment + (The<TimeManager_>().GetCurrentTime() - GetNow());
}

std::optional<ShamanTreasureEvent> ShamanTreasureManager::GetActiveEvent() {
  return The<ShamanTreasureSchedule>().GetActiveEventForDate(GetNow());
}

int32_t ShamanTreasureManager::GetCurrentGiftIndex(const ShamanTreasureEvent& event) {
  const UserPref& player = Player();
  // The player record holds the progress of one event, the last one claimed from; that of others
  // is looked up among the left events. Wrapped keeps a saved index within the chain if the list
  // of gifts has become shorter.
  return event.Wrapped(event.id == player.shamansTreasureEventId
                           ? player.shamansTreasureEventCurrentGiftIndex
                           : The<LeftEvents>().Find(LeftEvent::Kind::Treasure, event.id).step);
}

std::vector<Reward> ShamanTreasureManager::ClaimGift(const ShamanTreasureEvent& event) {
  int32_t index = GetCurrentGiftIndex(event);
  if (event.gifts.empty() || !event.gifts[index].IsFree()) return {};
  std::vector<Reward> rewards = event.gifts[index].Rewards();
  AllOrNothing whole;
  GivePlayerRewards(rewards);
  // Has to come before the index moves, since listeners ask for the current gift index to learn
  // what was given.
  giftGiven.Raise(event);
  UserPref& player = Player();
  int32_t last = player.shamansTreasureEventId;
  // The first claim from another event overwrites the single saved progress, so the old one is put
  // aside first. A negative id means there is none to keep.
  if (last >= 0 && last != event.id) {
    The<LeftEvents>().Keep({LeftEvent::Kind::Treasure, last, player.shamansTreasureEventCurrentGiftIndex});
  }
  player.shamansTreasureEventCurrentGiftIndex = event.GetNextGiftIndex(index, 1);
  player.shamansTreasureEventId = event.id;
  SavePlayer();
  LogInfo("gift index " + std::to_string(index) + " claimed successfully");
  return rewards;
}

// One thing that can't be given keeps back none of the others.
void ShamanTreasureManager::GivePlayerRewards(const std::vector<Reward>& rewards) {
  for (const Reward& reward : rewards) {
    // Each reward is granted in a call of its own, so that an exception loses just that one.
    try {
      Grant({reward});
    } catch (const std::exception& error) {
      LogError(std::string("a gift of the shaman's treasure is lost: ") + error.what());
    }
  }
}

void ShamanTreasureManager::ShowShamanTreasurePanel(bool isAutoOpened) {
  auto event = GetActiveEvent();
  auto slot = isAutoOpened ? turn : RewardCoordinator::State::Void;
  // An automatic opening holds a turn, which must be given back when no panel comes of it.
  if (!event) return DialogInTurn::GiveBack(slot);  // it has ended meanwhile
  auto* panel = DialogInTurn::Open<ShamanTreasurePanelManager>("STPrefabs/ShamansTreasurePanel"_template, slot);
  if (!panel) return;
  panel->Init(*event);
  // This is the date that DailyOpening gets as lastShown. An opening by click sets it too.
  Player().shamansTreasurePopupLastOpenDate = GetNow();
  SavePlayer();
  panelOpened.Raise(*event, isAutoOpened);
}

}  // namespace tumbro
