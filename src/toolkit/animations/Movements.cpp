/*
 * Shakes, floats, lifts, stretches and turns nodes, mostly by giving a TWEEN a start, an end and a
 * function that writes the value. Steps in a row are chained: the finish of one calls Initialize
 * on the same tween for the next. Where Started or Created makes the tween, showing has to wait
 * for that. SteadyRotation also changes its look in Inherit, from the tilt that its tween leaves
 * there.
 */
#include "toolkit/animations/Movements.h"

#include <cmath>
#include <iterator>
#include <sstream>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Look.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

void TurnInWorld(Node& node, float degrees) {
  // The rotation counts from the parent: for 10 degrees in the world under a parent at 30 it
  // becomes -20.
  node.place.rotation = degrees - (node.Parent() ? node.Parent()->ToWorld().Degrees() : 0);
}

}  // namespace

void Shake(TWEEN& tween, Node& node, float range) {
  // The tween may sit on another node and outlive this one, hence the Ref that is asked at each
  // step.
  auto turn = [object = Ref(node)](Vec3 v) {
    if (object) TurnInWorld(*object, v.z);
  };
  // Starts turned by range and swings out to 0 in the world, so an angle that the node had before
  // is lost.
  tween.Initialize("rotate", {0, 0, range}, {}, 2.3f, turn, Pattern::elasticOut, false, false, .1f);
}

Type ShakeAnimation::Describe() {
  return Described<ShakeAnimation>("ShakeAnimation", {Field("shakeRange", &ShakeAnimation::shakeRange)}, {},
                                   TypeOf<BaseAnimation>());
}

void ShakeAnimation::ShowAnimation() {
  // Set up on the first showing, so a landing may play it without a Started.
  if (!tween) Initialize(animatedObject ? *animatedObject : *node);
  if (animatedObject) Shake(*tween, *animatedObject, shakeRange);
}

Type FloatingAnimation::Describe() {
  using F = FloatingAnimation;
  return Described<F>("FloatingAnimation",
                      {Field("DownLimit", &F::DownLimit), Field("Duration", &F::Duration), Field("offset", &F::offset),
                       Field("Strength", &F::Strength)},
                      {}, TypeOf<BaseAnimation>());
}

void FloatingAnimation::Started() {
  // Later positions count from here; a node that is put elsewhere afterwards is pulled back by the
  // tween.
  startPos = node->place.position;
  Initialize(*node);
  ShowAnimation();
}

void FloatingAnimation::ShowAnimation() {
  if (offset <= 0) return GoDown();
  // Begins partway through the swing. With offset .25, DownLimit 20 and Duration 2 it rises from 5
  // below in .5 seconds, then GoDown takes over.
  Vec2 below = startPos - Vec2{0, offset * DownLimit};
  tween->Initialize("offsetPart", below, startPos, Duration * offset, PositionOf(*node), Pattern::powerInOut, false,
                    false, Strength, [this] { GoDown(); });
}

void FloatingAnimation::GoDown() {
  // To and fro without end between startPos and DownLimit below it.
  tween->Initialize("GoDown", startPos, startPos - Vec2{0, DownLimit}, Duration, PositionOf(*node), Pattern::powerInOut,
                    true, true, Strength);
}

Type CloudAnimation::Describe() {
  return Described<CloudAnimation>("CloudAnimation", {Field("animationTime", &CloudAnimation::animationTime),
                                                      Field("moveByX", &CloudAnimation::moveByX)});
}

// Call it once: each leg starts the next when it is done, and a second call would start a second
// chain.
void CloudAnimation::CheckLocationAndAnimate() {
  constexpr float leftEnd = -450;
  float& x = node->place.position.x;
  // Looked at only between legs, and only on the left, so moveByX has to be negative. From -440 a
  // leg of -30 ends at -470, and the cloud comes back between 400 and 600.
  if (x < leftEnd) x = The<Whim>().Range(400.f, 600.f);
  The<Tweens>().MoveBy(*node, {moveByX, 0}, animationTime).OnComplete([this] { CheckLocationAndAnimate(); });
}

Type GoUpAndFadeOut::Describe() {
  using G = GoUpAndFadeOut;
  return Described<G>("GoUpAndFadeOut",
                      {Field("upDestination", &G::upDestination), Field("GoUpDuration", &G::GoUpDuration),
                       Field("DelayToStartFadeOut", &G::DelayToStartFadeOut),
                       Field("FadeOutDuration", &G::FadeOutDuration), Field("VisibleOnStart", &G::VisibleOnStart)},
                      {}, TypeOf<BaseAnimation>());
}

void GoUpAndFadeOut::Started() {
  Initialize(*node);
  alphaHolder = AlphaHolder(*node);
  node->SetActive(VisibleOnStart);
}

void GoUpAndFadeOut::ShowAnimation() {
  if (!tween) return;  // not set up yet
  node->SetActive(true);
  tween->SetEnabled(true);
  Vec2 from = node->WorldPosition();
  // Without upDestination it stays where it is and only fades.
  tween->Initialize("GoUp", from, upDestination ? upDestination->WorldPosition() : from, GoUpDuration,
                    WorldPositionOf(*node), Pattern::linear);
  // Counted from the start of the rise, not its end, so the node may fade while it still moves.
  After(DelayToStartFadeOut, [this] {
    auto fade = [this](Vec3 v) { alphaHolder.SetAlpha(v.x); };
    // A tween of its own, as a new Initialize on the first would cut off the rise. The node is
    // destroyed at the end, so this is shown only once.
    node->Add<TWEEN>().Initialize("FadeOut", 1, 0, FadeOutDuration, fade, Pattern::linear, false, false, 1,
                                  [this] { node->world.Destroy(*node); });
  });
}

Type HappyRecieveAnimation::Describe() {
  using H = HappyRecieveAnimation;
  return Described<H>(
      "HappyRecieveAnimation",
      {Field("scaleDownPercentage", &H::scaleDownPercentage), Field("scaleUpduration", &H::scaleUpduration),
       Field("scaleDownDuration", &H::scaleDownDuration)},
      {}, TypeOf<BaseAnimation>());
}

void HappyRecieveAnimation::ShowAnimation() {
  if (!tween) return;
  // Width and height add up to 2: .8 wide makes 1.2 high.
  Vec2 tall{scaleDownPercentage, 2 - scaleDownPercentage};
  // Starts at 1 and not at the present scale, so showing it again during a run begins from the
  // plain size.
  tween->Initialize("scaleUp", Vec2{1, 1}, tall, scaleUpduration, ScaleOf(*node), Pattern::powerOut, false, false, 1,
                    [this, tall] {
                      tween->Initialize("scaleBack", tall, Vec2{1, 1}, scaleDownDuration, ScaleOf(*node),
                                        Pattern::elasticOut, false, false, .3f);
                    });
}

Type JumpUp::Describe() {
  return Described<JumpUp>(
      "JumpUp",
      {Field("jumpAmount", &JumpUp::jumpAmount), Field("durationForGetReadyToJump", &JumpUp::durationForGetReadyToJump),
       Field("durationofJumpUp", &JumpUp::durationofJumpUp), Field("durationOfJumpdown", &JumpUp::durationOfJumpdown)},
      {}, TypeOf<BaseAnimation>());
}

void JumpUp::Started() {
  Initialize(*node);
  // Read now for a jump that is asked for early, and once more below when the place is settled.
  firstPos = node->WorldPosition();
  After(0, [this] {  // whatever puts it in its place has done so by then
    node->place.scale = {1, 1};
    firstPos = node->WorldPosition();
  });
}

void JumpUp::Stop() {
  // For good: a later ShowAnimation only logs an error.
  if (tween) node->world.Destroy(*tween);
}

void JumpUp::ShowAnimation() {
  if (!tween) return LogError("tween is not set, or it gets destroy in stop function");
  tween->SetEnabled(true);
  // The crouch, Rise and Fall follow one another through their finish calls.
  tween->Initialize("Get ready for jumping", Vec2{1, 1}, Vec2{1, .6f}, durationForGetReadyToJump, ScaleOf(*node),
                    Pattern::linear, false, false, 1, [this] { Rise(); });
}

std::shared_ptr<TWEEN_NODE> JumpUp::ScaleBack(Vec2 to, float seconds) {
  // From the scale of the moment, so it joins on to the crouch or the rise without a jump.
  return std::make_shared<TWEEN_NODE>("scale back", node->place.scale, to, seconds, ScaleOf(*node), Pattern::powerOut,
                                      false, false, 2.f);
}

void JumpUp::Rise() {
  Vec2 top = firstPos + Vec2{0, jumpAmount};
  // Scale and jump last equally long, and only the jump calls Fall, which gives the tween a new
  // pair.
  tween->Initialize({ScaleBack({1, 1.1f}, durationofJumpUp),
                     std::make_shared<TWEEN_NODE>("jump up", firstPos, top, durationofJumpUp, WorldPositionOf(*node),
                                                  Pattern::powerOut, false, false, 1.4f, [this] { Fall(); })});
}

void JumpUp::Fall() {
  Vec2 top = firstPos + Vec2{0, jumpAmount};
  // Ends exactly at firstPos, so repeated jumps don't drift.
  tween->Initialize({ScaleBack({1, 1}, durationOfJumpdown),
                     std::make_shared<TWEEN_NODE>("fall down", top, firstPos, durationOfJumpdown,
                                                  WorldPositionOf(*node), Pattern::bounceOut)});
}

Type Axis::Describe() {
  auto print = [](const Type&, const void* value) {
    const Axis& axis = *static_cast<const Axis*>(value);
    return std::to_string(axis.x) + ' ' + std::to_string(axis.y) + ' ' + std::to_string(axis.z);
  };
  auto parse = [](const Type&, void* value, std::string_view text) {
    std::istringstream words{std::string(text)};
    std::vector<int32_t> numbers{std::istream_iterator<int32_t>(words), {}};
    // Reading stops at the first word that is no number, so "1 x" doesn't reach the end and is
    // refused, with the value left as it was. A single 1 becomes {0, 0, 1}, a plain turn in the
    // picture.
    if (!words.eof() || (numbers.size() != 1 && numbers.size() != 3)) return false;
    *static_cast<Axis*>(value) =
        numbers.size() == 1 ? Axis{0, 0, numbers[0]} : Axis{numbers[0], numbers[1], numbers[2]};
    return true;
  };
  return WrittenType("axis", "a whole number or three", print, parse);
}

Type SteadyRotation::Describe() {
  return Described<SteadyRotation>("SteadyRotation",
                                   {Field("speed", &SteadyRotation::speed), Field("axis", &SteadyRotation::axis),
                                    Field("realTime", &SteadyRotation::realTime)},
                                   {}, TypeOf<BaseAnimation>());
}

void SteadyRotation::Created() {
  Initialize(*node);
  ShowAnimation();
}

void SteadyRotation::ShowAnimation() {
  // A speed of 0 would divide by zero below. To turn the other way, make the axis negative.
  if (speed <= 0) return;
  Vec3 from{tilt_, node->ToWorld().Degrees()};
  // One round takes 1 / speed seconds: at speed .5 a turn of 360 degrees lasts 2. As the axis
  // holds whole numbers, the end looks like the start and the loop goes on without a jerk.
  Vec3 to{from.x + 360.f * float(axis.x), from.y + 360.f * float(axis.y), from.z + 360.f * float(axis.z)};
  auto turn = [this](Vec3 v) {
    // The leaning part is kept for Inherit; only z turns the node itself.
    tilt_ = v;
    TurnInWorld(*node, v.z);
  };
  tween->Initialize("Rotate", from, to, 1 / speed, turn, Pattern::linear, false, true, 1, {}, realTime);
}

// Seen from the front, what leans out of the picture only gets narrower, lower or slanted.
void SteadyRotation::Inherit(Look& look) {
  if (tilt_ == Vec2{}) return;
  constexpr float degree = .01745329252f;
  // A tilt_.y of 60 degrees halves the width, a tilt_.x of 60 the height; only both together slant
  // it.
  Matrix lean{std::cos(tilt_.y * degree), 0, std::sin(tilt_.x * degree) * std::sin(tilt_.y * degree),
              std::cos(tilt_.x * degree)};
  Matrix& place = look.placement.toWorld;
  // Taken out and put back, because lean multiplies from the left: otherwise the node would shift
  // relative to the world's origin instead of leaning about its own.
  Vec2 middle{place.x, place.y};
  place.x = place.y = 0;
  place = lean * place;
  place.x = middle.x;
  place.y = middle.y;
}

}  // namespace tumbro
