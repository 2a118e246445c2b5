#include "analytics/EventAnalytics.h"

#include <algorithm>

#include "analytics/ReportFile.h"
#include "analytics/ReportSender.h"
#include "platform/base/Random.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr const char* duration = "#duration";  // some events have a "duration" of their own
constexpr const char* deviceIdKey = "reports_device";
constexpr const char* distinctIdKey = "reports_player";

bool Has(const Properties& properties, const std::string& name) {
  return std::any_of(properties.begin(), properties.end(), [&](const Property& each) { return each.name == name; });
}

}  // namespace

void EventAnalytics::Track(const std::string& event, Properties properties) {
  if (!enabled) return;
  for (const Property& each : superProperties_) {
    if (!Has(properties, each.name)) properties.push_back(each);
  }
  if (auto timer = timers_.find(event); timer != timers_.end()) {
    properties.push_back({duration, The<World>().clock.realTime - timer->second});
    timers_.erase(timer);
  }
  The<ReportFile>().Add("events", event, std::move(properties));
}

void EventAnalytics::ChangeUser(UserChange change, const Properties& properties) {
  if (!enabled) return;
  static const char* const names[] = {"set", "setOnce", "add", "append", "unset", "delete"};
  The<ReportFile>().Add("player", names[int(change)], properties);
}

void EventAnalytics::Flush() {
  if (auto* sender = The<World>().FindComponent<ReportSender>()) sender->SendSoon();
}

void EventAnalytics::SetSuperProperties(const Properties& properties) {
  for (const Property& each : properties) {
    UnsetSuperProperty(each.name);
    superProperties_.push_back(each);
  }
}

void EventAnalytics::UnsetSuperProperty(const std::string& name) {
  std::erase_if(superProperties_, [&](const Property& each) { return each.name == name; });
}

void EventAnalytics::TimeEvent(const std::string& event) {
  timers_[event] = The<World>().clock.realTime;
}

std::string EventAnalytics::DeviceId() {
  Preferences& preferences = The<Preferences>();
  std::string id = preferences.GetText(deviceIdKey);
  if (!id.empty()) return id;
  id = Random().Guid();  // the game's own chance is not for reports
  preferences.SetText(deviceIdKey, id);
  preferences.Save();
  return id;
}

std::string EventAnalytics::DistinctId() {
  std::string id = The<Preferences>().GetText(distinctIdKey);
  return id.empty() ? DeviceId() : id;
}

void EventAnalytics::Identify(const std::string& distinctId) {
  The<Preferences>().SetText(distinctIdKey, distinctId);
}

}  // namespace tumbro
