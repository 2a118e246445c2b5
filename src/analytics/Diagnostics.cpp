// Reports that help to find out why something doesn't happen.
#include "analytics/ReportedEvents.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/base/StackTrace.h"
#include "platform/files/Preferences.h"

namespace tumbro {

// Calls closer than two minutes to the last reported one are dropped: after a report at 12:00:00,
// 12:01:59 is too early and 12:02:00 goes out. A dropped call leaves `lastLogTime_` alone, so
// steady calls can't put off the next report.
void DORevora::LogVideoBlockChance(int32_t cond1, int32_t cond2, int32_t cond3, int32_t cond4) {
  DateTime now = DateTime::Now();
  if (now - std::chrono::minutes(2) < lastLogTime_) return;
  lastLogTime_ = now;
  const UserPref& player = Player();
  Report("video_block", {{"step", "CHANCE"}, {"score", The<GameData>().board.currentScore}},
         {{"cond1", cond1},
          {"cond2", cond2},
          {"cond3", cond3},
          {"cond4", cond4},
          {"best_score", player.userHighScore},
          {"best_score_winter", player.userHighScore_Winter},
          {"gems_got", player.amountLastRewardDay_PiggyBank}});
}

void DORevora::LogAdDebug(const AdDebug& about) {
  TextProperties texts{{"step", about.event}, {"duration", about.duration}};
  // Only the first entry spells out `std::pair`, and the list takes its type from that one. The
  // pointers avoid copying a text before it is known to be wanted.
  for (auto [name, text] : {std::pair{"source", &about.source},
                            {"AdUnitId", &about.adUnit},
                            {"error", &about.error},
                            {"ImpressionId", &about.requestId},
                            {"NetworkName", &about.networkName}}) {
    // An empty text leaves its property out altogether, so the event doesn't carry blank values.
    if (!text->empty()) texts.push_back({name, *text});
  }
  Report("ad_debug", std::move(texts), {{"try", about.tryCount}, {"inter", about.isInterstitial}});
}

void DORevora::ReportDebug(const std::string& type, const std::string& from) {
  // The trace is taken during this call, so call it from the very place that is in question.
  Report("debug", {{"type", type}, {"type_str", type}, {"from", from}, {"stacktrace", StackTrace()}});
}

void DORevora::LogATTStatus(ATTStatus status, const std::string& /*idfa*/) {
  constexpr const char* told = "att_status";
  std::string name = TypeOf<ATTStatus>()->Print(&status);
  // The last status told is kept in the preferences, so asking at every start costs nothing until
  // the answer changes. What is compared is the printed text, not the number.
  if (The<Preferences>().GetText(told) == name) return;
  The<Preferences>().SetText(told, name);
  UpdateUserData();
}

}  // namespace tumbro
