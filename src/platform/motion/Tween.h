// One movement on its way: a value that belongs to an object goes somewhere within some seconds.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Ref.h"
#include "platform/motion/Ease.h"

namespace tumbro {

struct Clock;

// Keep it as a Ref<Tween>: that reads empty once the movement is over.
class Tween final : public Object {
 public:
  // Moves the value. `first` is true on the first call only: the moment to read where it starts.
  using Step = std::function<void(float progress, bool first)>;

  Tween& Eased(Ease curve);
  Tween& Eased(std::string_view curve) { return Eased(EaseNamed(curve)); }
  Tween& Delayed(float seconds, bool beforeEachRepetition = false);
  Tween& Repeated(int times = 0);      // 0: for ever; each repetition starts over
  Tween& BackAndForth(int times = 0);  // counts single ways: 2 goes there and back
  Tween& Named(std::string_view name);
  Tween& InRealTime(bool real = true);  // goes on while game time stands still
  Tween& OnStart(std::function<void()>);
  Tween& OnUpdate(std::function<void()>);
  Tween& OnComplete(std::function<void()>);  // not called when cancelled

  int Id() const { return id_; }
  void Cancel();  // leaves the value where it is; a shake goes back to rest

 private:
  friend class Tweens;
  struct Progress {
    float value;
    bool last;
  };
  // A number that swings around its rest.
  struct Swing {
    float* value = nullptr;
    float rest = 0;
    float written = 0;
  };
  Progress At(double passed) const;
  void Advance(const Clock&);

  int id_ = 0;
  Ref<Object> target_;
  std::string name_;
  Step step_;
  Ease ease_ = ease::Linear;
  std::function<void()> onStart_, onUpdate_, onComplete_;
  Swing swings_[2];
  uint64_t since_ = 0;  // the frame it was made in
  float seconds_ = 0;
  float delay_ = 0;
  double passed_ = 0;
  int times_ = 1;
  bool delayEach_ = false;
  bool backAndForth_ = false;
  bool realTime_ = false;
  bool begun_ = false;
};

}  // namespace tumbro
