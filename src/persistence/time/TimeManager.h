// The clock that the player can't turn. It gets the time from the network once, and counts on by itself.
//
// It also knows when a visit begins: with the game, and whenever the player comes back on another day, to home or to a
// game that was left open. What is decided once a visit asks for its time with `GetEnterTime`, and is told of each new
// one as if the game had just started.
#pragma once
#include <vector>

#include "persistence/time/TimeRequester.h"
#include "platform/base/Describe.h"
#include "platform/base/Event.h"

namespace tumbro {

class Timer;

class TimeManager_ {
 public:
  // When the visit began, or the time became known in it; the minimum until then. Who asks is told of the next one.
  DateTime GetEnterTime(TimeRequester&);
  DateTime GetCurrentTime(TimeRequester* = nullptr);
  // For what lasts so and so long: the same in every time zone, and it goes on in the night when the clocks change.
  // Records keep such moments, not local times. It's the device's as long as the other isn't known.
  DateTime GetUtcTime() const;
  DateTime GetUtcEnterTime() const { return enterTime; }
  bool HasStartTime() const { return !appStartTime.IsMinimum(); }

  Event<> newVisit;  // what the last one has decided is open again. Told before the requesters are

  // Once the gift for having been away is given, the clock keeps when the player leaves.
  bool offlineRewardIsGiven = false;

  // The game server's time, with its configuration; the minimum: none.
  DateTime serverTime;
  // Answers wait while the game is hidden. One that comes so many seconds after its question tells an old time.
  static constexpr double freshFor = 60;

  void Turn(DateTime);  // for trying things out: another visit begins then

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
  void ReadAppStartTime_3Attempt(DateTime ofSite);
  void SetAppStartTime(DateTime);
  void InformEnterTimeToAllRequesters();
  void Remember(TimeRequester&);
  bool IsAnotherDay();
  void ComeBack();
  void KeepExitTime();

  float internetTimeCheckPeriodSeed = 10;  // seconds until the second attempt
  std::vector<Ref<TimeRequester>> requesters;
  DateTime appStartTime;  // UTC, like the next
  double knownSince = 0;  // by the world's real time, which runs on while the game waits or sleeps
  DateTime enterTime;     // of this visit
  bool waitForAnswer = false;
  Ref<Host> host_;
  Ref<Timer> timer;
};

// The date of a web server's answer (RFC 7231); the minimum when it can't be read.
DateTime ReadHttpDate(const std::string&);

}  // namespace tumbro
