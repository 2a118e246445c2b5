// Calls back each time an interval has passed, or once. After the game was in the background, a repeating timer reports
// the time that was skipped instead.
#pragma once
#include <functional>
#include <limits>
#include <string>

#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Timer : public Component {
 public:
  using OnTriggered = std::function<void()>;
  using JumpTimeAction = std::function<void(int seconds)>;

  // Each interval is drawn from x to y, in seconds. Also re-arms a timer that has fired.
  void Initialize(std::string name, Vec2 intervalRange, OnTriggered, bool repeatedly);
  void Initialize(std::string name, Vec2 intervalRange, OnTriggered, JumpTimeAction, bool repeatedly);
  void SetNewInterval(Vec2 intervalRange);  // and counts from 0

  int64_t RepetitionCount() const { return repetitionCount; }
  const std::string& GetName() const { return name; }
  int GetRemainingTime() const { return -1111; }  // isn't computed

  void BecameEnabled() override;
  void Paused(bool) override;
  void LateUpdate() override;

  bool usable = false;
  bool repeatedly = false;
  std::string name;
  Vec2 intervalRange;
  float interval = 0;
  float timePassed = 0;
  int64_t repetitionCount = 0;
  OnTriggered onTriggered;
  JumpTimeAction jumpTimeAction;
  bool skipFrame = false;  // back from the background, and not due since

 private:
  void Restart();
  void CountRepetition();
  void ReportSkippedTime();
};

}  // namespace tumbro
