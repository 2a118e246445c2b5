// The analytics service for the game's events and its players' properties. Ask `TGAnalytics` to reach it.
#pragma once
#include <map>
#include <string>

#include "analytics/Properties.h"

namespace tumbro {

class EventAnalytics {
 public:
  enum class UserChange { Set, SetOnce, Add, Append, Unset, Delete };

  static constexpr const char* account = "#account_id";  // a super property: who is signed in

  virtual ~EventAnalytics() = default;

  bool enabled = true;  // else nothing is sent
  virtual void Track(const std::string& event, Properties);
  virtual void ChangeUser(UserChange, const Properties&);
  virtual void Flush();  // sends what waits

  // The next event of that name says how many seconds have passed since now.
  void TimeEvent(const std::string& event);

  // Those of every later event
  const Properties& SuperProperties() const { return superProperties_; }
  void SetSuperProperties(const Properties&);
  void UnsetSuperProperty(const std::string& name);
  void ClearSuperProperties() { superProperties_.clear(); }

  // Made at the first start, and anew after the player's account was deleted.
  std::string DeviceId();
  std::string DistinctId();
  void Identify(const std::string& distinctId);

 private:
  Properties superProperties_;
  std::map<std::string, double> timers_;
};

}  // namespace tumbro
