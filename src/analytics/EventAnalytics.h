// The analytics service for the game's events and its players' properties. Ask `TGAnalytics` to reach it.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "analytics/Properties.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/DateTime.h"

namespace tumbro {

class EventAnalytics {
 public:
  enum class UserChange { Set, SetOnce, Add, Append, Unset, Delete };

  static constexpr const char* account = "#account_id";  // a super property: who is signed in

  virtual ~EventAnalytics() = default;

  void Init();

  using Time = std::optional<DateTime>;  // when it happened, if not now
  virtual void Track(const std::string& event, Properties, Time = {});
  virtual void ChangeUser(UserChange, const Properties&, Time = {});
  virtual void Flush();  // sends what waits

  bool enabled = true;    // else nothing is reported, until the game ends
  void OptOut(bool out);  // nothing is, until the player opts in again
  AnalyticsNetworks network = AnalyticsNetworks::Any;
  void CalibrateTime(Moment now);  // the device's clock may be wrong

  // The next event of that name says how many seconds have passed since now.
  void TimeEvent(const std::string& event);

  // Those of every later event
  const Properties& SuperProperties() const { return superProperties_; }
  void SetSuperProperties(const Properties&);
  void UnsetSuperProperty(const std::string& name);
  void ClearSuperProperties() { superProperties_.clear(); }
  std::function<Properties()> dynamicSuperProperties;  // asked at each event

  // Made at the first start, and anew after the player's account was deleted.
  std::string DeviceId();
  std::string DistinctId();
  void Identify(const std::string& distinctId);

 private:
  bool IsSilent() const { return !enabled || optedOut_; }
  Moment TimeOf(const Time&) const;

  bool optedOut_ = false;
  Moment::duration clockError_{};
  Properties superProperties_;
  std::map<std::string, double> timers_;
};

}  // namespace tumbro
