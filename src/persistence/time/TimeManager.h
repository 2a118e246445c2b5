// The clock that the player can't turn. It gets the time from the network once, and counts on by itself.
#pragma once
#include <vector>

#include "persistence/time/TimeRequester.h"
#include "platform/scene/Describe.h"

namespace tumbro {

class Timer;

class TimeManager_ {
 public:
  // The time when it became known, or now; the minimum until then. Who asks too early is told later, once.
  DateTime GetEnterTime(TimeRequester&);
  DateTime GetCurrentTime(TimeRequester* = nullptr);
  bool HasStartTime() const { return !appStartTime.IsMinimum(); }

  // Once the gift for having been away is given, the clock keeps when the player leaves.
  bool offlineRewardIsGiven = false;

  // The game server's time, with its configuration; the minimum: none.
  DateTime serverTime;

  void Init();
  static Type Describe();

 private:
  class Host;

  void SetTimer();
  void OnTrigger_();
  void ChangeTimerInterval(double seconds);
  double RetryInterval() const;
  void ReadAppStartTime_1Attempt();
  void ReadAppStartTime_2Attempt(DateTime);
  void ReadAppStartTime_3Attempt();
  void SetAppStartTime(DateTime);
  void InformStartTimeToAllWaitingObject();
  void AskLater(TimeRequester&);
  void KeepExitTime();

  float internetTimeCheckPeriodSeed = 10;  // seconds until the second attempt
  int stepTemporary = 0;                   // seconds in the background, not yet counted
  std::vector<Ref<TimeRequester>> waitingObjects;
  DateTime appStartTime;  // local
  int spentTime = 0;      // seconds since
  bool waitForAnswer = false;
  Ref<Host> host_;
  Ref<Timer> timer;
};

// The date of a web server's answer (RFC 7231); the minimum when it can't be read.
DateTime ReadHttpDate(const std::string&);

}  // namespace tumbro
