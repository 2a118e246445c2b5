// What `TGAnalytics` only passes on to the service.
#include "analytics/TGAnalytics.h"
#include "platform/base/DateTime.h"
#include "platform/base/Services.h"
#include "platform/network/TimeQuery.h"
#include "platform/scene/World.h"

namespace tumbro {

using UserChange = EventAnalytics::UserChange;

// Only operations that take nothing or one plain value are listed here. The getters, and whatever
// takes properties, lists, times or a function, can't be called by name through this description.
Type TGAnalytics::Describe() {
  using A = TGAnalytics;
  return Described<A>(
      "TGAnalytics", {},
      {Operation("Init", &A::Init), Operation("TimeEvent", &A::TimeEvent), Operation("Identify", &A::Identify),
       Operation("Login", &A::Login), Operation("Logout", &A::Logout), Operation("Flush", &A::Flush),
       Operation("UnsetSuperProperty", &A::UnsetSuperProperty),
       Operation("ClearSuperProperties", &A::ClearSuperProperties), Operation("SetNetworkType", &A::SetNetworkType),
       Operation("EnableTracking", &A::EnableTracking), Operation("OptOutTracking", &A::OptOutTracking),
       Operation("OptOutTrackingAndDeleteUser", &A::OptOutTrackingAndDeleteUser),
       Operation("OptInTracking", &A::OptInTracking), Operation("CalibrateTime", &A::CalibrateTime),
       Operation("CalibrateTimeWithNtp", &A::CalibrateTimeWithNtp), Operation("ResetAbTests", &A::ResetAbTests)});
}

std::string TGAnalytics::GetDeviceId() {
  // Without a name `Service` logs nothing, yet it still throws before `Init`.
  return Service().DeviceId();
}
std::string TGAnalytics::GetDistinctId() {
  return Service().DistinctId();
}
void TGAnalytics::Identify(const std::string& uniqueId) {
  Service("Identify", uniqueId).Identify(uniqueId);
}
void TGAnalytics::Login(const std::string& account) {
  // No login of the service's own: the account becomes a super property, and `Logout` takes just
  // that one away again. Other super properties stay as they are.
  Service("Login", account).SetSuperProperties({{EventAnalytics::account, account}});
}
void TGAnalytics::Logout() {
  Service("Logout").UnsetSuperProperty(EventAnalytics::account);
}
void TGAnalytics::Flush() {
  Service("Flush").Flush();
}

void TGAnalytics::UnsetSuperProperty(const std::string& name) {
  Service("UnsetSuperProperty", name).UnsetSuperProperty(name);
}
const Properties& TGAnalytics::GetSuperProperties() {
  return Service().SuperProperties();
}
void TGAnalytics::ClearSuperProperties() {
  Service("ClearSuperProperties").ClearSuperProperties();
}
void TGAnalytics::SetDynamicSuperProperties(std::function<Properties()> provider) {
  // The provider runs once right here to give the log something to show, even when logging is off,
  // so it must be ready to be called at this moment. An empty function isn't called, but it is
  // stored and so replaces the earlier one.
  Service("SetDynamicSuperProperties", {}, provider ? provider() : Properties()).dynamicSuperProperties = provider;
}

void TGAnalytics::UserUnset(const std::vector<std::string>& names, Time time) {
  // `ChangeUser` takes properties, so the list of names travels as the value of a single property
  // called "names".
  Properties list{{"names", names}};
  Service("UserUnset", {}, list).ChangeUser(UserChange::Unset, list, time);
}
void TGAnalytics::UserSetOnce(const Properties& properties, Time time) {
  Service("UserSetOnce", {}, properties).ChangeUser(UserChange::SetOnce, properties, time);
}
void TGAnalytics::UserAdd(const Properties& properties, Time time) {
  Service("UserAdd", {}, properties).ChangeUser(UserChange::Add, properties, time);
}
void TGAnalytics::UserAppend(const Properties& properties, Time time) {
  Service("UserAppend", {}, properties).ChangeUser(UserChange::Append, properties, time);
}
void TGAnalytics::UserDelete(Time time) {
  Service("UserDelete").ChangeUser(UserChange::Delete, {}, time);
}

void TGAnalytics::SetNetworkType(AnalyticsNetworks type) {
  Service("SetNetworkType", TypeOf<AnalyticsNetworks>()->Print(&type)).network = type;
}
void TGAnalytics::EnableTracking(bool enabled) {
  Service("EnableTracking", enabled ? "True" : "False").enabled = enabled;
}
void TGAnalytics::OptOutTracking() {
  Service("OptOutTracking").OptOut(true);
}
void TGAnalytics::OptOutTrackingAndDeleteUser() {
  EventAnalytics& service = Service("OptOutTrackingAndDeleteUser");
  // The deletion has to be handed over first, while the service hasn't yet been told to opt out.
  service.ChangeUser(UserChange::Delete, {});
  service.OptOut(true);
}
void TGAnalytics::OptInTracking() {
  Service("OptInTracking").OptOut(false);
}

void TGAnalytics::CalibrateTime(int64_t timestamp) {
  // Dividing as `double` keeps the milliseconds: 1500 becomes 1.5 seconds. This goes straight to
  // the service and not through `Service`, so it works before `Init` and isn't logged.
  The<EventAnalytics>().CalibrateTime(DateTime::Utc(double(timestamp) / 1000).ToMoment());
}
void TGAnalytics::CalibrateTimeWithNtp(const std::string& server) {
  // The query needs a component that asks, so each call adds a node of its own, which lives until
  // the answer.
  auto& asker = The<World>().Kept().Add("TimeOfReports").Add<Component>();
  The<TimeQuery>().Send(asker, server, [&asker](const TimeAnswer& answer) {
    // After an error the service's clock stays as it was.
    if (answer.error.empty()) The<EventAnalytics>().CalibrateTime(answer.time);
    // Success and failure both end here. `asker` is held by reference and goes with its node, so
    // nothing may use it afterwards.
    asker.node->world.Destroy(*asker.node);
  });
}

}  // namespace tumbro
