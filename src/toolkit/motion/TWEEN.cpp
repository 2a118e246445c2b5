/*
 * Moves values along curves, with several tracks to a component. Initialize installs the tracks
 * and applies their first values at once; NodesUpdateTheirValues then has each track work out its
 * share of time, map it through Coefficient and pass the mixed value to its setter. A track that
 * ends switches itself off and calls its finish callback. Since callbacks may change tracks or the
 * component while it runs, lists, tracks and callbacks are held by shared pointers.
 */
#include "toolkit/motion/TWEEN.h"

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

double Now(bool unscaled) {
  const Clock& clock = The<World>().clock;
  return unscaled ? clock.realTime : clock.time;
}

}  // namespace

TWEEN_NODE::TWEEN_NODE(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter,
                       Pattern _pattern, bool _Mirrored, bool _Repeated, float _power, OnFinish _onFinish,
                       bool unScaledTime) {
  Edit(std::move(_name), _startValue, _endValue, _duration, std::move(_setter), _pattern, _Mirrored, _Repeated, _power,
       std::move(_onFinish), unScaledTime);
}

void TWEEN_NODE::Edit(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter,
                      Pattern _pattern, bool _Mirrored, bool _Repeated, float _power, OnFinish _onFinish,
                      bool unScaledTime) {
  name = std::move(_name);
  startValue = _startValue;
  endValue = _endValue;
  duration = _duration;
  setter = std::make_shared<const Setter>(std::move(_setter));
  pattern = _pattern;
  mirrored = _Mirrored;
  repeated = _Repeated;
  power = _power;
  // An empty function becomes a null pointer, which SetNewValue can test before the call.
  onFinish = _onFinish ? std::make_shared<const OnFinish>(std::move(_onFinish)) : nullptr;
  useUnScaledTime = unScaledTime;
  Restart();
}

void TWEEN_NODE::Edit(const TWEEN_NODE& node) {
  // The assignment copies the other track's enable too, so the own state is saved around it. The
  // callbacks are then shared by both tracks, not copied.
  bool state = enable;
  *this = node;
  enable = state;
  Restart();
}

void TWEEN_NODE::Restart() {
  startTime = Now(useUnScaledTime);
  passed = 0;
}

void TWEEN_NODE::SetEnabled(bool state) {
  enable = state;
  // Moves the start so that the track goes on from the share it had reached: stopped at .25 of 4
  // seconds and enabled at time 100, it gets 99 as its start.
  if (state) startTime = Now(useUnScaledTime) - double(passed) * duration;
}

// A plain track stops exactly at 1. A repeated one starts over, a mirrored one runs back once and
// then ends, and one that is both swings to and fro without end.
void TWEEN_NODE::EndRun(double now) {
  if (!mirrored && !repeated) {
    enable = false;
    passed = 1;
    return;
  }
  if (mirrored) {
    std::swap(startValue, endValue);
    // Unless the track repeats, this clears the flag, so the way back is the last run. From 0 to
    // 10 it thus ends at 0.
    mirrored = repeated;
  }
  passed -= 1;  // this frame shows how far it went over; the next run begins now
  startTime = now;
}

void TWEEN_NODE::SetNewValue() {
  if (!enable) return;
  double now = Now(useUnScaledTime);
  // A duration of 0 would divide by zero. Such a track skips this line and goes to EndRun at its
  // first update.
  if (duration != 0) passed = float((now - startTime) / duration);
  if (passed > 1 || duration <= 0) EndRun(now);
  Vec3 value = Mix(startValue, endValue, Coefficient(pattern, passed, power));
  // The local copy keeps the function alive if the callback edits this very track and so replaces
  // its setter.
  auto set = setter;
  (*set)(value);
  // The finish callback comes after the final value is set and with the track already off, so it
  // can start the track again.
  if (enable || !onFinish) return;
  auto finish = onFinish;
  (*finish)();
}

Type TWEEN::Describe() {
  return Described<TWEEN>("TWEEN", {});
}

void TWEEN::Initialize(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter,
                       Pattern _pattern, bool _Mirrored, bool _Repeated, float _power, OnFinish _onFinish,
                       bool unScaledTime) {
  Initialize(
      {std::make_shared<TWEEN_NODE>(std::move(_name), _startValue, _endValue, _duration, std::move(_setter), _pattern,
                                    _Mirrored, _Repeated, _power, std::move(_onFinish), unScaledTime)});
}

void TWEEN::Initialize(Nodes _nodes) {
  // A new list is made instead of changing the old one, so a walk that is under way can finish on
  // its own list.
  nodes = std::make_shared<Nodes>(std::move(_nodes));
  NodesUpdateTheirValues();
}

// Callbacks may install other tracks or destroy this component: the tracks of the beginning are walked to their end.
void TWEEN::NodesUpdateTheirValues() {
  auto walked = nodes;
  if (!walked) return;
  for (size_t i = 0; i < walked->size() && !Expired(); ++i) {
    // The copied pointer keeps the track alive during its callbacks, even if its owner lets go of
    // it.
    if (auto track = (*walked)[i]) track->SetNewValue();
  }
}

void TWEEN::BecameEnabled() {
  if (!nodes) return;
  // Ended tracks are switched on as well. An empty slot stops the loop, and the tracks behind it
  // keep their state.
  for (auto& track : *nodes) {
    if (!track) return LogError("tween node does not set");
    track->SetEnabled(true);
  }
}

// The first track of that name wins, and empty slots are passed over. The list keeps ownership of
// the result.
TWEEN_NODE* TWEEN::Find(std::string_view name) const {
  if (!nodes) return nullptr;
  for (auto& track : *nodes) {
    if (track && track->Name() == name) return track.get();
  }
  return nullptr;
}

bool TWEEN::ActivateNode(std::string_view name, bool state) {
  TWEEN_NODE* track = Find(name);
  if (track) track->SetEnabled(state);
  return track;
}

bool TWEEN::ActivateNode(int index, bool state) {
  if (!Holds(index) || !(*nodes)[index]) return false;
  (*nodes)[index]->SetEnabled(state);
  return true;
}

bool TWEEN::GetNodeState(int index) const {
  // An empty slot counts as disabled and isn't logged, unlike an index out of range.
  if (Holds(index)) return (*nodes)[index] && (*nodes)[index]->GetEnabled();
  LogError("node index is out of range");
  return false;
}

bool TWEEN::GetNodeState(std::string_view name) const {
  if (TWEEN_NODE* track = Find(name)) return track->GetEnabled();
  LogError("tween node does not find");
  return false;
}

void TWEEN::RedefineNode(int index, const std::shared_ptr<TWEEN_NODE>& node) {
  if (!Holds(index)) return LogError("index is not valid");
  auto& slot = (*nodes)[index];
  if (!slot) {
    // An empty slot takes the given track itself and shares it with the caller; a filled one just
    // copies its settings, so pointers to the old track stay valid.
    slot = node;
    return;
  }
  // Must come before Edit, which keeps the slot's enable state: this way a track that had ended
  // runs again with its new settings.
  slot->SetEnabled(true);
  slot->Edit(*node);
}

void TWEEN::RedefineNode(int index, std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration,
                         Setter _setter, Pattern _pattern, bool _Mirrored, bool _Repeated, float _power,
                         OnFinish _onFinish, bool unScaledTime) {
  RedefineNode(
      index, std::make_shared<TWEEN_NODE>(std::move(_name), _startValue, _endValue, _duration, std::move(_setter),
                                          _pattern, _Mirrored, _Repeated, _power, std::move(_onFinish), unScaledTime));
}

// Gives -1 when there is no such track. Having no tracks at all isn't logged; a bad id or an empty
// slot is.
float TWEEN::GetHowMuchTimeIsRemained(int id) const {
  if (!nodes) return -1;
  std::string number = std::to_string(id);
  if (!Holds(id)) {
    LogError("reading the id" + number + "has problem");
  } else if (!(*nodes)[id]) {
    LogError("this node with the id: " + number + "  does not exist");
  } else {
    return (*nodes)[id]->GetTimeRemains();
  }
  return -1;
}

}  // namespace tumbro
