/*
 * Turns the game's calls into events for `EventAnalytics`, adding age of the installation, two
 * clock times and an id to each event. Calls pass through `Service`, which refuses them before
 * `Init` and logs them on demand. `Init` sets up the state the rest relies on, in a fixed order:
 * log switch, host component, install time, then the first events. After that the host passes on
 * focus and quitting, which become paired start and end events, while the attribution's findings
 * arrive later and are kept as super properties.
 */
#include "analytics/TGAnalytics.h"

#include <algorithm>
#include <stdexcept>

#include "analytics/Attribution.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/files/Preferences.h"
#include "platform/scene/World.h"

namespace tumbro {

using UserChange = EventAnalytics::UserChange;

namespace {

// "2026-01-31 12:00:00.000". Twice in every event: the library's own way takes a hundred times as long.
std::string ToText(const DateTime& time) {
  std::string text = "0000-00-00 00:00:00.000";
  // Fills digits from right to left, ending just before `end`; places it doesn't reach keep the
  // zeros of the template. Month 1 with end 7 changes only the second digit and gives "01". A
  // number must not have more digits than its field, because nothing stops it at the separator.
  auto write = [&](size_t end, int64_t number) {
    for (; number > 0; number /= 10) text[--end] = char('0' + number % 10);
  };
  std::chrono::year_month_day day = time.Date();
  // Counted from midnight, so each part is a division and a remainder: 12:34:56.789 is 45296789,
  // which gives 12 hours, 754 % 60 = 34 minutes, 45296 % 60 = 56 seconds and 789 milliseconds.
  auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(time.TimeOfDay()).count();
  write(4, int(day.year()));
  write(7, unsigned(day.month()));
  write(10, unsigned(day.day()));
  write(13, milliseconds / 3'600'000);
  write(16, milliseconds / 60'000 % 60);
  write(19, milliseconds / 1000 % 60);
  write(23, milliseconds % 1000);
  return text;
}

// The minimum when it can't be read.
DateTime FromText(std::string text) {
  // Undoes the format of `ToText`: the blank becomes a T and a Z marks it as UTC, as in
  // "2026-01-31T12:00:00.000Z".
  std::replace(text.begin(), text.end(), ' ', 'T');
  return DateTime::FromText(text + 'Z').value_or(DateTime());
}

void Add(Properties& properties, std::string_view name, PropertyValue value) {
  // `Properties` is a plain list that would take the same name twice, so the check has to be made
  // here.
  for (const Property& each : properties) {
    if (each.name == name) throw std::logic_error("an event has two properties \"" + each.name + '"');
  }
  properties.push_back({std::string(name), std::move(value)});
}

Properties Join(TextProperties& texts, const NumberProperties& numbers) {
  Properties all;
  // `AddCommon` appends four to the same list later.
  all.reserve(texts.size() + numbers.size() + 5);  // more are to come
  for (TextProperty& each : texts) {
    // Only a missing text is refused; an empty one passes.
    if (!each.text) throw std::logic_error("the property \"" + std::string(each.name) + "\" has no text");
    Add(all, each.name, std::move(*each.text));
  }
  for (const auto& [name, number] : numbers) Add(all, name, number);
  return all;
}

}  // namespace

// Sits on a kept node and hands the engine's callbacks to the analytics. It holds a plain
// reference, so the `TGAnalytics` must outlive it.
class TGAnalytics::Host : public Component {
 public:
  explicit Host(TGAnalytics& analytics) : analytics_(analytics) {}
  void Focused(bool focused) override { focused ? analytics_.FocusGained() : analytics_.FocusLost(); }
  void Quitting() override { analytics_.Quit(); }

  Routine GetAdid() {
    // Asks once a second until there is an id. `AttributionChanged` may fill `adid_` during the
    // wait, hence the second look before asking. Without an id this goes on for as long as the
    // routine runs.
    while (analytics_.adid_.empty()) {
      co_await Seconds(1);
      if (analytics_.adid_.empty()) analytics_.adid_ = The<Attribution>().Adid();
    }
    Properties known{{"adjust_adid", analytics_.adid_}};
    if (!analytics_.networkName_.empty()) known.push_back({"adjust_network_name", analytics_.networkName_});
    analytics_.SetSuperProperties(known);
  }

 private:
  TGAnalytics& analytics_;
};

void TGAnalytics::Init() {
  // The flag is set before the work, not after it: the calls below go through `Service`, which
  // would throw otherwise. A second `Init` does nothing.
  if (std::exchange(initialized_, true)) return;
  enableLog_ = The<DeploymentSettings>().AnalyticsLog;
  host_ = The<World>().Kept().Add("TGAnalytics").Add<Host>(*this);
  // Must precede the other events, since `AddCommon` counts the days from the install time. On a
  // first run it sends "first_active", which therefore comes before "app_launch".
  ReadInstallTime();
  Service("Init");
  Track("app_launch");
  TimeEvent("app_quit");
  FocusGained();
  InitAbTests(false);
  InitAdjust();
}

void TGAnalytics::ReadInstallTime() {
  constexpr const char* known = "first_active";
  constexpr const char* since = "first_active_time";
  Preferences& preferences = The<Preferences>();
  bool first = !preferences.Has(known);
  installTime_ = first ? DateTime::UtcNow() : FromText(preferences.GetText(since));
  if (!first && !installTime_.IsMinimum()) return;
  preferences.SetInt(known, 1);
  preferences.SetText(since, ToText(installTime_));
  preferences.Save();
  // Comes last because the event itself already needs `installTime_`.
  if (first) Track(known);
}

EventAnalytics& TGAnalytics::Service(const char* call, const std::string& about, const Properties& detail) {
  if (!initialized_) throw std::logic_error("TGA SDK not initialized!");
  // Calling `Track` for "app_start" logs "TGA: Track (app_start)" with the properties as JSON on
  // the next line.
  if (enableLog_ && call)
    LogInfo("TGA: " + (about.empty() ? call : call + (" (" + about + ')')) + '\n' + ToJson(detail));
  return The<EventAnalytics>();
}

void TGAnalytics::AddCommon(Properties& properties) {
  using Days = std::chrono::duration<int64_t, std::ratio<86400>>;
  DateTime now = DateTime::UtcNow();
  // Full spans of 24 hours, not calendar days: 47 hours after the installation still count as 1.
  Add(properties, "installed_days", std::chrono::duration_cast<Days>(now - installTime_).count());
  Add(properties, "event_time_utc", ToText(now));
  // Beijing is 8 hours ahead all year, so 20:00 UTC on 31 January reads 04:00 on 1 February. Both
  // texts come from the same `now` and can't drift apart.
  Add(properties, "event_time_beijing", ToText(now + std::chrono::hours(8)));
  Add(properties, "guid", random_.Guid());
}

void TGAnalytics::Track(const std::string& eventName, Properties properties, Time time) {
  // Logged before the common properties are added, so the log shows just what the caller gave. A
  // caller who uses one of the common names, such as "guid", makes `AddCommon` throw before
  // anything is sent.
  EventAnalytics& service = Service("Track", eventName, properties);
  AddCommon(properties);
  service.Track(eventName, std::move(properties), time);
}

void TGAnalytics::TrackStringDefault(const std::string& eventName, TextProperties texts,
                                     const NumberProperties& numbers) {
  Track(eventName, Join(texts, numbers));
}

void TGAnalytics::TimeEvent(const std::string& eventName) {
  Service("TimeEvent", eventName).TimeEvent(eventName);
}

void TGAnalytics::SetSuperProperties(const Properties& properties) {
  Service("SetSuperProperties", {}, properties).SetSuperProperties(properties);
}

void TGAnalytics::UserSet(const Properties& properties, Time time) {
  Service("UserSet", {}, properties).ChangeUser(UserChange::Set, properties, time);
}

void TGAnalytics::UserSetStringDefault(TextProperties texts, const NumberProperties& numbers) {
  // Changes to the user don't pass through `AddCommon`, so they carry no id or times.
  UserSet(Join(texts, numbers));
}

void TGAnalytics::FocusGained() {
  // `Init` calls this itself, so a focus callback soon after it must not start a second session.
  if (std::exchange(running_, true)) return;
  Track("ta_app_start");
  TimeEvent("ta_app_end");
  Track("app_start");
  TimeEvent("app_end");
}

void TGAnalytics::FocusLost() {
  // An end is sent only after a start, however often the focus is lost.
  if (!std::exchange(running_, false)) return;
  Track("ta_app_end");
  Track("app_end");
}

void TGAnalytics::Quit() {
  // Closes a session that is still open, so that "app_end" comes before "app_quit". If the focus
  // was lost earlier, only "app_quit" is sent.
  FocusLost();
  Track("app_quit");
}

void TGAnalytics::InitAdjust() {
  Attribution& attribution = The<Attribution>();
  // Parameters and callback are in place before `Start`, so that the session has both ids and no
  // early change is missed.
  attribution.AddSessionParameter("tga_device_id", GetDeviceId());
  attribution.AddSessionParameter("tga_distinct_id", GetDistinctId());
  attribution.changed = [this](auto& adid, auto& network) { AttributionChanged(adid, network); };
  const DeploymentSettings& settings = The<DeploymentSettings>();
  attribution.Start({settings.AdjustAppToken,
                     {settings.AdjustAppSecret, settings.AdjustAppInfo1, settings.AdjustAppInfo2,
                      settings.AdjustAppInfo3, settings.AdjustAppInfo4}});
  host_->Run(host_->GetAdid());
}

void TGAnalytics::AttributionChanged(const std::string& adid, const std::string& network) {
  // An empty value means nothing new: the earlier one stays and isn't overwritten in the super
  // properties. Storing `adid_` also ends the waiting in `Host::GetAdid`.
  Properties learned;
  if (!adid.empty()) learned.push_back({"adjust_adid", adid_ = adid});
  if (!network.empty()) learned.push_back({"adjust_network_name", networkName_ = network});
  SetSuperProperties(learned);
}

}  // namespace tumbro
