// The way to `EventAnalytics`: every event gets its time, an id of its own and how long the game has been installed.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "analytics/EventAnalytics.h"
#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/base/Random.h"
#include "platform/base/Ref.h"

namespace tumbro {

class TGAnalytics {
 public:
  // Until then all others throw; `DORevora` catches that. Starts the attribution too.
  void Init();

  using Time = EventAnalytics::Time;
  void Track(const std::string& eventName, Properties = {}, Time = {});
  // A name in both lists, or a text that is missing: it throws, and nothing is sent.
  void TrackStringDefault(const std::string& eventName, TextProperties, const NumberProperties& = {});
  void TimeEvent(const std::string& eventName);
  void SetSuperProperties(const Properties&);
  void UserSet(const Properties&, Time = {});
  void UserSetStringDefault(TextProperties, const NumberProperties& = {});
  std::string GetDeviceId();
  std::string GetDistinctId();

  // The service's other operations
  void Identify(const std::string& uniqueId);
  void Login(const std::string& account);
  void Logout();
  void Flush();
  void UnsetSuperProperty(const std::string& name);
  const Properties& GetSuperProperties();
  void ClearSuperProperties();
  void SetDynamicSuperProperties(std::function<Properties()> provider);  // computed at each event
  void UserUnset(const std::vector<std::string>& names, Time = {});
  void UserSetOnce(const Properties&, Time = {});
  void UserAdd(const Properties&, Time = {});
  void UserAppend(const Properties&, Time = {});
  void UserDelete(Time = {});
  void SetNetworkType(AnalyticsNetworks);
  void EnableTracking(bool enabled);  // in this run
  void OptOutTracking();              // until the player opts in
  void OptOutTrackingAndDeleteUser();
  void OptInTracking();
  void CalibrateTime(int64_t timestamp);  // milliseconds since 1970
  void CalibrateTimeWithNtp(const std::string& server);

  // Which variant of each test this device sees: drawn once and kept.
  void ResetAbTests();
  int GetAbVersion(const std::string& name);
  static std::string FormatField(const std::string& name);  // "NewUser" to "new_user"

  static Type Describe();

 private:
  class Host;

  // Logs the call, if it has a name and the deployment wants that.
  EventAnalytics& Service(const char* call = nullptr, const std::string& about = {}, const Properties& = {});
  void ReadInstallTime();
  void AddCommon(Properties&);
  void FocusGained();
  void FocusLost();
  void Quit();
  void InitAbTests(bool reset);
  void InitAdjust();
  void AttributionChanged(const std::string& adid, const std::string& network);

  bool initialized_ = false;
  bool running_ = false;  // the player looks at the game
  bool enableLog_ = false;
  DateTime installTime_;
  Random random_;  // the game's own chance is not for reports
  std::map<std::string, int> abVersions_;
  std::string adid_, networkName_;
  Ref<Host> host_;
};

}  // namespace tumbro
