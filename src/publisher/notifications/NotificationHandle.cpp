/*
 * Turns the player's progress into a list of dated reminders and hands it to NotificationsBase at
 * the start, on pause and return, and on quitting. Each call hands over a full plan that replaces
 * the earlier one, so nothing has to be cancelled singly. Times are reckoned from the moment of
 * the call, and thus move on as long as the player keeps coming back.
 */
#include "publisher/notifications/NotificationHandle.h"

#include "engine/rules/Constants.h"
#include "engine/state/GameData.h"
#include "hud/results/RankUtility.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

using Game = NotificationsBase::Game;

constexpr double hour = 3600, day = 24 * hour;

// A reminder comes a whole number of days later. Nobody wants it before ten in the morning.
double SecondsOfNight(DateTime now) {
  // The hour is cut, not rounded: 3:20 becomes 11:20, and 9:59 still counts as nine and becomes
  // 17:59.
  auto hours = std::chrono::floor<std::chrono::hours>(now.TimeOfDay()).count();
  return hours >= 1 && hours <= 9 ? 8 * hour : 0;
}

struct Reminder {
  int days;
  std::string text;
};

std::vector<Reminder> RemindersOf(const UserPref& player) {
  constexpr float nearly = .2f;
  float share = The<RankUtility>().CalculateXpPercentInCurrentRank(player.shamanRank, player.currentXP);
  int32_t need = Constants::XpRankMapping(player.shamanRank);
  // Below a full rank the text gives the points and the need; from a share of 1 on there is
  // nothing left to count.
  std::string progress =
      share < 1 ? Texts::Format("txt_LN_Desc1", player.currentXP, need) : Texts::Get("txt_RankInfoFull");
  // Progress is worth telling above a fifth: a share of .25 shows it, .2 doesn't yet.
  std::string first = share > nearly ? progress : Texts::Get("txt_LN_Desc2");
  // Any skin but the first overrides the text of day one, whatever the share; day five keeps the
  // progress.
  if (player.selectedSkinIndex != 0) first = Texts::Get("txt_LN_Desc6");

  std::vector<Reminder> reminders{{1, first}, {3, Texts::Get("txt_LN_Desc3")}};
  if (share > nearly) reminders.push_back({5, progress});
  for (auto [days, key] : {std::pair{7, "txt_LN_Desc4"},
                           {14, "txt_LN_Desc4"},
                           {30, "txt_LN_Desc5"},
                           {60, "txt_LN_Desc5"},
                           {120, "txt_LN_Desc6"}}) {
    reminders.push_back({days, Texts::Get(key)});
  }
  return reminders;
}

}  // namespace

Type LocalNotificationInfo::Describe() {
  using L = LocalNotificationInfo;
  return Described<L>("LocalNotificationInfo", {Field("Title", &L::Title), Field("Text", &L::Text),
                                                Field("Badge", &L::Badge), Field("FireTime", &L::FireTime)});
}

void NotificationHandle::Begin() {
  The<World>().Kept().Add("NotificationHandle").Add<NotificationHandle>();
}

std::vector<LocalNotificationInfo> NotificationHandle::Plan(DateTime now) {
  constexpr const char* title = "Tumbro";
  const UserPref& player = Player();
  std::vector<LocalNotificationInfo> plan;
  for (const Reminder& reminder : RemindersOf(player)) {
    DateTime time = now.AddSeconds(reminder.days * day + SecondsOfNight(now));
    // The badge is the place in the plan, so it depends on whether day five is there: day seven
    // has badge 4 with it and 3 without.
    plan.push_back({title, reminder.text, int32_t(plan.size()) + 1, time});
  }
  DateTime lastHour = player.piggyBankOfferEndDate.AddSeconds(-hour).ToLocal();  // in winter time, if that begins
  // Left out if less than an hour remains or the offer is over. It goes to the end whatever its
  // time, so the plan isn't sorted by time.
  if (lastHour > now) plan.push_back({title, Texts::Get("txt_LN_PiggyBank1Hour"), 1, lastHour});
  return plan;
}

void NotificationHandle::Started() {
  std::vector<LocalNotificationInfo> plan;  // in the tutorial: none, and those of an earlier run go too
  if (!The<GameData>().tutorialMode) plan = Plan(DateTime::Now());
  The<NotificationsBase>().Schedule(plan, Game::Plays);
}

// Also planned on return: a desktop that is switched off ends the game without a word.
void NotificationHandle::Paused(bool now) {
  The<NotificationsBase>().Schedule(Plan(DateTime::Now()), now ? Game::IsAway : Game::Plays);
}

void NotificationHandle::Quitting() {
  // Marked as away, so that reminders are shown from now on.
  The<NotificationsBase>().Schedule(Plan(DateTime::Now()), Game::IsAway);
}

}  // namespace tumbro
