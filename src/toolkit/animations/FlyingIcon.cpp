/*
 * Moves icons through the world with tweens and destroys them after landing. The move carries the
 * completion call, while a change of scale only runs beside it. The caller hears of the landing
 * through arrived, which may be empty.
 */
#include "toolkit/animations/FlyingIcon.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

void Fly(Node& icon, const Flight& flight, std::function<void()> arrived) {
  auto [to, seconds, eased, delay, scale] = flight;
  Tweens& tweens = The<Tweens>();
  // Same seconds, delay and ease as the move, so that the scale is reached on arrival.
  if (scale) tweens.ScaleTo(icon, {*scale, *scale}, seconds).Delayed(delay).Eased(eased);
  tweens.MoveToWorld(icon, to, seconds).Delayed(delay).Eased(eased).OnComplete([&icon, arrived = std::move(arrived)] {
    // Given up before arrived is called, which must not use the icon any more.
    icon.world.Destroy(icon);
    if (arrived) arrived();
  });
}

Node& AddIcon(Node& parent, const std::string& picture, Vec2 from, float scale) {
  Node& icon = parent.Add("icon");
  icon.Add<Image>().sprite = picture;
  // The place is given in the world, but the scale below counts within the parent.
  icon.SetWorldPosition(from);
  icon.place.scale = {scale, scale};
  return icon;
}

float FlyIcon(Vec2 from, const Node& to, const std::string& picture, bool firecracker, std::function<void()> arrived) {
  constexpr float speed = 10, grows = .2f;  // cells a second; the first part of the way
  Node& icon = The<Templates>().Make("toolkit/FlyingIcon"_template, to.world.Scene(), [&](Node& made) {
    made.place.position = from;
    made.Child("icon")->Get<Image>()->sprite = picture;
    made.Child("firecracker")->SetActive(firecracker);
  });
  SoundTrigger& sounds = The<SoundTrigger>();
  if (firecracker) sounds.PlayFirecrackersEffect();
  sounds.PlayQuestIcon_FlyStart();

  // Read once: a target that moves during the flight isn't followed. 5 cells take .5 seconds: .1
  // to grow to 1.2, then .4 to shrink to .7.
  Vec2 target = to.WorldPosition();
  float seconds = (target - from).Length() / speed;
  Tweens& tweens = The<Tweens>();
  tweens.ScaleTo(icon, {1.2f, 1.2f}, grows * seconds).Eased(ease::InQuad);
  tweens.ScaleTo(icon, {.7f, .7f}, (1 - grows) * seconds).Delayed(grows * seconds);
  tweens.MoveToWorld(icon, target, seconds).OnComplete([&icon, arrived = std::move(arrived)] {
    // Only the picture goes; the node stays a second longer for the trail. Neither arrived nor the
    // returned seconds wait for that.
    icon.Child("icon")->SetActive(false);
    The<Tweens>().Wait(icon, 1).OnComplete([&icon] { icon.world.Destroy(icon); });  // its trail fades
    if (arrived) arrived();
  });
  return seconds;
}

}  // namespace tumbro
