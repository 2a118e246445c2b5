// New code uses `Tweens`. This stays for the components whose templates know it.
//
// Moves values along tracks, once a frame after all updates. Sequences are chained: a track's finish callback installs
// the next one on the same component.
//
//   node->Add<TWEEN>().Initialize("fade", 0, 1, .4f, [this](Vec3 v) { alpha = v.x; }, Pattern::linear);
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "toolkit/motion/Pattern.h"
#include "toolkit/motion/Vec3.h"

namespace tumbro {

using Setter = std::function<void(Vec3 v)>;
using OnFinish = std::function<void()>;

// One track.
class TWEEN_NODE {
 public:
  TWEEN_NODE(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter, Pattern _pattern,
             bool _Mirrored = false, bool _Repeated = false, float _power = 1, OnFinish _onFinish = {},
             bool unScaledTime = false);

  // Both start over.
  void Edit(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter, Pattern _pattern,
            bool _Mirrored = false, bool _Repeated = false, float _power = 1, OnFinish _onFinish = {},
            bool unScaledTime = false);
  void Edit(const TWEEN_NODE&);

  void SetEnabled(bool state);  // goes on where it stood
  bool GetEnabled() const { return enable; }
  float GetTimeRemains() const { return (1 - passed) * duration; }
  const std::string& Name() const { return name; }

  void SetNewValue();  // one step

 private:
  void Restart();
  void EndRun(double now);

  std::string name;
  Vec3 startValue, endValue;
  float duration;
  std::shared_ptr<const Setter> setter;  // stays alive while it runs, even when it replaces itself
  Pattern pattern;
  bool mirrored;  // at the end of a run, back again
  bool repeated;  // for ever
  float power;
  std::shared_ptr<const OnFinish> onFinish;
  bool useUnScaledTime;
  bool enable = true;
  double startTime = 0;
  float passed = 0;  // share of the present run
};

class TWEEN final : public Component {
 public:
  using Nodes = std::vector<std::shared_ptr<TWEEN_NODE>>;  // an empty slot waits for RedefineNode

  static Type Describe();

  // Installs one track in place of all others. The setter gets the first value, and a duration of 0 finishes, at once.
  void Initialize(std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter,
                  Pattern _pattern, bool _Mirrored = false, bool _Repeated = false, float _power = 1,
                  OnFinish _onFinish = {}, bool unScaledTime = false);
  void Initialize(Nodes _nodes);

  bool ActivateNode(std::string_view name, bool state);
  bool ActivateNode(int index, bool state);
  bool GetNodeState(int index) const;
  bool GetNodeState(std::string_view name) const;
  void RedefineNode(int index, const std::shared_ptr<TWEEN_NODE>&);
  void RedefineNode(int index, std::string _name, Vec3 _startValue, Vec3 _endValue, float _duration, Setter _setter,
                    Pattern _pattern, bool _Mirrored = false, bool _Repeated = false, float _power = 1,
                    OnFinish _onFinish = {}, bool unScaledTime = false);
  float GetHowMuchTimeIsRemained(int id) const;  // -1: there is no such track

  void BecameEnabled() override;  // every track goes on; one that had finished finishes once more
  void LateUpdate() override { NodesUpdateTheirValues(); }

 private:
  void NodesUpdateTheirValues();
  TWEEN_NODE* Find(std::string_view name) const;
  bool Holds(int index) const { return nodes && index >= 0 && index < int(nodes->size()); }

  std::shared_ptr<Nodes> nodes;
};

}  // namespace tumbro
