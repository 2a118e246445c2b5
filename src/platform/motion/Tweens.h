// Everything that moves by itself for a while. Movements end exactly on their target, and with the object they belong
// to.
//
//   The<Tweens>().MoveBy(brick, {0, -2}, 0.3f).Eased(ease::OutBounce).OnComplete([this] { Landed(); });
#pragma once
#include <memory>
#include <type_traits>
#include <vector>

#include "platform/motion/Tween.h"
#include "platform/scene/Node.h"

namespace tumbro {

class Tweens {
 public:
  void Init();  // takes part in the world's frames from now on

  // Any value of `owner`. The start is read when the delay has passed.
  template <class T>
  Tween& To(Object& owner, T& value, std::type_identity_t<T> end, float seconds) {
    return Run(owner, seconds, [&value, end, from = T{}](float k, bool first) mutable {
      if (first) from = value;
      value = k == 1 ? end : Mix(from, end, k);
    });
  }
  Tween& ValueTo(Object& owner, float from, float to, float seconds, std::function<void(float)> change);
  Tween& Run(Object& owner, float seconds, Tween::Step);
  // Nothing but a completion after some time.
  Tween& Wait(Object& owner, float seconds) { return Run(owner, seconds, {}); }

  // Positions are those of `place`: from the anchors on a canvas, in the parent elsewhere.
  Tween& MoveTo(Node&, Vec2 position, float seconds);
  Tween& MoveBy(Node&, Vec2 way, float seconds);  // leaves an axis alone along which it doesn't go
  Tween& MoveToWorld(Node&, Vec2 position, float seconds);
  Tween& MoveAlong(Node&, std::vector<Vec2> points, float seconds);  // a soft curve through all of them, evenly fast
  Tween& ScaleTo(Node&, Vec2 scale, float seconds);
  Tween& ScaleBy(Node&, Vec2 factor, float seconds);
  Tween& RotateTo(Node&, float degrees, float seconds);
  Tween& RotateBy(Node&, float degrees, float seconds);

  // Pictures and texts of the node, and with `below` those of everything under it.
  Tween& ColourTo(Node&, const Colour&, float seconds, bool below = false);
  // A node with a fade group fades as one; any other fades each picture and text, with `below` those under it too.
  Tween& FadeTo(Node&, float alpha, float seconds, bool below = true);

  // These swing around where the value rests and end there, however many of them overlap.
  Tween& ShakePosition(Node&, Vec2 reach, float seconds);
  Tween& ShakeRotation(Node&, float degrees, float seconds);
  Tween& PunchPosition(Node&, Vec2 reach, float seconds);
  Tween& PunchScale(Node&, Vec2 reach, float seconds);
  Tween& PunchRotation(Node&, float degrees, float seconds);

  void Cancel(int id);
  void Cancel(const Object&);
  void Cancel(const Object&, std::string_view name);
  void CancelByName(std::string_view name);
  bool IsMoving(const Object&) const;  // or waiting to
  bool IsMoving(const Object&, std::string_view name) const;
  Tween* Find(int id) const;
  size_t Count() const;

  void Advance();  // one frame; the world calls it

 private:
  using Tinting = std::function<void(Colour& now, const Colour& from, float progress)>;
  Tween& Tint(Node&, float seconds, bool below, Tinting);
  using Wave = float (*)(float progress);
  Tween& Swing(Node&, float* x, float* y, Vec2 reach, float seconds, Wave waveX, Wave waveY);
  float RestOf(const float& value, const Tween& asking) const;  // where it would be without the others' swinging
  template <class F>
  void CancelWhere(F&& matches);

  std::vector<std::unique_ptr<Tween>> tweens_;
  int lastId_ = 0;
};

}  // namespace tumbro
