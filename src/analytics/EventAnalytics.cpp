/*
 * Completes events and changes of the player's properties, and appends them to `ReportFile` under
 * "events" and "player". An event gathers the shared properties, the seconds of a timer if one
 * runs, and a corrected time before it is written. Nothing is sent from here: `Flush` merely asks
 * a `ReportSender` to hurry, if the world has one. The player's ids and the wish to opt out live
 * in the preferences, and `Init` has to read that wish before `Track` and `ChangeUser` can heed
 * it.
 */
#include "analytics/EventAnalytics.h"

#include <algorithm>

#include "analytics/ReportFile.h"
#include "analytics/ReportSender.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr const char* duration = "#duration";  // some events have a "duration" of their own
constexpr const char* deviceIdKey = "reports_device";
constexpr const char* distinctIdKey = "reports_player";
constexpr const char* optedOutKey = "reports_none";

bool Has(const Properties& properties, const std::string& name) {
  return std::any_of(properties.begin(), properties.end(), [&](const Property& each) { return each.name == name; });
}

// What is already there wins, and of two equal names in `more` the first one does.
void AddMissing(Properties& properties, const Properties& more) {
  for (const Property& each : more) {
    if (!Has(properties, each.name)) properties.push_back(each);
  }
}

}  // namespace

void EventAnalytics::Init() {
  optedOut_ = The<Preferences>().GetBool(optedOutKey);
  network = The<DeploymentSettings>().AnalyticsNetwork;
}

void EventAnalytics::Track(const std::string& event, Properties properties, Time time) {
  // A silent call returns before the timer is touched, so that timer still waits for the next
  // event of the name.
  if (IsSilent()) return;
  // The order decides who wins: the event's own values, then the dynamic ones, then the stored
  // ones. An event that brings a level of 7 keeps it, though the others say 8.
  if (dynamicSuperProperties) AddMissing(properties, dynamicSuperProperties());
  AddMissing(properties, superProperties_);
  // Two events may share a name: the timer is for the one that doesn't know how long it took.
  if (auto timer = timers_.find(event); timer != timers_.end() && !Has(properties, "duration")) {
    properties.push_back({duration, The<World>().clock.realTime - timer->second});
    // One `TimeEvent` serves one event; without this, later events of the name would go on
    // counting from the same start.
    timers_.erase(timer);
  }
  The<ReportFile>().Add("events", event, std::move(properties), TimeOf(time));
}

void EventAnalytics::ChangeUser(UserChange change, const Properties& properties, Time time) {
  if (IsSilent()) return;
  // Indexed by `UserChange`, so the order must match the enum: `Add` is 2 and gives "add".
  static const char* const names[] = {"set", "setOnce", "add", "append", "unset", "delete"};
  The<ReportFile>().Add("player", names[int(change)], properties, TimeOf(time));
}

// A time given by the caller is taken as it stands; the clock's error is added only to the present
// moment.
Moment EventAnalytics::TimeOf(const Time& time) const {
  return time ? time->ToMoment() : The<WallClock>().Now() + clockError_;
}

// If the true time is 12:00:05 while the device says 12:00:00, the error is +5 s, and an event at
// 12:10:00 by the device is reported as 12:10:05.
void EventAnalytics::CalibrateTime(Moment now) {
  clockError_ = now - The<WallClock>().Now();
}

void EventAnalytics::OptOut(bool out) {
  optedOut_ = out;
  The<Preferences>().SetBool(optedOutKey, out);
  The<Preferences>().Save();
}

void EventAnalytics::Flush() {
  if (auto* sender = The<World>().FindComponent<ReportSender>()) sender->SendSoon();
}

void EventAnalytics::SetSuperProperties(const Properties& properties) {
  for (const Property& each : properties) {
    // Removing the old value first keeps each name once, and the last of equal names in the list
    // wins. The list passed in must not be `superProperties_` itself, which changes during the
    // loop.
    UnsetSuperProperty(each.name);
    superProperties_.push_back(each);
  }
}

void EventAnalytics::UnsetSuperProperty(const std::string& name) {
  std::erase_if(superProperties_, [&](const Property& each) { return each.name == name; });
}

void EventAnalytics::TimeEvent(const std::string& event) {
  // A second call for the same event starts its timer anew.
  timers_[event] = The<World>().clock.realTime;
}

std::string EventAnalytics::DeviceId() {
  Preferences& preferences = The<Preferences>();
  std::string id = preferences.GetText(deviceIdKey);
  if (!id.empty()) return id;
  id = Random().Guid();  // the game's own chance is not for reports
  preferences.SetText(deviceIdKey, id);
  // Saved at once, so that the next start finds the same id instead of making another.
  preferences.Save();
  return id;
}

std::string EventAnalytics::DistinctId() {
  std::string id = The<Preferences>().GetText(distinctIdKey);
  // Until `Identify` has stored a name, the player goes by the device's id, which this call may
  // have to make first.
  return id.empty() ? DeviceId() : id;
}

void EventAnalytics::Identify(const std::string& distinctId) {
  The<Preferences>().SetText(distinctIdKey, distinctId);
}

}  // namespace tumbro
