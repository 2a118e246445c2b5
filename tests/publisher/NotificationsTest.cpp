/*
 * Checks the hours at which reminders are planned and whether the piggy bank's warning joins them.
 * The moment of planning is handed in, so no clock has to run, and the player record decides what
 * the plan holds.
 */
#include "hud/GameScreen.h"
#include "platform/base/Zone.h"
#include "platform/files/Texts.h"
#include "publisher/notifications/NotificationHandle.h"

namespace tumbro {
namespace {

struct Reminders : GameScreen {
  // "1d:Desc1 3d:…": when each comes, and what it says.
  std::string Plan(int hour, int minute = 0) {
    // The last day of a month, so the first reminder already has to cross into February.
    DateTime now = DateTime::Of(2026, 1, 31, hour, minute, 0, DateTime::Kind::Local);
    std::string plan;
    int32_t badge = 0;
    for (const LocalNotificationInfo& each : NotificationHandle::Plan(now)) {
      // Badges must count 1, 2, 3 in the order of the list.
      EXPECT_EQ(each.Badge, ++badge);
      // Cut to whole hours: from 9:59, 32 means 17:59 to 18:59 on the next day.
      double hours = Seconds(each.FireTime - now) / 3600;
      plan += std::to_string(int(hours)) + ' ';
    }
    return plan;
  }
};

TEST_F(Reminders, ComeWhenTheyShould) {
  player.shamanRank = 5;
  player.piggyBankOfferEndDate = {};
  player.currentXP = 0;
  EXPECT_EQ(Plan(14), "24 72 168 336 720 1440 2880 ");
  EXPECT_EQ(Plan(0, 30), "24 72 168 336 720 1440 2880 ");
  EXPECT_EQ(Plan(9, 59), "32 80 176 344 728 1448 2888 ");
  EXPECT_EQ(Plan(10), "24 72 168 336 720 1440 2880 ");
  player.currentXP = 1'000'000;
  EXPECT_EQ(Plan(14), "24 72 120 168 336 720 1440 2880 ");
}

TEST_F(Reminders, ThePiggyBankWarnsAnHourBefore) {
  DateTime now = DateTime::Now();
  // With 5400 seconds left the warning comes in 1800; with 3600 it would be due right now and is
  // left out.
  for (auto [seconds, comes] : {std::pair{5400, true}, {3600, false}}) {
    player.piggyBankOfferEndDate = now.AddSeconds(seconds);
    auto last = NotificationHandle::Plan(now).back();
    EXPECT_EQ(last.Text == Texts::Get("txt_LN_PiggyBank1Hour"), comes);
    EXPECT_TRUE(!comes || Seconds(last.FireTime - now) == 1800);
  }
  // The clocks go back that night: the offer ends at 13:00+01:00, so the warning belongs at 12:00
  // in the new offset.
  Zone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
  player.piggyBankOfferEndDate = *DateTime::FromText("2026-10-25T12:00:00Z");
  auto last = NotificationHandle::Plan(DateTime::FromText("2026-10-24T12:00:00Z")->ToLocal()).back();
  EXPECT_EQ(last.FireTime.ToText(), "2026-10-25T12:00:00+01:00");
}

}  // namespace
}  // namespace tumbro
