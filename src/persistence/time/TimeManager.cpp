/*
 * Learns the time from outside, then counts on from it by the world's real time. The timer calls
 * OnTrigger_, which tries one source after another until SetAppStartTime takes a time, stops the
 * timer and tells the requesters. Host passes on pausing, focus and quitting, which keep the exit
 * time or, on another day, begin a new visit. Init has to run first, since it makes the timer and
 * the host.
 */
#include "persistence/time/TimeManager.h"

#include <date/date.h>

#include <cmath>
#include <sstream>

#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/network/TimeQuery.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Timer.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Some who tell the time have never been told it themselves.
bool IsPlausible(DateTime time) {
  return time.Year() > 2020 && time.Year() < 2100;
}

bool Agree(DateTime one, DateTime other) {
  return std::chrono::abs(one - other) <= std::chrono::days(1);
}

double RealTime() {
  return The<World>().clock.realTime;
}

}  // namespace

// Its place in the tree.
class TimeManager_::Host : public Component {
 public:
  explicit Host(TimeManager_& manager) : manager_(manager) {}
  void Started() override { manager_.SetTimer(); }
  void LateUpdate() override {  // the world has counted what passed meanwhile
    if (std::exchange(isBack_, false)) manager_.ComeBack();
  }
  void Paused(bool paused) override { Leave(paused); }
  void Focused(bool focused) override { Leave(!focused); }
  void Quitting() override { manager_.KeepExitTime(); }

 private:
  // Pausing and losing focus both lead here, so one departure may be kept twice. Two returns
  // before LateUpdate make one ComeBack, and leaving again cancels it.
  void Leave(bool leaves) {
    isBack_ = !leaves;
    if (leaves) manager_.KeepExitTime();
  }

  TimeManager_& manager_;
  bool isBack_ = false;
};

Type TimeManager_::Describe() {
  return Described<TimeManager_>("TimeManager_", {Field("AppStartTime", &TimeManager_::appStartTime),
                                                  Field("ServerTime", &TimeManager_::serverTime)});
}

void TimeManager_::Init() {
  Node& node = The<World>().Kept().Add("TimeManager");
  timer = node.Add<Timer>();
  host_ = node.Add<Host>(*this);
  The<Scenes>().onLoaded.Add([this] {
    if (The<Scenes>().Active() != "Home" || !IsAnotherDay()) return;
    // Has to precede ComeBack, which clears the offlineRewardIsGiven that KeepExitTime requires.
    KeepExitTime();  // he has been here all the time
    ComeBack();
  });
}

void TimeManager_::SetTimer() {
  host_->After(1, [this] { OnTrigger_(); });
  Vec2 interval{internetTimeCheckPeriodSeed, internetTimeCheckPeriodSeed};
  auto back = [this](int) { OnTrigger_(); };
  timer->Initialize(
      "readtime from internet", interval, [this] { OnTrigger_(); }, back, true);
}

void TimeManager_::Remember(TimeRequester& requester) {
  // Removes the requester itself too, so that asking again doesn't get it told twice.
  std::erase_if(requesters, [&](auto& known) { return !known || known.Get() == &requester; });
  requesters.push_back(requester);
}

DateTime TimeManager_::GetEnterTime(TimeRequester& requester) {
  Remember(requester);
  // The minimum is returned unconverted, for a conversion could shift it and IsMinimum would miss
  // it.
  return HasStartTime() ? enterTime.ToLocal() : enterTime;
}

DateTime TimeManager_::GetCurrentTime(TimeRequester* requester) {
  if (requester) Remember(*requester);
  return HasStartTime() ? GetUtcTime().ToLocal() : appStartTime;
}

DateTime TimeManager_::GetUtcTime() const {
  // If 12:00 became known at real time 40, real time 100 gives 12:01, whatever the device's clock
  // says.
  return HasStartTime() ? appStartTime.AddSeconds(RealTime() - knownSince) : DateTime::UtcNow();
}

void TimeManager_::OnTrigger_() {
  if (HasStartTime()) return;
  // Comes before the checks, so attempts that end early also lengthen the wait.
  ChangeTimerInterval(RetryInterval());
  if (The<WallClock>().Trusted()) return SetAppStartTime(DateTime::UtcNow());
  if (!The<Connection>().Online() && !OnThisMachine(The<DeploymentSettings>().TimeSite)) {
    LogInfo("--------------      No internet connection for daily reward    -------------------------");
    return;
  }
  if (!waitForAnswer) ReadAppStartTime_1Attempt();
}

double TimeManager_::RetryInterval() const {
  int64_t attempts = timer->RepetitionCount();
  // Doubles every five repetitions: 10 seconds at 0, 20 at 5, 40 at 10.
  return attempts <= 70 ? internetTimeCheckPeriodSeed * std::pow(2, 0.2 * double(attempts)) : 1800;
}

void TimeManager_::ChangeTimerInterval(double seconds) {
  timer->SetNewInterval({float(seconds), float(seconds)});
}

void TimeManager_::ReadAppStartTime_1Attempt() {
  if (IsPlausible(serverTime)) return SetAppStartTime(serverTime);
  const std::string& site = The<DeploymentSettings>().TimeSite;
  if (site.empty()) return ReadAppStartTime_2Attempt({});
  waitForAnswer = true;
  The<Http>().Send(*host_, {.url = site, .seconds = 10}, [this, asked = RealTime()](const HttpAnswer& answer) {
    // Cleared before the age check, or a late answer would block the later attempts.
    waitForAnswer = false;
    if (RealTime() - asked > freshFor) return;
    auto date = answer.headers.find("date");
    bool known = answer.error.empty() && date != answer.headers.end();
    DateTime time = known ? ReadHttpDate(date->second) : DateTime();
    if (!time.IsMinimum()) LogInfo("time from microsoftn= " + time.ToText());
    ReadAppStartTime_2Attempt(time);
  });
}

// A hotel's sign-in page answers for every site, and a router that has lost its power dates it as it likes. When the
// device has another date, two of three have to agree.
void TimeManager_::ReadAppStartTime_2Attempt(DateTime time) {
  if (IsPlausible(time) && Agree(time, DateTime::UtcNow())) {
    SetAppStartTime(time);
  } else {
    ReadAppStartTime_3Attempt(time);
  }
}

void TimeManager_::ReadAppStartTime_3Attempt(DateTime ofSite) {
  const std::string& server = The<DeploymentSettings>().TimeServer;
  if (server.empty()) return;
  waitForAnswer = true;
  The<TimeQuery>().Send(*host_, server, [this, ofSite, asked = RealTime()](const TimeAnswer& answer) {
    waitForAnswer = false;
    if (RealTime() - asked > freshFor) return;
    DateTime time = DateTime::Utc(answer.time);
    // Without a plausible date from the site, the server's word is enough. Otherwise the site or
    // the device has to be within a day of it: site 1 March, device and server 10 March, and the
    // server's time is taken.
    bool agreed = !IsPlausible(ofSite) || Agree(time, ofSite) || Agree(time, DateTime::UtcNow());
    if (answer.error.empty() && IsPlausible(time) && agreed) return SetAppStartTime(time);
    // No warning: many play without a network.
    LogInfo("!!!       Error In Reading time from internet     Could not get NTP time           !!! " +
            (answer.error.empty() ? time.ToText() : answer.error));
  });
}

void TimeManager_::SetAppStartTime(DateTime time) {
  if (time.kind == DateTime::Kind::Unspecified) time.kind = DateTime::Kind::Utc;
  appStartTime = time.ToUtc();
  enterTime = appStartTime;
  // Changes together with appStartTime, because GetUtcTime adds what has passed since, and before
  // the requesters are told, who may ask for the time.
  knownSince = RealTime();
  timer->usable = false;
  InformEnterTimeToAllRequesters();
}

void TimeManager_::Turn(DateTime time) {
  serverTime = {};
  offlineRewardIsGiven = false;
  newVisit.Raise();
  SetAppStartTime(time);
}

void TimeManager_::InformEnterTimeToAllRequesters() {
  // A copy, since a requester may call GetEnterTime in its answer, and Remember then changes the
  // list.
  for (auto& requester : std::vector(requesters)) {
    if (!requester) continue;  // perhaps another one's answer ended it
    requester->node->world.Guard(*requester, "SetInternetTime",
                                 [&] { requester->SetInternetTime(enterTime.ToLocal()); });
  }
}

bool TimeManager_::IsAnotherDay() {
  // Local calendar days count, not hours: 23:59 to 00:01 is enough. An earlier day, as after
  // flying west, begins no visit.
  return HasStartTime() && GetCurrentTime().Midnight() > enterTime.ToLocal().Midnight();
}

void TimeManager_::ComeBack() {
  if (!IsAnotherDay()) return;
  enterTime = GetUtcTime();
  offlineRewardIsGiven = false;
  newVisit.Raise();
  InformEnterTimeToAllRequesters();
}

void TimeManager_::KeepExitTime() {
  // Until the gift is given, the previous exit time stays in the record.
  if (!HasStartTime() || !offlineRewardIsGiven) return;
  Player().exitApp_offlineReward = GetUtcTime();
  SavePlayer();
}

// Tue, 05 Mar 2024 10:15:30 GMT gives that moment in UTC. GMT has to stand there literally; a
// numeric offset in its place fails.
DateTime ReadHttpDate(const std::string& text) {
  std::istringstream in(text);
  date::sys_seconds time;
  in >> date::parse("%a, %d %b %Y %H:%M:%S GMT", time);
  if (in.fail()) return {};
  return DateTime::Utc(double(time.time_since_epoch().count()));
}

}  // namespace tumbro
